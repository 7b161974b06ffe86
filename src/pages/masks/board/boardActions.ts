import { copyAndTell } from '../../../components/copyAndTell'
import { openAnswerPage, toastPageResult } from '../../../core/navigation/answerPages'
import type { Id, MessageBoardEntry, PermissionFunction } from '../../../core/records'
import { sanitizeHtml } from '../../../core/text/sanitizeHtml'
import { type TextKey, text } from '../../../locales'

/** What somebody answers: an entry of a board, or with `commentReplyId` a reply to one. */
export interface BoardTarget {
  commentId: Id
  commentReplyId?: Id
  maskName: string
}

export interface Pressed {
  target: BoardTarget
  item: MessageBoardEntry
}

interface Reader {
  granted: PermissionFunction[]
  /** Wrote the pressed text. */
  isWriter: boolean
  /** Has the administration switched on, which only the community app offers. */
  isAdmin: boolean
  adminMode: boolean
}

interface Board {
  write: (target: BoardTarget) => void
  remove: (target: BoardTarget) => void
}

export interface BoardAction {
  type: 'WRITE_MESSAGE' | 'COPY' | 'REPORT' | 'DELETE_APPLY_MESSAGE' | 'DELETE_MESSAGE'
  name: TextKey
  isShown: (reader: Reader) => boolean
  run: (pressed: Pressed, board: Board) => unknown
}

function copyMessageText({ item }: Pressed): void {
  const { body } = new DOMParser().parseFromString(sanitizeHtml(item.content), 'text/html')
  for (const medium of Array.from(body.querySelectorAll('[qz-type]'))) medium.remove()
  void copyAndTell(body.textContent ?? '')
}

/** Opens a page that asks for reasons; what it did away with leaves the list. */
async function askReasons(
  url: string,
  message: string,
  { target, item }: Pressed,
  board?: Board,
): Promise<void> {
  const messageBoardId = item.commentReplyId || item.commentId
  const result = await openAnswerPage(url, { messageBoardId })
  toastPageResult(result, message, () => board?.remove(target))
}

const boardActions: BoardAction[] = [
  {
    type: 'WRITE_MESSAGE',
    name: 'mask.reply',
    isShown: ({ granted }) => granted.includes('WRITE_MESSAGE'),
    run: ({ target }, board) => board.write(target),
  },
  {
    type: 'COPY',
    name: 'mask.copy',
    isShown: ({ isAdmin }) => isAdmin,
    run: copyMessageText,
  },
  {
    type: 'REPORT',
    name: 'mask.report',
    isShown: ({ granted, isWriter }) => granted.includes('REPORT') && !isWriter,
    run: (pressed) => askReasons('/reportPage', text('mask.reportTip'), pressed),
  },
  {
    type: 'DELETE_APPLY_MESSAGE',
    name: 'mask.applyDelete',
    isShown: ({ granted, isWriter }) => granted.includes('DELETE_APPLY_MESSAGE') && isWriter,
    run: (pressed, board) => askReasons('/applyDelPage', text('mask.delTips'), pressed, board),
  },
  {
    type: 'DELETE_MESSAGE',
    name: 'mask.delete',
    isShown: ({ granted, adminMode }) => granted.includes('DELETE_APPLY_MESSAGE') && adminMode,
    run: (pressed, board) => askReasons('/deletePage', text('mask.deleteSuccess'), pressed, board),
  },
]

export const listBoardActions = (reader: Reader): BoardAction[] =>
  boardActions.filter(({ isShown }) => isShown(reader))
