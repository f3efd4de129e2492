/*
 * One participant enters a meeting in the app, the other through `enterWithOtherMake` on a bare
 * page, and each has to hear the other. The second one is then cut and comes back twice: once with
 * the server left alone, once after its connections were dropped too.
 */
import { journey } from '@tests/journey'
import { meetingPlan } from '@tests/meetingPlan'
import { enterWithOtherMake } from '@tests/otherMake'
import { passTimeUntil } from '@tests/passTime'

journey('phones of two makes hear each other, also after a cut', async ({ openApp, moveClock, server }) => {
  const { world, switches } = server
  const { id, roomId } = world.meetings.add({ id: '1001' }, meetingPlan(world))
  const ming = await openApp('小明', `/meeting/detail?meetingId=${id}`)
  const page = await ming.context().newPage()
  await page.goto('/api/nothing')
  const { token } = world.sessions.start('1002')
  const hong = await enterWithOtherMake(page, { roomId, userId: '1002', token, secret: world.mediaSecret })
  await ming.getByRole('button', { name: '等待开始' }).tap()
  const face = ming.getByRole('listitem').filter({ hasText: '小红' })
  const isHongHeard = () => face.getByLabel('正在说话').isVisible()
  await passTimeUntil(moveClock, isHongHeard)
  await passTimeUntil(moveClock, hong.hears)

  hong.cut()
  // The entry has to vanish first, or the next check could pass on what was shown before the cut.
  await face.waitFor({ state: 'detached' })
  await hong.comeBack()
  await passTimeUntil(moveClock, isHongHeard)

  switches.dropConnections()
  hong.cut()
  await hong.comeBack()
  await passTimeUntil(moveClock, hong.hears)
  await passTimeUntil(moveClock, isHongHeard)
})
