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

export type SectionChoice = Partial<PostingSection>
export type OpenDraft = Omit<Draft, 'fields'> & { fields: FieldEntry[] }

/** One post being written: all that the parts of its page share. */
export interface Composer {
  readonly routeQuery: Record<string, string>
  /** The text, its pictures and videos. A page has one. */
  readonly editor: Editor

  postTitle: string
  /** The kind of post is still open; its tabs stand at the bottom. */
  isShowPostType: boolean
  /** The user tapped a tab or went on with one: what loads later must not change it. */
  isTemplateChosen: boolean
  /** The user tapped into the post: there may be something to lose. */
  hasBegun: boolean
  isDataLoaded: boolean
  /** The draft to open cannot be shown. */
  hasFailed: boolean
  settingsVisible: boolean
  sectionSheetVisible: boolean
  optionBarVisible: boolean
  /** The last check found nothing that is missing. */
  canNext: boolean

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
  /** A draft was stored without asking, because the page was hidden. */
  isKept: boolean
  /** Published, saved or given up: nothing of it is stored any more. */
  isFinished: boolean
  isPublished: boolean
  isShowDialog: boolean
  /** What the dialog on leaving offers: 0 to save a draft, 1 to delete the reopened one. */
  draftDialogTag: 0 | 1
  /** A post or draft is on its way. */
  loading: boolean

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
    isShowPostType: true,
    isTemplateChosen: false,
    hasBegun: false,
    isDataLoaded: false,
    hasFailed: false,
    settingsVisible: false,
    sectionSheetVisible: false,
    optionBarVisible: true,
    canNext: false,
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
    isFinished: false,
    isPublished: false,
    isShowDialog: false,
    draftDialogTag: 0,
    loading: false,
    fieldViews: shallowReactive(new Map()),
  }) as Composer // cast: reactive() unwraps the types of DOM objects too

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
