export interface PageView {
  path: string
  /** Tells views of one path apart: a section, a module, a kind of page. */
  id?: string
}

export interface OxmConfig {
  env: string
  appKeys: Record<string, string>
}
