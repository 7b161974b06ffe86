import { expect, test, vi } from 'vitest'
import { loadPageMasks, pageMaskMap } from './masks'

test('reloading a mask removes lost medals and keeps its other properties', async () => {
  vi.spyOn(console, 'log').mockReturnValue()
  const medals = [{ id: '1', image: 'heart.png' }]
  const responses = [[{ maskId: '7', maskName: 'a', medals }], [{ maskId: '7', medals: null }]]
  vi.stubGlobal('fetch', async () =>
    Response.json({ status: '0', message: 'success', data: responses.shift() }),
  )
  await loadPageMasks('7')
  await loadPageMasks('7')
  expect(pageMaskMap.value.get('7')).toEqual({ maskId: '7', maskName: 'a', medals: null })
})
