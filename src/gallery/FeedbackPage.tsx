import { definePage } from '@/platform/navigation'
import { Helper } from '@/x_app_design/overlay/Helper'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import styles from './gallery.module.css'

async function progress() {
  for (let done = 0; done <= 1; done += 0.05) {
    Helper.showProgress(done, `下载中：${Math.round(done * 100)}%`)
    await new Promise((resolve) => setTimeout(resolve, 80))
  }
  Helper.dismiss()
}

const SAMPLES = [
  ['短提示', () => Helper.toast('操作成功')],
  ['长提示', () => Helper.toast('仅支持png、jpg、jpeg、gif、bmp及webp格式。请重新选择一张图片后再试一次。')],
  ['错误提示', () => Helper.toastError('说话时间太短了')],
  ['加载中', () => setTimeout(Helper.showLoading(), 2500)],
  ['进度', progress],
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
