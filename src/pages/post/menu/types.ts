export interface MenuItem {
  isShow: boolean
  /** Id of the icon's cell, for automation. */
  autotest: string
  icon: string
  label: string
  /** Without an action the entry only tells a state. */
  fn?: () => unknown
  color?: string
  colorType?: 'fill' | 'stroke'
  /** False keeps the menu open. */
  close?: boolean
}
