import { copyWithToast } from '../../../components/copyWithToast'
import type { Id, MessageBoardEntry, PermissionFunction } from '../../../core/records'
import { sanitizeHtml } from '../../../core/text/sanitizeHtml'
import type { TextKey } from '../../../locales'

/** A text on a message board: an entry or, if `commentReplyId` is set, a reply to it. */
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
  /** The user wrote the text whose menu is open. */
  isWriter: boolean
  /** The user has switched on the administration mode. */
  isAdmin: boolean
  /** Like `isAdmin`, but always false outside the community's app. */
  adminMode: boolean
}

/** What happens after the user has submitted the page for reports or deletions. */
export interface FollowUp {
  thanks: TextKey
  /** Text to remove from the board after success. */
  target?: BoardTarget
}

interface Board {
  write: (target: BoardTarget) => void
  openReasonForm: (url: string, item: MessageBoardEntry, followUp: FollowUp) => void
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
  void copyWithToast(body.textContent ?? '')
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
    run: ({ item }, board) =>
      board.openReasonForm('/reportPage', item, { thanks: 'mask.reportTip' }),
  },
  {
    type: 'DELETE_APPLY_MESSAGE',
    name: 'mask.applyDelete',
    isShown: ({ granted, isWriter }) => granted.includes('DELETE_APPLY_MESSAGE') && isWriter,
    run: ({ target, item }, board) =>
      board.openReasonForm('/applyDelPage', item, { thanks: 'mask.delTips', target }),
  },
  {
    type: 'DELETE_MESSAGE',
    name: 'mask.delete',
    isShown: ({ granted, adminMode }) => granted.includes('DELETE_APPLY_MESSAGE') && adminMode,
    run: ({ target, item }, board) =>
      board.openReasonForm('/deletePage', item, { thanks: 'mask.deleteSuccess', target }),
  },
]

export const listBoardActions = (reader: Reader): BoardAction[] =>
  boardActions.filter(({ isShown }) => isShown(reader))
