/*
 * Mounts the records page with a list of one record and taps through deleting it, first refusing
 * and then agreeing in the mocked dialog. The store is a stub, so the calls of `remove` show
 * whether anything would be deleted.
 */
import { expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import { directivesPlugin } from '../../../components/directives'
import { confirmDialog } from '../../../components/overlays/confirmDialog'
import { i18n } from '../../../locales'
import RecordsModule from './RecordsModule.vue'
import { createRecordList } from './recordList'

vi.mock('../../../components/overlays/confirmDialog')

test('records are deleted only after the user confirms it', async () => {
  const remove = vi.fn(async () => true)
  const records = [{ id: '1' }]
  const list = createRecordList<{ id: string }>({
    store: {
      // Only page 0 has a record; the empty pages after it end the list.
      readPage: async ({ pageIndex }) => ({
        ok: true,
        list: pageIndex ? [] : records,
        maskList: [],
      }),
      read: async () => ({ ok: true, value: null }),
      write: async () => true,
      remove,
    },
    idField: 'id',
    columns: ['id'],
    logTag: 'test',
  })
  await list.restart()

  const box = document.createElement('div')
  const app = createApp(RecordsModule, { title: 'x', list })
  app.use(i18n).use(directivesPlugin).component('svg-icon', {}).mount(box)
  const tap = async (text: string) => {
    const buttons = Array.from(
      box.querySelectorAll<HTMLElement>('button, [role=button], span, div'),
    )
    // Parents have the same text as the button they wrap. The last match in document order is the
    // innermost one, and its click bubbles up.
    buttons
      .filter((button) => button.textContent?.trim() === text)
      .pop()
      ?.click()
    // Lets pending promises and Vue's update finish before the next tap.
    await new Promise((resolve) => setTimeout(resolve))
  }
  await tap('编辑')
  await tap('全选')
  // Refusing comes first and must keep the selection, since nothing is selected again before the
  // second round.
  for (const agreed of [false, true]) {
    vi.mocked(confirmDialog).mockResolvedValue(agreed)
    await tap('删除')
    expect(remove).toHaveBeenCalledTimes(agreed ? 1 : 0)
  }
  app.unmount()
})
