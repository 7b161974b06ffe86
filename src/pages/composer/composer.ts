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
  /** Also sent with the post while the switch is hidden, so that the default value applies. */
  isOn: boolean
  isShow: boolean
}

export interface PostCategory {
  id: Id
  name?: string
  categoryName?: string
  associatedCategoryId?: Id
}

/**
 * "choosing": the user can still change the type of post in the tabs. "sending": the post or its
 * draft is being sent or saved. "finished": the page is closing and stores no more drafts.
 */
export type Phase = 'choosing' | 'writing' | 'sending' | 'finished'

export type SectionChoice = Partial<PostingSection>
export type OpenDraft = Omit<Draft, 'fields'> & { fields: FieldEntry[] }

/** State of the post being written, shared by all components of its page. */
export interface Composer {
  readonly routeQuery: Record<string, string>
  readonly editor: Editor

  postTitle: string
  phase: Phase
  /** The user has chosen a type of post. Configuration that loads later must not change it. */
  isTemplateChosen: boolean
  isDataLoaded: boolean
  /** Loading a reopened draft, or the settings for it, has failed. Always false for new posts. */
  hasFailed: boolean
  settingsVisible: boolean
  sectionSheetVisible: boolean
  optionBarVisible: boolean
  /** Why the user can't publish a reopened draft. Empty if nothing prevents it. */
  refusal: string

  postScope: 'section' | 'group' | ''
  sectPostInfoData: PostingEntry[]
  postTypeMap: Record<string, PostTemplate>
  /** Sections that accept a type of post, by its template id. */
  postSectionMap: Record<string, PostingSection[]>
  groupInfoData: Partial<CirclePosting['groupInfo']>
  groupSectInfoData: Partial<CirclePosting['sectionInfo']>

  currentTemplateId: string
  currentTemplate: Partial<PostTemplate>
  currentSection: SectionChoice
  currentCategory: PostCategory | null
  /** The name under which the user publishes the post. */
  postMask: Partial<Mask>
  postMaskList: Mask[]
  maskSectionId: Id
  /**
   * When `postMask` was last replaced because the chosen section does not allow the old name
   * (`performance.now()`). Publishing right after that is refused: the user expects the old name.
   */
  maskReplacedAt: number
  postOptionFlags: PostOptionFlag[]
  hotCities: City[] | null
  /** "#name#" if the page was opened from a hashtag, otherwise empty. */
  postTopic: string

  /** Id of the draft, also before it is stored. Its files are copied to a folder of this name. */
  postResourceId: string
  draftsUUID: string
  draftsData: OpenDraft | null
  /** The reopened draft as it was stored, to restore it when the user discards the changes. */
  storedDraft: Draft | null
  /** A draft was stored without asking, because the page was hidden or the post was being sent. */
  isKept: boolean
  /** Content that this page stored last, to detect changes. */
  storedContent: string
  /** When this post was first sent (time of the services' clock), if no response has arrived. */
  unansweredSince?: number
  /** The draft's author. Another user may sign in while the page is open. */
  userId?: string
  /** Versions of the draft that this page has read or written, to detect those of other pages. */
  draftVersions: string[]
  /** The user has changed the section, the name to publish under, or a switch. */
  hasChangedSettings: boolean
  /** Question before leaving: 0 save a draft, 1 delete the reopened draft, as it is now empty. */
  draftDialogTag: 0 | 1

  /** Components of the form's fields, by the field keys from `getFieldSlots`. */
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
    storedContent: '',
    draftVersions: [],
    hasChangedSettings: false,
    draftDialogTag: 0,
    fieldViews: shallowReactive(new Map()),
  }) as Composer // cast: reactive() unwraps the types of DOM objects too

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

export function useComposer(): Composer {
  const composer = inject(key)
  if (!composer) throw new Error('Only for components of the composer page')
  return composer
}
