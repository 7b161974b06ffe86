/// <reference types="vite/client" />

/**
 * The package that this code is built for: a folder in `zqs/`, such as "detail". Builds insert the
 * name as a constant. `npm run dev` compiles the code once for all packages, so there each page
 * sets a global variable.
 */
declare const __PACKAGE__: string

declare module '*.vue' {
  import type { DefineComponent } from 'vue'

  const component: DefineComponent<object, object, unknown>
  export default component
}

declare const __VERSION__: string
declare const __BUILD_HASH__: string
