/*
 * Starts one kind of feedback from each button: toasts, a snackbar, loading, progress in front and
 * in the background, and floating cards. SAMPLES pairs a caption with a function, and the page
 * drops the result of that function. The floating samples end through an AbortController, whose
 * signal is handed to float.
 */
import { GradientButton } from '@/design/button/GradientButton'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { FloatingCard } from '@/design/overlay/FloatingCard'
import { feedback, showProgress, toast } from '@/design/overlay/feedback'
import { showSnackbar } from '@/design/overlay/showSnackbar'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage, float } from '@/platform/navigation'
import { pause } from '@/platform/time/pause'
import styles from './gallery.module.css'

async function progress() {
  let isStopped = false
  // Only sets a flag. The loop reads it after the running pause of 80 ms, and then dismiss runs
  // just as it does after a full count.
  const stop = () => {
    isStopped = true
  }
  // Adding 0.05 repeatedly leaves small binary errors, such as 0.15000000000000002, so the caption
  // rounds: that step reads 15%.
  for (let done = 0; done <= 1 && !isStopped; done += 0.05) {
    showProgress(done, `下载中：${Math.round(done * 100)}%`, stop)
    await pause(80)
  }
  feedback.dismiss()
}

/** Unlike `progress`, this doesn't block taps on the page. */
async function background() {
  for (let done = 0; done <= 1; done += 0.05) {
    feedback.showBackground(done, `同步中(${Math.round(done * 100)}%)`)
    await pause(80)
  }
  feedback.endBackground()
}

/**
 * The controller is made before the card because the card's own press handler aborts it.
 */
function floatCard() {
  const life = new AbortController()
  const card = (
    <FloatingCard label="回到会议" onPress={() => life.abort()}>
      <div className={styles.meeting}>会议</div>
    </FloatingCard>
  )
  float(card, { signal: life.signal })
}

/** Shows an incoming call for at most 10 s, and opens a dialog below it. */
function ring() {
  const life = new AbortController()
  const stop = () => life.abort()
  const timer = setTimeout(stop, 10_000)
  // Hanging up, going back and the timer all end in the same abort, so this one listener clears
  // the timer whichever comes first.
  life.signal.addEventListener('abort', () => clearTimeout(timer))
  const call = (
    <div className={styles.call}>
      小红邀请你通话
      <GradientButton width={120} onPress={stop}>
        挂断
      </GradientButton>
    </div>
  )
  float(call, { signal: life.signal, aboveDialogs: true, onBack: stop })
  // Not awaited, as the call must stay usable while the dialog waits for its answer.
  void askToConfirm({ message: '来电在对话框之上' })
}

/**
 * For loading, showLoading runs at once and returns the function that setTimeout calls after 2.5
 * s. The const assertion keeps the pairs as tuples, so that title and show get their own types
 * when they are taken apart.
 */
const SAMPLES = [
  ['短提示', () => toast('操作成功')],
  ['长提示', () => toast('仅支持png、jpg、jpeg、gif、bmp及webp格式。请重新选择一张图片后再试一次。')],
  ['底部提示', () => showSnackbar('提示', '图片上传失败')],
  ['加载中', () => setTimeout(feedback.showLoading(), 2500)],
  ['进度', progress],
  ['后台进度', background],
  ['缩小的会议', floatCard],
  ['来电', ring],
] as const

function FeedbackPage() {
  return (
    <PageFrame title="提示与加载">
      <div className={styles.list}>
        {SAMPLES.map(([title, show]) => (
          <button key={title} type="button" onClick={() => void show()}>
            {title}
          </button>
        ))}
      </div>
    </PageFrame>
  )
}

export default definePage({ view: FeedbackPage })
