export interface MenuItem {
  isShow: boolean
  autotest: string
  icon: string
  label: string
  /** Missing if the entry only shows a state. */
  fn?: () => unknown
  color?: string
  colorType?: 'fill' | 'stroke'
  /** False keeps the menu open. */
  close?: boolean
}
