/*
 * Checks with a fixed clock how timestamps are normalized and then shown as dates, ages and
 * durations.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import {
  formatDate,
  formatDateByPattern,
  formatDuration,
  formatRelativeTime,
  toMillis,
} from './dates'

/**
 * Built from local parts, as the formatters read local parts too. So the expected dates don't
 * shift with the machine's time zone.
 */
const morning = new Date(2024, 2, 5, 9, 7, 2).getTime()

// Ages are measured from `Date.now()`, which must equal `morning` for the limits below to be
// exact.
beforeEach(() => {
  vi.useFakeTimers({ now: morning })
})
afterEach(() => {
  vi.useRealTimers()
})

// The number of digits decides the unit: 10 digits are seconds, 13 are milliseconds and 16 are
// microseconds.
test.each([
  { sent: 1709600000, millis: 1709600000000 },
  { sent: '1709600000', millis: 1709600000000 },
  { sent: '1709600000123', millis: 1709600000123 },
  { sent: 1709600000123456, millis: 1709600000123.456 },
  { sent: 0, millis: Number.NaN },
  { sent: null, millis: Number.NaN },
  { sent: '2024-03-05', millis: Number.NaN },
])('$sent is converted to $millis milliseconds', ({ sent, millis }) => {
  expect(toMillis(sent)).toBe(millis)
})

const MINUTE = 60000
const DAY = 1440 * MINUTE
// 30 seconds are raised to 1 minute, and 59.9 minutes are cut to 59. Exactly 7 days still count as
// an age; only more than that gives the date.
test.each([
  { age: 30000, shown: '1分钟前' },
  { age: 59.9 * MINUTE, shown: '59分钟前' },
  { age: 3 * 60 * MINUTE, shown: '3小时前' },
  { age: 7 * DAY, shown: '7天前' },
  { age: 8 * DAY, shown: '2024-02-26 09:07' },
])('a post from $age ms ago shows "$shown"', ({ age, shown }) => {
  expect(formatRelativeTime(morning - age, true, 'list')).toBe(shown)
})

test('a date that is already formatted stays unchanged', () => {
  expect(formatRelativeTime('2024-03-05', true, 'list')).toBe('2024-03-05')
})

test.each([
  { pattern: 'YYYY-MM-DD hh:mm', shown: '2024-03-05 09:07' },
  { pattern: 'M/D', shown: '3/5' },
])('the pattern $pattern gives $shown', ({ pattern, shown }) => {
  expect(formatDateByPattern(morning, pattern)).toBe(shown)
})

test('formatDate can leave out leading zeros, and returns an empty text without a time', () => {
  expect(formatDate(morning, 'y-m-d h:i:s')).toBe('2024-03-05 09:07:02')
  expect(formatDate(morning, 'y-m-d', false)).toBe('2024-3-5')
  expect(formatDate('')).toBe('')
})

// 10000 seconds are 2 hours, 46 minutes and 40 seconds. The hours appear only if they aren't 0.
test.each([
  { seconds: '59', shown: '00:59' },
  { seconds: 125.7, shown: '02:05' },
  { seconds: 10000, shown: '02:46:40' },
  { seconds: 'unknown', shown: '' },
])('$seconds seconds are shown as "$shown"', ({ seconds, shown }) => {
  expect(formatDuration(seconds)).toBe(shown)
})
