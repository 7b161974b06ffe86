import type { App } from 'vue'

/**
 * For overlays and custom elements, which are Vue applications of their own. Vue would only log
 * their errors, and the monitoring script would not report them.
 */
export function reportErrors(app: App): void {
  app.config.errorHandler = (error) => {
    // Thrown later, so that Vue can finish what it is doing.
    window.setTimeout(() => {
      throw error
    })
  }
}
