import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { useReturnState } from './useReturnState'

test('a page can be left where nothing may be stored', () => {
  const storage = vi.spyOn(window, 'sessionStorage', 'get').mockImplementation(() => {
    throw new Error('denied')
  })
  const page = effectScope()
  page.run(() => useReturnState('list', () => 1))
  expect(() => page.stop()).not.toThrow()
  storage.mockRestore()
})
