/*
 * Checks that repeated events for one sound alternate between play and pause, with the app
 * replaced by a mock that confirms at once.
 */
import { expect, test, vi } from 'vitest'
import { emitBusAudio } from '../../core/host/appBus'
import { onAppAudio, sendAudioEvent } from './appAudio'

vi.mock('../../core/host/appBus', () => ({ emitBusAudio: vi.fn() }))
vi.mock('../../core/page/userAgent', async (load) => ({
  ...(await load<object>()),
  isApp: () => true,
}))

test('a tap plays a sound, the next one pauses it, and another sound starts at once', () => {
  // The app confirms each change by sending the event back.
  vi.mocked(emitBusAudio).mockImplementation(async (event) => onAppAudio({ ...(event as object) }))
  // The mock reaches `onAppAudio` before it returns, so each tap already sees the state that the
  // previous one left.
  for (const attachmentId of ['1', '1', '1', '2']) sendAudioEvent({ attachmentId })
  const sent = vi.mocked(emitBusAudio).mock.calls.map(([event]) => event as { status: string })
  expect(sent.map(({ status }) => status)).toEqual(['play', 'pause', 'play', 'play'])
})
