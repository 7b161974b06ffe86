/*
 * Mounts small components that use `useAutotest` and reads the resulting ids from the elements.
 * The tests cover the order of mounting, the closing of gaps, and separate numbers for each page
 * in `KeepAlive`.
 */
import { expect, test, vi } from 'vitest'
import { createApp, h, KeepAlive, nextTick, ref } from 'vue'
import { useAutotest } from './useAutotest'

test('cards are numbered in the order of mounting, and again after one is removed', async () => {
  const Card = {
    setup() {
      const { getAttributeValue } = useAutotest('autotest-card')
      return () =>
        h('div', [
          h('i', { id: getAttributeValue('vote') }),
          h('i', { id: getAttributeValue('option', 2) }),
        ])
    },
  }
  const names = ref(['a', 'b', 'c'])
  const page = document.createElement('div')
  createApp(() => names.value.map((name) => h(Card, { key: name }))).mount(page)
  // The prefix and its hyphen have 14 characters, so `autotest-card-vote-3` becomes `vote-3`.
  const ids = () => Array.from(page.querySelectorAll('[id]'), ({ id }) => id.slice(14))
  // Numbers are assigned on mounting, so the inner ids are right only after another render. With
  // three ids per card, those of the third card start at index 6.
  await nextTick()
  expect(ids().slice(6)).toEqual(['3', 'vote-3', '3-option-2'])

  names.value = ['a', 'c']
  // Renumbering waits for a pause of 200 ms.
  await vi.waitFor(() =>
    expect(ids()).toEqual(['1', 'vote-1', '1-option-2', '2', 'vote-2', '2-option-2']),
  )
})

test('on a page that is opened above another one, the numbers start at 1', async () => {
  const Card = {
    setup() {
      useAutotest('autotest-over')
      return () => h('p')
    },
  }
  const pages = [0, 1].map(() => ({ render: () => [h(Card), h(Card)] }))
  const place = ref(0)
  const root = document.createElement('div')
  createApp(() => h(KeepAlive, () => h(pages[place.value]))).mount(root)
  const ids = () => Array.from(root.querySelectorAll('p'), ({ id }) => id.slice(14))
  // `KeepAlive` keeps the first page's two cards, so with shared numbers these would get 3 and 4.
  place.value = 1
  await nextTick()
  expect(ids()).toEqual(['1', '2'])
})
