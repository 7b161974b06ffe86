/*
 * Fixed choices of clarity and speed for the video player, with their labels and class names.
 */
import type { ClarityOption, SpeedOption } from './types'

/**
 * Each `key` must be a field name of `VideoUrlSet`. "extreme" follows "low" because its label 极速
 * means very fast, not very sharp.
 */
export const clarityOptions: readonly ClarityOption[] = [
  { text: '高清', en: 'High', key: 'high', className: 'autotest-video-clarity-high', value: '' },
  {
    text: '清晰',
    en: 'Medium',
    key: 'medium',
    className: 'autotest-video-clarity-medium',
    value: '',
  },
  { text: '流畅', en: 'Low', key: 'low', className: 'autotest-video-clarity-low', value: '' },
  {
    text: '极速',
    en: 'Extreme',
    key: 'extreme',
    className: 'autotest-video-clarity-extreme',
    value: '',
  },
]

export const speedOptions: readonly SpeedOption[] = [
  { text: '2x', value: 2, className: 'autotest-video-speed-2' },
  { text: '1.5x', value: 1.5, className: 'autotest-video-speed-1.5' },
  { text: '1.25x', value: 1.25, className: 'autotest-video-speed-1.25' },
  { text: '1x', value: 1, className: 'autotest-video-speed-1' },
]
