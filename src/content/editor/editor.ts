import { computed, markRaw, reactive } from 'vue'
import type { VideoMessage } from '../../core/host/appBus'
import type {
  EditorImage,
  EditorVideo,
  MaskSuggestion,
  TopicSuggestion,
  TriggerContext,
} from './types'

export const EMPTY_HTML = '<p><br></p>'

/** Deleting can leave paragraphs without any height, and letters without width. */
const holdsSomething = (html: string): boolean =>
  !['', EMPTY_HTML, '<br>'].includes(html.replace(/\u200b/g, '').replace(/<p><\/p>/g, ''))

type TimerName =
  | 'holdFocus'
  | 'focus'
  | 'sync'
  | 'fakeCaret'
  | 'scan'
  | 'search'
  | 'clearSuggestions'
  | 'caretScroll'
  | 'caretVisibility'
  | 'mediaScroll'

interface RemovedMedia {
  record: EditorImage | EditorVideo
  upload?: VideoMessage
}

/** One text being written. Everything in this folder works on such a record. */
export interface Editor {
  /** Its area has the focus, or gets it back in a moment. */
  hasFocus: boolean
  /** What stands in the area. */
  html: string
  /** Where the caret is, or was when the area lost the focus. */
  range: Range | undefined
  /** Where to draw a caret while the real one cannot show, within the area. */
  styleObj: { left: number; top: number } | undefined
  /** False while a button is tapped that would take the focus. */
  canBlur: boolean
  /** The caret is scrolled out of sight; some phones would draw it all the same. */
  hideCaret: boolean
  lastScrollTop: number

  editorElement: HTMLElement | undefined
  /** What scrolls around the area. */
  editorScrollBox: HTMLElement | undefined
  readonly editorHasContent: boolean
  editorTextContent: string
  keyboardVisible: boolean
  /** `isInsert`: the area takes the focus for a moment only, and the panel stays. */
  emojiPanelState: { isShow: boolean; isInsert: boolean }

  triggers: readonly string[]
  trigger: TriggerContext | undefined
  maskSuggestions: MaskSuggestion[]
  topicSuggestions: TopicSuggestion[]

  editorImages: EditorImage[]
  editorVideos: EditorVideo[]
  /** Deleted ones: undo may bring them back. */
  readonly removedMedia: Map<string, RemovedMedia>
  /** Where pictures and covers are sent. */
  imageUploadUrl: string
  /** Folder for copies of the picked files, none when empty. */
  filePrefix: string

  readonly timers: Map<TimerName, number>
}

/** Letters that start a search while typing: "@" for people, "#" for topics. */
export function createEditor({ triggers = ['@', '#'] }: { triggers?: string[] } = {}): Editor {
  const editor: Editor = reactive({
    hasFocus: false,
    html: '',
    range: undefined,
    styleObj: undefined,
    canBlur: true,
    hideCaret: false,
    lastScrollTop: 0,
    editorElement: undefined,
    editorScrollBox: undefined,
    editorHasContent: computed((): boolean => holdsSomething(editor.html)),
    editorTextContent: '',
    keyboardVisible: false,
    emojiPanelState: { isShow: false, isInsert: false },
    triggers,
    trigger: undefined,
    maskSuggestions: [],
    topicSuggestions: [],
    editorImages: [],
    editorVideos: [],
    removedMedia: markRaw(new Map()),
    imageUploadUrl: '',
    filePrefix: '',
    timers: markRaw(new Map()),
  }) as Editor // cast: reactive() unwraps the types of DOM objects too
  return editor
}

/** Runs later, and only the last one of each name. */
export function setEditorTimer(editor: Editor, name: TimerName, ms: number, run: () => void): void {
  window.clearTimeout(editor.timers.get(name))
  editor.timers.set(name, window.setTimeout(run, ms))
}

export function clearEditorTimers(editor: Editor): void {
  for (const timer of editor.timers.values()) window.clearTimeout(timer)
  editor.timers.clear()
  editor.canBlur = true
}

const areas = new WeakMap<Element, Editor>()

export function registerArea(editor: Editor, element: HTMLElement): void {
  areas.set(element, editor)
  editor.editorElement = element
}

/** The editor in whose text an element stands. */
export function editorAround(element: Element): Editor | undefined {
  const area = element.closest('.qz-editor-body')
  return area ? areas.get(area) : undefined
}

/** Takes over what stands in the area now. */
export function readArea(editor: Editor): void {
  const { editorElement } = editor
  editor.html = editorElement?.innerHTML ?? ''
  editor.editorTextContent = editorElement?.textContent ?? ''
}
