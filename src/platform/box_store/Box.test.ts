/*
 * Checks that a `Box` gives back what an earlier one of the same name stored, and that memory wins
 * over a late read. A second `Box` stands in for the restart, on a simulated IndexedDB.
 */
import 'fake-indexeddb/auto'
import { autorun } from 'mobx'
import { expect, it, vi } from 'vitest'
import { Box } from './Box'

it('keeps values over a restart and shows them as soon as they are read', async () => {
  await new Box('words').put('a', { text: 'old' })
  const box = new Box<{ text: string }>('words')
  const shown: (string | undefined)[] = []
  const stop = autorun(() => void shown.push(box.get('a')?.text))
  await vi.waitFor(() => expect(shown).toEqual([undefined, 'old']))
  await box.put('a', { text: 'new' })
  await box.delete('a')
  stop()
  expect(shown).toEqual([undefined, 'old', 'new', undefined])
  expect(await new Box('words').read('a')).toBeUndefined()
})

it('prefers what was put while it was still reading', async () => {
  await new Box('numbers').put('a', 1)
  const box = new Box<number>('numbers')
  const reading = box.read('a')
  // Loading skips keys that memory already holds, so the stored 1 can't replace this 2.
  await box.put('a', 2)
  expect(await reading).toBe(2)
})
