import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { expect, it } from 'vitest'
import { LoginSession } from '@/core/session/LoginSession'
import { find } from '@/platform/registry'
import { MemberCenterController } from './MemberCenterController'

it('makes a membership that was bought elsewhere count in the whole application', async () => {
  await signIn('1002')
  server.world.members.join('1002', 30)
  expect(find(LoginSession).isMember).toBe(false)
  const center = await openPage(MemberCenterController, '/user/member_center')
  await when(() => center.privileges.value !== null)
  expect(find(LoginSession).isMember).toBe(true)
})
