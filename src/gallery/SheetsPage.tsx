/*
 * Opens the option sheets, the confirmations before sending and the loading ring used around
 * messages. SAMPLES maps a caption to a function that opens one of them, and the page turns the
 * entries into buttons in the order they are written. The answers are dropped.
 */
import { Phone, Video } from 'lucide-react'
import { ActionsSheet } from '@/design/dialog/ActionsSheet'
import { BottomSheetView } from '@/design/dialog/BottomSheetView'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { PageFrame } from '@/design/page/PageFrame'
import { askToSend } from '@/modules/im/choosing/select_contacts/askToSend'
import { definePage } from '@/platform/navigation'
import styles from './gallery.module.css'

/**
 * Shared by both sending samples; the first takes a slice, since targets is a list even for one
 * person.
 */
const PEOPLE = ['小明', '小红', '小刚', '小美', '陈晨', '林小满'].map((nickname) => ({
  nickname,
  faceURL: '',
}))

/**
 * The value of an option may be of different types: numbers for the calls, booleans for the
 * others. Both 0 and false are falsy, so code that uses such an answer should compare it rather
 * than test its truth.
 */
const SAMPLES = {
  选项: () =>
    BottomSheetView.show(
      [
        { label: '语音通话', icon: Phone, value: 0 },
        { label: '视频通话', icon: Video, value: 1 },
      ],
      { align: 'start' },
    ),
  一个选项: () => BottomSheetView.show([{ label: '下载', value: true }]),
  大按钮: () =>
    ActionsSheet.show({
      title: '删除表情',
      hint: '删除的表情无法恢复，请谨慎操作',
      actions: [
        { label: '删除', value: true, color: 'var(--color-error)' },
        { label: '取消', value: false },
      ],
    }),
  发给一个人: () => askToSend({ summary: '[图片]', targets: PEOPLE.slice(0, 1) }),
  发给很多人: () => askToSend({ summary: '周六早上八点在学校门口集合，别忘了带水', targets: PEOPLE }),
  // Takes a function that starts the work, here a wait of two seconds, and replaces the look of
  // the indicator with showRing.
  等待: () => whileLoading(() => new Promise((resolve) => setTimeout(resolve, 2000)), { look: showRing }),
}

function SheetsPage() {
  return (
    <PageFrame title="消息的选项与确认">
      <div className={styles.list}>
        {Object.entries(SAMPLES).map(([title, show]) => (
          <button key={title} type="button" onClick={() => void show()}>
            {title}
          </button>
        ))}
      </div>
    </PageFrame>
  )
}

export default definePage({ view: SheetsPage })
