import { definePage } from '@/platform/navigation'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import styles from './gallery.module.css'

function FramePage() {
  return (
    <PageFrame
      title="一个很长很长很长很长很长很长的标题会被省略"
      footer={<button type="button">底部按钮</button>}
    >
      <div className={styles.list}>
        <input className={styles.card} placeholder="点按旁边收起键盘" />
        {Array.from({ length: 20 }, (_, i) => (
          <div key={i} className={styles.card}>
            第 {i + 1} 行
          </div>
        ))}
      </div>
    </PageFrame>
  )
}

export default definePage({ view: FramePage })
