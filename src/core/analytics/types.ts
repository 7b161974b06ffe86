export interface PageView {
  path: string
  /** Section, module or page type, if the path shows several pages. */
  id?: string
}

export interface OxmConfig {
  env: string
  appKeys: Record<string, string>
}
