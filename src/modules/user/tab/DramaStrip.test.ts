/*
 * Checks which dramas `DramaStrip` shows to a guest, after a quick change of tabs, and after
 * another person signs in.
 */
import '@tests/application'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { afterEach, expect, it, vi } from 'vitest'
import { find } from '@/platform/registry'
import { DramaStrip } from './DramaStrip'

afterEach(() => vi.restoreAllMocks())

/**
 * Looks the strip up each time, as a change of person may bring a new one. Undefined means that
 * the list hasn't loaded.
 */
const titles = () => find(DramaStrip).dramaList.value?.map(({ title }) => title)

it('shows each person their own dramas, and asks for none while nobody is signed in', async () => {
  // Only counts the calls; the spy still passes them on.
  vi.spyOn(globalThis, 'fetch')
  find(DramaStrip).select(1)
  expect(titles()).toEqual([])
  expect(fetch).not.toHaveBeenCalled()

  await signIn()
  await when(() => titles() !== undefined)
  expect(titles()).toHaveLength(10)
  // Holds back the answer for tab 1 until tab 2 is chosen, so that a late answer would show if it
  // landed in the wrong list.
  const release = server.switches.hold('/api/app/drama/collect/page')
  find(DramaStrip).select(1)
  find(DramaStrip).select(2)
  release()
  await when(() => titles() !== undefined)
  expect(titles()).toEqual(['港口旧事', '末班列车', '屋顶上的夏天'])

  await signIn('1002')
  await when(() => titles() !== undefined)
  expect(titles()).toEqual([])
})
