import { openFloorPage } from './floor/openFloorPage'
import { commentingAllowed, openReplyComposer } from './reply/openComposer'
import { fillCommentSlots } from './slots'

const menu = () => import('./menu')

/** What a tap on a card does; the menus load when the first one is wanted. */
fillCommentSlots({
  // Where comments are closed, a tap on one is no question that wants an answer.
  reply: (record) => commentingAllowed.value && openReplyComposer(record),
  openFloor: openFloorPage,
  openMenus: async (record) => (await menu()).openCommentMenu(record),
  approve: async (_type, record) => (await menu()).approveComment(record),
  remove: async (record) => (await menu()).deleteCommentAsAdmin(record),
})
