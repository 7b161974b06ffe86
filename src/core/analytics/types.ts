export interface PageView {
  path: string
  /** Some paths are counted separately by section id, or by `module` or `pageType` of the URL. */
  id?: string
}

export interface OxmConfig {
  env: string
  appKeys: Record<string, string>
}
