import { computed, ref, shallowRef } from 'vue'
import { host } from '#host'
import { useRestoredState } from '../../../components/useRestoredState'
import { openResultPage, toastPageResult } from '../../../core/navigation/resultPages'
import { samePageCheck } from '../../../core/page/samePageCheck'
import type { MessageBoardEntry } from '../../../core/records'
import { retryUntilLoaded } from '../../../core/retry/retryUntilLoaded'
import { appInfo } from '../../../core/state/app'
import { adminMode, loadMaskNameList, nickNameList, userStore } from '../../../core/user/user'
import { text } from '../../../locales'
import {
  type Asked,
  type BoardAction,
  type BoardTarget,
  listBoardActions,
  type Pressed,
} from './boardActions'
import { usePermissions } from './permissions'

/** Writing on a message board, and what a long press on its texts offers. */
export function useBoard(remove: (target: BoardTarget) => void) {
  const permissions = usePermissions()
  void permissions.load()
  void loadMaskNameList()

  /** Nothing: a new entry. */
  const target = shallowRef<BoardTarget | null>(null)
  const isWriting = ref(false)

  const mayWrite = () => permissions.granted.value.includes('WRITE_MESSAGE')
  async function write(to: BoardTarget | null): Promise<void> {
    // Nothing may come between the tap and the composer, or phones would keep the keyboard away.
    if (!mayWrite()) {
      const isStillHere = samePageCheck()
      const isAllowed = await permissions.check('WRITE_MESSAGE')
      if (!isAllowed) host.showToastMessage({ message: '无权限留言' })
      if (isAllowed !== true || !isStillHere()) return
    }
    target.value = to
    isWriting.value = true
  }

  const asked = shallowRef<Asked>()
  function finish(result: unknown, { thanks, target }: Asked): void {
    toastPageResult(result, text(thanks), () => target && remove(target))
  }
  async function askReasons(
    url: string,
    { commentReplyId, commentId }: MessageBoardEntry,
    wish: Asked,
  ): Promise<void> {
    asked.value = wish
    const result = await openResultPage(url, { messageBoardId: commentReplyId || commentId })
    asked.value = undefined
    finish(result, wish)
  }
  // A browser may have dropped the board while that page was open; its result does not say for what.
  const left = useRestoredState('board', () => ({ asked: asked.value }))?.asked
  async function finishLeft(wish: Asked): Promise<void> {
    const { readMissedResult } = await retryUntilLoaded(
      () => import('../../../core/navigation/openPage'),
    )
    finish(await readMissedResult(), wish)
  }
  if (left) void finishLeft(left)

  const pressed = shallowRef<Pressed>()
  const actions = computed<BoardAction[]>(() =>
    pressed.value
      ? listBoardActions({
          granted: permissions.granted.value,
          isWriter: userStore.checkSelf(pressed.value.item.maskId),
          isAdmin: Boolean(appInfo.isAdmin),
          adminMode: adminMode.value,
        })
      : [],
  )
  const isSheetOpen = ref(false)

  const targetOf = (entry: MessageBoardEntry, reply?: MessageBoardEntry): BoardTarget => ({
    commentId: entry.commentId,
    commentReplyId: reply?.commentReplyId,
    maskName: (reply ?? entry).maskName,
  })

  function press(entry: MessageBoardEntry, reply?: MessageBoardEntry): void {
    const item = reply ?? entry
    pressed.value = { target: targetOf(entry, reply), item }
    isSheetOpen.value = true
    // What was lost is asked for again, and fills the sheet when it comes.
    if (!permissions.isKnown.value) void permissions.load()
    if (!nickNameList.value.length) void loadMaskNameList()
  }

  function run(action: BoardAction): void {
    if (pressed.value) action.run(pressed.value, { write, askReasons })
  }

  return {
    granted: permissions.granted,
    target,
    isWriting,
    actions,
    isSheetOpen,
    write,
    answer(entry: MessageBoardEntry, reply?: MessageBoardEntry) {
      if (mayWrite() || !permissions.isKnown.value) void write(targetOf(entry, reply))
    },
    press,
    run,
  }
}

export type Board = ReturnType<typeof useBoard>
