/*
 * Registers the directives under the names that templates use, and declares the same names to
 * TypeScript. Installing the plugin on an app makes them available in all of its components.
 */
import type { Plugin } from 'vue'
import { clickoutsideDirective } from './clickOutside'
import { qzmoveDirective } from './dragMove'
import { moreDirective } from './more'
import { operationDirective } from './operation'
import { qzfixedDirective } from './pinWhileLoading'
import { safeHtmlDirective } from './safeHtml'
import { staticDirective } from './staticImage'
import { qztouchDirective } from './swipeEdge'

export const directivesPlugin: Plugin = {
  install(app) {
    app.directive('operation', operationDirective)
    app.directive('qzmove', qzmoveDirective)
    app.directive('qztouch', qztouchDirective)
    app.directive('more', moreDirective)
    app.directive('clickoutside', clickoutsideDirective)
    app.directive('static', staticDirective)
    app.directive('safeHtml', safeHtmlDirective)
    app.directive('qzfixed', qzfixedDirective)
  },
}

/**
 * Each key is `v` plus the registered name with a capital: `qzmove` becomes `vQzmove`. A directive
 * that is added above needs its entry here, too, or templates can't check the type of its value.
 */
declare module 'vue' {
  interface GlobalDirectives {
    vOperation: typeof operationDirective
    vQzmove: typeof qzmoveDirective
    vQztouch: typeof qztouchDirective
    vMore: typeof moreDirective
    vClickoutside: typeof clickoutsideDirective
    vStatic: typeof staticDirective
    vSafeHtml: typeof safeHtmlDirective
    vQzfixed: typeof qzfixedDirective
  }
}
