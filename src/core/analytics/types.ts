export interface PageView {
  path: string
  /** Some paths are counted by this: a section's id, or the `module` or `pageType` of the URL. */
  id?: string
}

export interface OxmConfig {
  env: string
  appKeys: Record<string, string>
}
