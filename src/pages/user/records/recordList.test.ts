/*
 * Tests record lists against a store in memory whose entries can change between two pages, and the
 * highlighting of topics in draft titles. The list tests share `openEntries`, which returns the
 * list together with the data behind it, so that a test can alter the data or make the store fail.
 */
import { expect, test } from 'vitest'
import type { RecordStore } from '../../../core/user/recordStore'
import { draftTitle } from './draftTitle'
import { createRecordList } from './recordList'

type Entry = { id: string }

function openEntries(count: number) {
  // The store reads this object at each call, so changes to `entries` or `works` take effect at
  // once.
  const phone = {
    entries: Array.from({ length: count }, (_, i) => ({ id: `${i + 1}` })),
    works: true,
  }
  const store = {
    readPage: async ({ pageIndex, pageSize = 20 }) =>
      phone.works
        ? {
            ok: true,
            list: phone.entries.slice(pageIndex * pageSize, (pageIndex + 1) * pageSize),
            maskList: [],
          }
        : { ok: false },
    remove: async (ids) => {
      if (phone.works) phone.entries = phone.entries.filter(({ id }) => !ids.includes(id))
      return phone.works
    },
  } as RecordStore<Entry>
  return {
    phone,
    list: createRecordList<Entry>({ store, idField: 'id', columns: ['id'], logTag: 'test' }),
  }
}

async function readToEnd({ list }: ReturnType<typeof openEntries>): Promise<string[]> {
  // A failed read also ends the loop, as the state is then no longer "more".
  while (list.state.value === 'more') await list.loadMore()
  return list.items.value.map(({ id }) => id)
}

test.each([
  { change: 'removed', first: 4 },
  { change: 'added', first: 1 },
])('after entries were $change, the next page is complete', async ({ change, first }) => {
  const opened = openEntries(45)
  await opened.list.restart()
  if (change === 'removed') await opened.list.remove(['1', '2', '3'])
  else opened.phone.entries.unshift({ id: 'new' })
  // Removing 3 of 45 leaves "4" to "45", 42 entries. Adding one shifts "20" onto the second page,
  // where it is dropped as a repeat; "new" itself lies on the first page, which is not read again,
  // so "1" to "45" remain.
  const expected = Array.from({ length: 46 - first }, (_, i) => `${i + first}`)
  expect(await readToEnd(opened)).toEqual(expected)
})

test('entries stay if deleting them fails, and a failed read does not show an empty list', async () => {
  const { phone, list } = openEntries(2)
  await list.restart()
  // From here on both reading and deleting fail.
  phone.works = false
  expect(await list.remove(['1'])).toBe(false)
  expect(list.items.value).toHaveLength(2)
  await list.restart()
  expect(list.state.value).toBe('failed')
})

// "C++" has characters with a meaning in regular expressions, and "别的" is not among the topics, so
// it gets no highlight.
test.each([
  { title: '', text: '[无标题]', links: [] },
  { title: '#C++#和#别的#<b>', text: '#C++#和#别的#<b>', links: ['#C++#'] },
])('the draft title "$title" highlights its topics', ({ title, text, links }) => {
  const box = document.createElement('p')
  box.innerHTML = draftTitle({ title, topics: ['C++'] })
  expect(box.textContent).toBe(text)
  expect(Array.from(box.querySelectorAll('.subject'), (link) => link.textContent)).toEqual(links)
})
