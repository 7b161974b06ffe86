import type { Component } from 'vue'
import type { DialogShowOptions } from '../../../components/overlays/EmbeddedDialog.vue'
import type { AuditListPage, AuditSection, Id, ViewStatus } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import type { TextKey } from '../../../locales'

export type Envelope<T> = Promise<ResponseEnvelope<T>>

export interface Place<T = unknown> {
  /** Empty: all sections. */
  sectionId: Id
  /** Number of the requested page, from 1. */
  page: number
  /** The previous page. Missing for the first one. */
  last?: AuditListPage<T>
}

export type Ask = (question: DialogShowOptions) => Promise<boolean>

export interface Selection {
  ids: Id[]
  /** Review status of the items. Missing for reports and until the automatic scan has finished. */
  viewStatus?: ViewStatus
  ask: Ask
  /** True if the moderator has left the tab or the page since the action started. */
  isLeft: () => boolean
}

export interface Action {
  label: TextKey
  /** Resolves to the handled items: the list removes them and reloads. Undefined: no reload. */
  run: (selection: Selection) => Promise<Id[] | undefined>
}

export interface QueueTab<T = unknown> {
  label: TextKey
  /** Also the element id of the tab's button, which automated tests look for. */
  id: string
  viewStatus?: ViewStatus
  hidesSections?: boolean
  load(place: Place<T>): Envelope<AuditListPage<T>>
  /** A tab without any action shows no checkboxes. */
  primary?: Action
  minor?: Action
}

export interface Entry<T = unknown> {
  id: Id
  checked: boolean
  item: T
}

export interface Queue<T = unknown> {
  title: TextKey
  autotest: string
  /** Only the first tab shows how many items it has: `loadSections` doesn't count the others. */
  tabs: QueueTab<T>[]
  hasWideTabs?: boolean
  /** Decisions reload the list without scrolling to its top. */
  keepsPlace?: boolean
  loadSections(): Envelope<AuditSection[]>
  idOf(item: T): Id
  /** Renders one item. Queues with a different layout have a `list` instead, for all items. */
  card?: Component
  list?: Component
  /** Returns the action for a tap on an image or video. */
  open?(item: T): Action['run']
  /** Whether guests can see the item too. Such items are highlighted. */
  isPublic?(item: T): boolean
}
