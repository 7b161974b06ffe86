/*
 * Checks how the stored and the phone's language decide the starting one, and that the gift form's
 * link overrides it without being stored. An empty stored text counts as no choice, whereas an
 * unknown one such as 'fr' leads to 'cn'.
 */
import { expect, test, vi } from 'vitest'
import { locale } from '../locales'
import { chooseLanguage, startingLanguage } from './language'

test.each([
  { phone: 'zh-CN', stored: '', language: 'cn' },
  { phone: 'zh-HK', stored: '', language: 'en' },
  { phone: 'zh-CN', stored: 'en', language: 'en' },
  { phone: 'fr', stored: 'cn', language: 'cn' },
  { phone: 'en-US', stored: 'fr', language: 'cn' },
])(
  'with the phone language $phone and the stored language "$stored", the page starts in "$language"',
  (given) => {
    vi.spyOn(navigator, 'language', 'get').mockReturnValue(given.phone)
    window.localStorage.setItem('qz-lang', given.stored)
    expect(startingLanguage()).toBe(given.language)
  },
)

test('the language in a link to the gift form applies to that page only', () => {
  window.localStorage.setItem('qz-lang', 'cn')
  // Set before the call, because `chooseLanguage` reads the route and `lang` from the address.
  window.location.hash = '#/h5/newyearblessingform?lang=en'
  chooseLanguage('cn')
  expect([locale.value, window.localStorage.getItem('qz-lang')]).toEqual(['en', 'cn'])
})
