import { observeIntersection } from '../../components/observeIntersection'

interface LivingElement extends HTMLElement {
  connectedCallback(): void
  disconnectedCallback(): void
}

/**
 * Two hundred pictures that come alive together would stop a phone for seconds. Each waits in the
 * place that the text keeps for it until the reader is a screen away.
 */
export const wakeNearScreen = (Element: new () => LivingElement) =>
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
