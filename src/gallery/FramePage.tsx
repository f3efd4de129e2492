/*
 * Fills every slot of a page frame at once: a title too long for its bar, a footer button, a
 * floating label and twenty rows that make the content scroll. The input comes first so that there
 * is space beside it to tap while the keyboard is open.
 */
import { BottomButton } from '@/design/button/BottomButton'
import { PageFrame } from '@/design/page/PageFrame'
import { TagLabel } from '@/design/tag/TagLabel'
import { definePage } from '@/platform/navigation'
import styles from './gallery.module.css'

function FramePage() {
  return (
    <PageFrame
      title="一个很长很长很长很长很长很长的标题会被省略"
      footer={<BottomButton onPress={() => {}}>底部按钮</BottomButton>}
      floatingButton={
        <TagLabel background="var(--color-brand)" color="#fff">
          浮动
        </TagLabel>
      }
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
