import type { Component } from 'vue'
import type { DialogShowOptions } from '../../../components/overlays/EmbeddedDialog.vue'
import type { AuditListPage, AuditSection, Id, ViewStatus } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import type { TextKey } from '../../../locales'

export type Envelope<T> = Promise<ResponseEnvelope<T>>

/** Where a page of a list begins; without `last` it is the first one. */
export interface Place<T = unknown> {
  /** Empty for all sections. */
  sectionId: Id
  /** From 1. */
  page: number
  last?: AuditListPage<T>
}

/** Resolves whether the moderator agrees. */
export type Ask = (question: DialogShowOptions) => Promise<boolean>

/** What a moderator wants something done with. */
export interface Selection {
  ids: Id[]
  /** Of the tab they stand in. */
  viewStatus?: ViewStatus
  ask: Ask
  /** The moderator went to another tab or page meanwhile. */
  isLeft: () => boolean
}

export interface Action {
  label: TextKey
  /** Resolves which items are handled now, and with nothing where the list stays as it is. */
  run: (selection: Selection) => Promise<Id[] | undefined>
}

export interface QueueTab<T = unknown> {
  label: TextKey
  /** For automated tests. */
  id: string
  viewStatus?: ViewStatus
  hidesSections?: boolean
  load(place: Place<T>): Envelope<AuditListPage<T>>
  /** Without either there is nothing to select either. */
  primary?: Action
  minor?: Action
}

/** One item of a queue as the page holds it. */
export interface Entry<T = unknown> {
  id: Id
  checked: boolean
  item: T
}

export interface Queue<T = unknown> {
  title: TextKey
  /** Begins the ids of cards, for automated tests. */
  autotest: string
  /** The first one holds what waits; sections are counted for it. */
  tabs: QueueTab<T>[]
  hasWideTabs?: boolean
  loadSections(): Envelope<AuditSection[]>
  idOf(item: T): Id
  /** Draws one item; `list` draws all of them instead. */
  card?: Component
  list?: Component
  /** What a tap on an item's picture does. */
  open?(item: T): Action['run']
  /** Guests see it too, so it matters more. */
  isPublic?(item: T): boolean
}
