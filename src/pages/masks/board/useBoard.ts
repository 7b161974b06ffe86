/*
 * Holds the state of a message board's writing form and of the menu for a pressed text. A press
 * stores the text, and the menu's actions are computed from it, the permissions and the admin
 * mode. `run` hands the chosen action two functions: `write` opens the form, and `openReasonForm`
 * goes to another page. The result of that page reaches `finish` directly, or through the restored
 * state if this page was discarded in the meantime.
 */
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
  type BoardAction,
  type BoardTarget,
  type FollowUp,
  listBoardActions,
  type Pressed,
} from './boardActions'
import { usePermissions } from './permissions'

export function useBoard(remove: (target: BoardTarget) => void) {
  const permissions = usePermissions()
  void permissions.load()
  void loadMaskNameList()

  /** Text that the user replies to. null: the user writes a new entry. */
  const target = shallowRef<BoardTarget | null>(null)
  const isWriting = ref(false)

  const mayWrite = () => permissions.granted.value.includes('WRITE_MESSAGE')
  async function write(to: BoardTarget | null): Promise<void> {
    // Phones open the keyboard only directly after a tap, so avoid waiting for a request.
    if (!mayWrite()) {
      // Taken before the wait, to compare with afterwards: the form must not open if the user has
      // left the page.
      const isStillHere = samePageCheck()
      const isAllowed = await permissions.check('WRITE_MESSAGE')
      if (!isAllowed) host.showToastMessage({ message: '无权限留言' })
      if (isAllowed !== true || !isStillHere()) return
    }
    target.value = to
    isWriting.value = true
  }

  // Set only while the page with the reason form is open.
  const pendingFollowUp = shallowRef<FollowUp>()
  function finish(result: unknown, { thanks, target }: FollowUp): void {
    // A follow-up without a target shows its message but takes nothing off the board.
    toastPageResult(result, text(thanks), () => target && remove(target))
  }
  async function openReasonForm(
    url: string,
    { commentReplyId, commentId }: MessageBoardEntry,
    followUp: FollowUp,
  ): Promise<void> {
    pendingFollowUp.value = followUp
    // A reply is identified by its own id. An entry has no `commentReplyId`, so its `commentId` is
    // used.
    const result = await openResultPage(url, { messageBoardId: commentReplyId || commentId })
    // Cleared before finishing: a state saved later must not contain the follow-up, or it would be
    // carried out again after a restore.
    pendingFollowUp.value = undefined
    finish(result, followUp)
  }
  // The browser may discard this page while the user reports or deletes a text on the next page.
  // So store which text it is: the result of that page doesn't contain it.
  const missedFollowUp = useRestoredState('board', () => ({ asked: pendingFollowUp.value }))?.asked
  async function finishMissed(followUp: FollowUp): Promise<void> {
    const { readMissedResult } = await retryUntilLoaded(
      () => import('../../../core/navigation/openPage'),
    )
    finish(await readMissedResult(), followUp)
  }
  if (missedFollowUp) void finishMissed(missedFollowUp)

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

  // `commentId` is the entry's id even if a reply is meant, but `maskName` belongs to the text
  // that is answered. Reply 7 below entry 3 gives `commentId` 3, `commentReplyId` 7 and the name
  // of the reply's writer.
  const targetOf = (entry: MessageBoardEntry, reply?: MessageBoardEntry): BoardTarget => ({
    commentId: entry.commentId,
    commentReplyId: reply?.commentReplyId,
    maskName: (reply ?? entry).maskName,
  })

  function press(entry: MessageBoardEntry, reply?: MessageBoardEntry): void {
    const item = reply ?? entry
    // Stays set when the sheet closes, so `run` still finds the text.
    pressed.value = { target: targetOf(entry, reply), item }
    isSheetOpen.value = true
    // Repeat requests that failed before: the open menu shows the result as soon as it arrives.
    if (!permissions.isKnown.value) void permissions.load()
    if (!nickNameList.value.length) void loadMaskNameList()
  }

  function run(action: BoardAction): void {
    if (pressed.value) action.run(pressed.value, { write, openReasonForm })
  }

  return {
    granted: permissions.granted,
    target,
    isWriting,
    actions,
    isSheetOpen,
    write,
    answer(entry: MessageBoardEntry, reply?: MessageBoardEntry) {
      // While the permissions are unknown, `write` asks for them and tells the user if writing
      // isn't allowed. Once they are known to lack it, a tap does nothing.
      if (mayWrite() || !permissions.isKnown.value) void write(targetOf(entry, reply))
    },
    press,
    run,
  }
}

export type Board = ReturnType<typeof useBoard>
