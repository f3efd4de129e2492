import { toast } from '@/design/overlay/feedback'

/**
 * Says what has failed, and why: `await Apis.meetingAdd(plan, { quiet: true }).catch(tellFailure('创建会议失败'))`. Whoever
 * waits for it gets the failure all the same.
 */
export const tellFailure =
  (what: string) =>
  (failure: Error): never => {
    toast(`${what}：${failure.message}`)
    throw failure
  }
