/*
 * Shares the log file of meetings as a text file and tells the user by toast if there is none, if
 * it succeeded or if it failed.
 */
import { toast } from '@/design/overlay/feedback'
import { MeetingLog } from '@/live/log/MeetingLog'
import { share } from '@/platform/share'

export async function shareMeetingLog() {
  try {
    const log = await MeetingLog.getLogFile()
    if (!log) return toast('暂无日志文件')
    // Browsers refuse to share files that end in ".log".
    const file = new File([log], `${log.name}.txt`, { type: log.type })
    // Any other result, short of an error, ends without a message.
    if ((await share({ text: '会议日志文件', files: [file] })) === 'success') toast('分享成功')
  } catch (error) {
    toast(`分享失败: ${(error as Error).message}`)
  }
}
