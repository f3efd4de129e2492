import { toast } from '@/design/overlay/feedback'

/**
 * Says what has failed, and why, and lets the failure go on to the caller:
 * `await Apis.meetingAdd(plan, { quiet: true }).catch(tellFailure('创建会议失败'))`.
 */
export const tellFailure =
  (what: string) =>
  (failure: Error): never => {
    toast(`${what}：${failure.message}`)
    throw failure
  }
