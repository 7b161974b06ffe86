import { type InjectionKey, inject, provide, reactive, shallowReactive } from 'vue'
import { createEditor, type Editor } from '../../content/editor'
import type {
  CirclePosting,
  City,
  Id,
  Mask,
  PostingEntry,
  PostingSection,
  PostTemplate,
} from '../../core/records'
import { createUuid } from '../../core/text/ids'
import { PostTemplateId } from './postTypes'
import type { Draft, FieldEntry, FieldView } from './types'

export type OptionKey =
  'guestVisible' | 'allowForbidComment' | 'allowSetInvisible' | 'allowDownload'

export interface PostOptionFlag {
  key: OptionKey
  name: string
  /** Counts also while the switch is not shown. */
  isOn: boolean
  isShow: boolean
}

/** A tag of a section or a category of a circle. */
export interface PostCategory {
  id: Id
  name?: string
  categoryName?: string
  associatedCategoryId?: Id
}

/**
 * The course of a post. While it is "choosing", the kind is open and its tabs stand at the bottom;
 * "sending" is a post or draft on its way; of a "finished" one nothing is stored any more.
 */
export type Phase = 'choosing' | 'writing' | 'sending' | 'finished'

export type SectionChoice = Partial<PostingSection>
export type OpenDraft = Omit<Draft, 'fields'> & { fields: FieldEntry[] }

/** One post being written: all that the parts of its page share. */
export interface Composer {
  readonly routeQuery: Record<string, string>
  /** The text, its pictures and videos. A page has one. */
  readonly editor: Editor

  postTitle: string
  phase: Phase
  /** The user tapped a tab or went on with one: what loads later must not change it. */
  isTemplateChosen: boolean
  isDataLoaded: boolean
  /** The draft to open cannot be shown. */
  hasFailed: boolean
  settingsVisible: boolean
  sectionSheetVisible: boolean
  optionBarVisible: boolean
  /** Why the circle or section of a reopened draft takes it no more, in the service's words. */
  refusal: string

  postScope: 'section' | 'group' | ''
  sectPostInfoData: PostingEntry[]
  postTypeMap: Record<string, PostTemplate>
  /** Sections that take a template, by its id. */
  postSectionMap: Record<string, PostingSection[]>
  groupInfoData: Partial<CirclePosting['groupInfo']>
  groupSectInfoData: Partial<CirclePosting['sectionInfo']>

  currentTemplateId: string
  currentTemplate: Partial<PostTemplate>
  currentSection: SectionChoice
  currentCategory: PostCategory | null
  postMask: Partial<Mask>
  postMaskList: Mask[]
  /** The section that `postMaskList` belongs to. */
  maskSectionId: Id
  /** When a section without the shown mask has changed it to its default, by `performance.now()`. */
  maskReplacedAt: number
  postOptionFlags: PostOptionFlag[]
  /** Of the section, for the fields that ask for a city. */
  hotCities: City[] | null
  /** "#name#" when the page was opened from a topic. */
  postTopic: string

  /** Names the folder of the post's files, and its draft. */
  postResourceId: string
  draftsUUID: string
  draftsData: OpenDraft | null
  /** The same as it was read. */
  storedDraft: Draft | null
  /** A draft was stored without asking: the page was hidden, or the post is being sent. */
  isKept: boolean
  /** The content that this page has stored last. */
  keptContent: string
  /** Versions of the draft that this page has read or written. */
  draftVersions: string[]
  /** The writer has changed section, name or switches of a reopened draft. */
  hasNewSettings: boolean
  /** What the dialog on leaving offers: 0 to save a draft, 1 to delete the reopened one. */
  draftDialogTag: 0 | 1

  /** The shown fields, by the key of their slot. */
  readonly fieldViews: Map<string, FieldView>
}

const switches: [OptionKey, string][] = [
  ['guestVisible', '游客不可见'],
  ['allowForbidComment', '不允许回复'],
  ['allowSetInvisible', '隐藏帖子'],
  ['allowDownload', '允许下载'],
]

export const createComposer = (routeQuery: Record<string, string> = {}): Composer =>
  reactive({
    routeQuery,
    editor: createEditor(),
    postTitle: '发帖',
    phase: 'choosing',
    isTemplateChosen: false,
    isDataLoaded: false,
    hasFailed: false,
    settingsVisible: false,
    sectionSheetVisible: false,
    optionBarVisible: true,
    refusal: '',
    postScope: '',
    sectPostInfoData: [],
    postTypeMap: {},
    postSectionMap: {},
    groupInfoData: {},
    groupSectInfoData: {},
    currentTemplateId: PostTemplateId.GENERAL_POST,
    currentTemplate: {},
    currentSection: {},
    currentCategory: null,
    postMask: {},
    postMaskList: [],
    maskSectionId: '',
    maskReplacedAt: Number.NEGATIVE_INFINITY,
    postOptionFlags: switches.map(([key, name]) => ({
      key,
      name,
      isOn: key === 'guestVisible',
      isShow: false,
    })),
    hotCities: null,
    postTopic: '',
    postResourceId: `ZQ-${createUuid()}`,
    draftsUUID: '',
    draftsData: null,
    storedDraft: null,
    isKept: false,
    keptContent: '',
    draftVersions: [],
    hasNewSettings: false,
    draftDialogTag: 0,
    fieldViews: shallowReactive(new Map()),
  }) as Composer // cast: reactive() unwraps the types of DOM objects too

/** Nothing else is sent meanwhile; then the user has the post back, unless it is finished. */
export async function whileSending(
  composer: Composer,
  send: () => Promise<unknown>,
): Promise<void> {
  const before = composer.phase
  if (before === 'sending' || before === 'finished') return
  composer.phase = 'sending'
  try {
    await send()
  } finally {
    if (composer.phase === 'sending') composer.phase = before
  }
}

const key: InjectionKey<Composer> = Symbol('composer')

export function provideComposer(composer: Composer): Composer {
  provide(key, composer)
  return composer
}

/** The composer around a component. */
export function useComposer(): Composer {
  const composer = inject(key)
  if (!composer) throw new Error('Only for components of the composer page')
  return composer
}
