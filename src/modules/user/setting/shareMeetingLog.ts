import { MeetingFileLogger } from '@/im_live/log/MeetingFileLogger'
import { share } from '@/platform/share/share'
import { Helper } from '@/x_app_design/overlay/Helper'

export async function shareMeetingLog() {
  try {
    const log = await MeetingFileLogger.getLogFile()
    if (!log) return Helper.toast('暂无日志文件')
    // Browsers share no file that ends in "log".
    const file = new File([log], `${log.name}.txt`, { type: log.type })
    if ((await share({ text: '会议日志文件', files: [file] })) === 'success') Helper.toast('分享成功')
  } catch (error) {
    Helper.toast(`分享失败: ${(error as Error).message}`)
  }
}
