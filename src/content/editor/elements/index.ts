/*
 * Registers the picture and video components under the tag names that the editor inserts as
 * placeholders.
 */
import { defineCustomElement } from 'vue'
import { reportErrors } from '../../../components/reportErrors'
import EditorImage from './EditorImage.ce.vue'
import EditorVideo from './EditorVideo.ce.vue'

export function defineEditorElements(): void {
  const elements = { 'qz-editor-img': EditorImage, 'qz-editor-video': EditorVideo }
  for (const [name, component] of Object.entries(elements)) {
    // Defining a name twice throws an error, so repeated calls skip it.
    if (!customElements.get(name))
      customElements.define(name, defineCustomElement(component, { configureApp: reportErrors }))
  }
}
