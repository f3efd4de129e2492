import { Apis } from '@/api/Apis'
import type { MeetingRecording } from '@/api/records/meeting/MeetingRecording'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { showSnackbar } from '@/design/overlay/showSnackbar'
import { PagedList } from '@/design/refresh/PagedList'
import { nav } from '@/platform/navigation'
import { account } from '@/platform/registry'

const PAGE_SIZE = 20

const say = (message: string) => showSnackbar('提示', message)

/** The recordings that the user has started, each with its state. */
export class MyRecordingsController {
  readonly recordings = new PagedList(
    // `quiet`, because the page itself shows failures.
    (page, options) =>
      Apis.meetingMyRecordings(
        { userId: account.person, page, size: PAGE_SIZE },
        { ...options, quiet: true },
      ),
    { size: PAGE_SIZE },
  )

  onInit() {
    void this.recordings.reload()
  }

  async refresh(): Promise<boolean> {
    const isDone = await this.recordings.reload()
    if (!isDone && this.recordings.value) say('加载失败')
    return isDone
  }

  open({ status, fileUrl, meetingId }: MeetingRecording) {
    if (status === 'completed' && fileUrl) void nav.to('/meeting/playback', meetingId)
    if (status === 'merging') say('回放正在合成中，请稍后查看')
    if (status === 'failed') say('回放合成失败')
  }

  /** The server has no way to delete a recording, so the list still contains it afterwards. */
  async remove({ meetingName }: MeetingRecording) {
    const isSure = await askToConfirm({
      title: '删除录制',
      message: `确定要删除「${meetingName}」的录制吗？此操作不可撤销。`,
      confirmText: '删除',
      confirmColor: 'var(--color-error)',
    })
    if (isSure) await this.refresh()
  }
}
