/*
 * Checks how video and audio URLs are prepared for playing, which media type they get, and when
 * two URLs count as the same video.
 */
import { expect, test } from 'vitest'
import { formPlayUrl, isSameVideoUrl, sourceType } from './playUrl'

test.each([
  {
    url: 'https://v.example/a/index.m3u8?id=1',
    isAudio: false,
    formed: 'https://v.example/a/index.m3u8?id=1&schemeSecret=1',
    type: 'application/x-mpegURL',
  },
  {
    url: 'http://v.example/a.mp4',
    isAudio: false,
    formed: 'https://v.example/a.mp4?schemeSecret=1',
    type: 'video/mp4',
  },
  {
    url: 'http://v.example/attachments/7/play',
    isAudio: true,
    formed: 'https://v.example/attachments/7/play',
    type: 'audio/mpeg',
  },
  {
    url: 'https://v.example/a.mp4?schemeSecret=1',
    isAudio: false,
    formed: 'https://v.example/a.mp4?schemeSecret=1',
    type: 'video/mp4',
  },
  { url: '', isAudio: false, formed: '', type: 'application/x-mpegURL' },
])('$url plays as $formed', ({ url, isAudio, formed, type }) => {
  expect(formPlayUrl(url, isAudio)).toBe(formed)
  // The type is taken from the formed URL. Audio must stay without the flag, because its type is
  // recognised by the ending "play".
  expect(sourceType(formed)).toBe(type)
})

test('URLs of the same video match, regardless of scheme and query', () => {
  expect(isSameVideoUrl('https://v.example/a.mp4?schemeSecret=1', 'http://v.example/a.mp4')).toBe(
    true,
  )
  expect(isSameVideoUrl(undefined, 'http://v.example/a.mp4')).toBe(false)
  // A relative URL gets the host of the page, so both sides become `//` plus host plus `/a.mp4`.
  expect(isSameVideoUrl(`${window.location.origin}/a.mp4`, '/a.mp4')).toBe(true)
})
