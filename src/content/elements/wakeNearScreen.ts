import { observeIntersection } from '../../components/observeIntersection'

interface VueElement extends HTMLElement {
  connectedCallback(): void
  disconnectedCallback(): void
}

/**
 * Makes a custom element render only when it is less than a screen away. Rendering 200 pictures at
 * once would block a phone for seconds. A placeholder in the text reserves the space until then.
 */
export const wakeNearScreen = (Element: new () => VueElement) =>
  class extends Element {
    private stopWaiting = () => {}

    override connectedCallback(): void {
      const place = this.querySelector('.picture-place')
      if (!place || !('IntersectionObserver' in window)) {
        super.connectedCallback()
        return
      }
      const observer = observeIntersection(
        place,
        ({ isIntersecting }) => {
          if (!isIntersecting) return
          this.stopWaiting()
          super.connectedCallback()
        },
        { root: this.closest('.page-container-scroll'), rootMargin: '100% 0px' },
      )
      this.stopWaiting = () => observer.disconnect?.()
    }

    override disconnectedCallback(): void {
      this.stopWaiting()
      super.disconnectedCallback()
    }
  }
