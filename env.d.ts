/// <reference types="vite/client" />

/** Name of the package this code is built for; a constant in builds, a global while developing. */
declare const __PACKAGE__: string

declare module '*.vue' {
  import type { DefineComponent } from 'vue'

  const component: DefineComponent<object, object, unknown>
  export default component
}

declare const __VERSION__: string
declare const __BUILD_HASH__: string
