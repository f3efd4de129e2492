import type { Journey } from './journey'
import { meetingPlan } from './meetingPlan'

/** Plans a meeting of 小明's that begins now. Gives a function that opens a new phone and enters the room with it. */
export function openMeeting({ openApp, server: { world } }: Journey) {
  const { id } = world.meetings.add({ id: '1001' }, meetingPlan(world))
  return async (name: string) => {
    const page = await openApp(name, `/meeting/detail?meetingId=${id}`)
    await page.context().grantPermissions(['camera', 'microphone'])
    await page.getByRole('button', { name: /等待开始|进入会议/ }).tap()
    return page
  }
}
