import { expect, test, vi } from 'vitest'
import { createApp, h, nextTick, ref } from 'vue'
import { useAutotest } from './useAutotest'

test('cards are numbered as they come, and move up when one goes', async () => {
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
  const ids = () => Array.from(page.querySelectorAll('[id]'), ({ id }) => id.slice(14))
  await nextTick()
  expect(ids().slice(6)).toEqual(['3', 'vote-3', '3-option-2'])

  names.value = ['a', 'c']
  await vi.waitFor(() =>
    expect(ids()).toEqual(['1', 'vote-1', '1-option-2', '2', 'vote-2', '2-option-2']),
  )
})
