/*
 * Passes texts to `followCode` while a scanner page is open, and checks which pages are left above
 * the bottom one or what else was opened.
 */
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { expect, it } from 'vitest'
import { Codes } from '@/core/codes/Codes'
import { feedback } from '@/design/overlay/feedback'
import { miniPrograms } from '@/platform/companion_apps/miniPrograms'
import { nav } from '@/platform/navigation'
import { followCode } from './followCode'

/**
 * Waits until the scanner is on top, since `followCode` closes or replaces the page it is given. A
 * failed lookup rejects only after the scanner has closed; that error is dropped, so the stack can
 * still be examined.
 */
async function scan(text: string) {
  await signIn()
  void nav.to('/scan')
  await when(() => nav.top?.name === '/scan')
  await followCode(text, nav.top!).catch(() => {})
  return nav.stack.slice(1).map(({ name, args }) => [name, args])
}

it.each([
  [
    Codes.ofUser('1002'),
    ['/user_profile_panel', expect.objectContaining({ userID: '1002', nickname: '小红' })],
  ],
  [
    Codes.ofGroup('1680000001'),
    ['/group_profile_panel', { groupID: '1680000001', joinGroupMethod: 'search' }],
  ],
])('%s leads there in place of the scanner', async (text, page) => {
  // One entry means that the scanner is gone, not merely covered.
  expect(await scan(text)).toEqual([page])
})

it('says so when nobody is behind a code', async () => {
  // The lookup fails before a page opens, and `finally` closes the scanner.
  expect(await scan(Codes.ofUser('nobody'))).toEqual([])
  expect(feedback.shown?.text).toBeTruthy()
})

it('opens the mini-program of a code, and nothing for other texts', async () => {
  expect(await scan('6901234567892')).toEqual([])
  await scan('mp://garden:RED-1')
  expect(miniPrograms.current).toBe('garden')
})
