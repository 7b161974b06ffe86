/*
 * Puts a class on `window` that stands in for a document preview service. A caller passes `finish`
 * to the constructor and a document to `preview`; pictures and videos are reported at once with a
 * link, while any other id is rendered into the caller's iframe first.
 */
import { officeDocument } from '../../services/officeViewer'

interface Options {
  finish(data: { docType: string; link?: string }): void
}

interface Document {
  docId: string
  name: string
  mount: HTMLIFrameElement
}

/** Simulates the document service's script. Here, a document's id is its type, such as "image". */
class EDMPreviewInstance {
  options: Options

  constructor(options: Options) {
    this.options = options
  }

  preview({ docId, name, mount }: Document): void {
    const { finish } = this.options
    if (docId === 'image') finish({ docType: 'image', link: '/sandbox/hosts/files/photo-3.jpg' })
    else if (docId === 'video') finish({ docType: 'video', link: '/sandbox/hosts/files/clip.mp4' })
    else {
      // Set before `srcdoc`, so `finish` can't miss the load and reports only once the iframe has
      // its content.
      mount.onload = () => finish({ docType: 'office' })
      mount.srcdoc = officeDocument(name, '/sandbox/hosts/files/paper.pdf')
    }
  }
}

Object.assign(window, { EDMPreviewInstance })
