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

/** Ignores empty paragraphs and zero-width spaces, which can remain after deleting. */
const hasContent = (html: string): boolean =>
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

export interface Editor {
  hasFocus: boolean
  /** Current content, also while no text area shows it. */
  html: string
  range: Range | undefined
  /** Where to draw a caret while the emoji panel is open: without focus, the browser shows none. */
  styleObj: { left: number; top: number } | undefined
  /** If false, `hasFocus` stays true when the text loses the focus. See `holdEditorFocus`. */
  canBlur: boolean
  /** True if the caret is scrolled out of view, where some phones still draw it. */
  hideCaret: boolean
  lastScrollTop: number

  editorElement: HTMLElement | undefined
  editorScrollBox: HTMLElement | undefined
  readonly editorHasContent: boolean
  editorTextContent: string
  keyboardVisible: boolean
  /** `isInsert`: the panel is changing the text. The focus that this causes must not close it. */
  emojiPanelState: { isShow: boolean; isInsert: boolean }

  triggers: readonly string[]
  trigger: TriggerContext | undefined
  maskSuggestions: MaskSuggestion[]
  topicSuggestions: TopicSuggestion[]

  editorImages: EditorImage[]
  editorVideos: EditorVideo[]
  /** Deleted pictures and videos by id. The browser's undo can restore them. */
  readonly removedMedia: Map<string, RemovedMedia>
  /** Upload URL for pictures and video covers. While it is empty, no picture is uploaded. */
  imageUploadUrl: string
  /** Folder for copies of pictures and videos, because the phone may delete the original files. */
  filePrefix: string

  readonly timers: Map<TimerName, number>
}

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
    editorHasContent: computed((): boolean => hasContent(editor.html)),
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

export function editorAround(element: Element): Editor | undefined {
  const area = element.closest('.qz-editor-body')
  return area ? areas.get(area) : undefined
}

export function readArea(editor: Editor): void {
  const { editorElement } = editor
  editor.html = editorElement?.innerHTML ?? ''
  editor.editorTextContent = editorElement?.textContent ?? ''
}
