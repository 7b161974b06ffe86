/** One row of a list of settings: a switch if it has `switch`, else a link. */
export interface SettingItem {
  name: string
  /** A second line below the name. */
  subName?: string
  /** The present value, at the right. */
  desc?: string
  /** A red dot: something is new here. */
  showPoint?: boolean
  switch?: boolean
  open?: () => void
  change?: (on: boolean) => void
}
