import { expect, test, vi } from 'vitest'
import { locale } from '../locales'
import { chooseLanguage, startingLanguage } from './language'

test.each([
  { phone: 'zh-CN', stored: '', language: 'cn' },
  { phone: 'zh-HK', stored: '', language: 'en' },
  { phone: 'zh-CN', stored: 'en', language: 'en' },
  { phone: 'fr', stored: 'cn', language: 'cn' },
  { phone: 'en-US', stored: 'fr', language: 'cn' },
])('a phone in $phone that last showed "$stored" starts in $language', (given) => {
  vi.spyOn(navigator, 'language', 'get').mockReturnValue(given.phone)
  window.localStorage.setItem('qz-lang', given.stored)
  expect(startingLanguage()).toBe(given.language)
})

test('an invitation to the gift form decides for its own page only', () => {
  window.localStorage.setItem('qz-lang', 'cn')
  window.location.hash = '#/h5/newyearblessingform?lang=en'
  chooseLanguage('cn')
  expect([locale.value, window.localStorage.getItem('qz-lang')]).toEqual(['en', 'cn'])
})
