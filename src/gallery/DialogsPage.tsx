/*
 * Opens a dialog or sheet from each button and shows what it answered in a toast. SAMPLES maps the
 * caption of a button to a function that opens one dialog, and the page awaits whatever that
 * function returns. Sheets built here with nav.show receive a close function, whose argument is
 * the answer.
 */
import { GradientButton } from '@/design/button/GradientButton'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { CardSheet } from '@/design/dialog/CardSheet'
import { chooseGender } from '@/design/dialog/chooseGender'
import { MeetingQuestion } from '@/design/dialog/MeetingQuestion'
import { MessagingQuestion } from '@/design/dialog/MessagingQuestion'
import { RealNamePromptDialog } from '@/design/dialog/RealNamePromptDialog'
import { ReasonSheet } from '@/design/dialog/ReasonSheet'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { copyNotice } from '@/design/overlay/copyNotice'
import { toast } from '@/design/overlay/feedback'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage, nav } from '@/platform/navigation'
import styles from './gallery.module.css'

/**
 * Made once, so that the sample below can pass REASONS[1] as the current reason and have it be the
 * same object as the one in items.
 */
const REASONS = ['不喜欢/不想要', '商品与描述不符', '质量问题', '少件/漏发', '其他'].map((desc) => ({ desc }))

const SAMPLES = {
  确认: () => askToConfirm({ message: '确定要删除这个收货地址吗？', confirmText: '删除' }),
  只能选择的确认: () =>
    askToConfirm({
      message: '需要相机权限，才能扫描二维码。',
      confirmText: '去设置',
      dismissible: false,
    }),
  消息的确认: () => askToConfirm({ look: MessagingQuestion, message: '确定清空聊天记录吗？' }),
  会议的确认: () =>
    askToConfirm({
      look: MeetingQuestion,
      title: '移出会议',
      message: ['确定将 ', '小红', ' 移出会议？'],
      confirmText: '移出会议',
    }),
  实名认证: () => RealNamePromptDialog.show(),
  性别: () => chooseGender(),
  原因: () =>
    ReasonSheet.show({
      title: '退款原因',
      subtitle: '请选择退款原因',
      items: REASONS,
      current: REASONS[1],
      confirmText: '确定',
      nothingText: '请选择退款原因',
    }),
  // The text is repeated 80 times to overflow a sheet of fixed height, which shows that the
  // content scrolls while the footer stays. The button closes with true, the type named in
  // nav.show<boolean>.
  底部弹窗: () =>
    nav.show<boolean>(
      (close) => (
        <SheetFrame
          title="标题"
          hint="副标题"
          height={0.6}
          onClose={close}
          footer={<GradientButton onPress={() => close(true)}>确定</GradientButton>}
        >
          {'内容在按钮上方滚动。'.repeat(80)}
        </SheetFrame>
      ),
      { kind: 'sheet' },
    ),
  // Without a height, in contrast to the sheet above, and its action closes without an answer.
  带操作的底部弹窗: () =>
    nav.show(
      (close) => (
        <SheetFrame
          handle
          title="标题"
          action={
            <button type="button" onClick={() => close()}>
              完成
            </button>
          }
        >
          高度随内容而定。
        </SheetFrame>
      ),
      { kind: 'sheet' },
    ),
  卡片: () =>
    nav.show((close) => <CardSheet onClose={close}>卡片浮在关闭按钮上方。</CardSheet>, { kind: 'sheet' }),
}

/**
 * The toast prints the answer as JSON, so false and null appear as words. JSON.stringify gives
 * undefined for undefined, and only then does the fallback text 已关闭 appear. The copy notice has
 * its own button outside SAMPLES because it is itself a notice, and a toast about its result would
 * follow it.
 */
function DialogsPage() {
  return (
    <PageFrame title="对话框">
      <div className={styles.list}>
        {Object.entries(SAMPLES).map(([title, show]) => (
          <button
            key={title}
            type="button"
            onClick={async () => toast(JSON.stringify(await show()) ?? '已关闭')}
          >
            {title}
          </button>
        ))}
        <button type="button" onClick={() => copyNotice.show()}>
          复制成功
        </button>
      </div>
    </PageFrame>
  )
}

export default definePage({ view: DialogsPage })
