/*
 * Checks which actions the menu of a board text offers. Each case changes only a few fields of the
 * same plain reader.
 */
import { expect, test } from 'vitest'
import { listBoardActions } from './boardActions'

/**
 * `DELETE_APPLY_MESSAGE` governs two actions: the writer's request for deletion and the
 * moderator's deletion. A plain reader sees neither.
 */
const granted = ['WRITE_MESSAGE', 'REPORT', 'DELETE_APPLY_MESSAGE'] as const
const reader = { granted: [...granted], isWriter: false, isAdmin: false, adminMode: false }

test.each([
  ['a reader', reader, ['mask.reply', 'mask.report']],
  ['the writer', { ...reader, isWriter: true }, ['mask.reply', 'mask.applyDelete']],
  [
    'a moderator',
    { ...reader, isAdmin: true, adminMode: true },
    ['mask.reply', 'mask.copy', 'mask.report', 'mask.delete'],
  ],
  [
    'a moderator without permissions',
    { ...reader, granted: [], isAdmin: true, adminMode: true },
    ['mask.copy'],
  ],
  ['a guest', { ...reader, granted: [] }, []],
])('the menu of a board text shows %s only permitted actions', (_who, who, names) => {
  // This also fixes the order of the menu.
  expect(listBoardActions(who).map(({ name }) => name)).toEqual(names)
})
