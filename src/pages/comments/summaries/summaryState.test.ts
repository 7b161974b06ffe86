/*
 * Checks the race between a user's tap and the settings: a late answer may only fill in a fold
 * state that is still undefined.
 */
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import type { AiConfig } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { isGuest } from '../../../core/state/session'
import { aiSummaryApi } from './api'
import { initAiSummaries, summaries, toggleAiSummary } from './summaryState'

test('a summary that the user has opened stays open when the settings load later', async () => {
  // Replaced below by the promise's `resolve`, so the test decides when the settings arrive.
  let answer = (_: ResponseEnvelope<AiConfig>) => {}
  vi.spyOn(aiSummaryApi, 'getAiConfig').mockReturnValue(
    new Promise((resolve) => {
      answer = resolve
    }),
  )
  const none = { status: '', message: '' }
  vi.spyOn(aiSummaryApi, 'getPostSummary').mockResolvedValue(none)
  vi.spyOn(aiSummaryApi, 'getCommentSummary').mockResolvedValue(none)
  isGuest.value = false
  initAiSummaries('1004')
  // `initAiSummaries` only sets a ref; the watcher that sends the requests runs in the next flush.
  await nextTick()

  toggleAiSummary('post')
  answer({
    status: '0',
    message: '',
    data: { aiPostSummaryDefaultStyle: 0, aiCommentSummaryDefaultStyle: 1 },
  })
  // The comment summary unfolds only through the settings, so this proves that they were applied
  // before the post summary is checked.
  await vi.waitFor(() => expect(summaries.comment.isUnfolded).toBe(true))
  expect(summaries.post.isUnfolded).toBe(true)
})
