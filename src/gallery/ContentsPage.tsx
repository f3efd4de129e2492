import { definePage, nav } from '@/platform/navigation'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { chapters } from './chapters'
import styles from './gallery.module.css'

const open = (name: string) => (nav as unknown as { to(name: string): void }).to(name)

function ContentsPage() {
  return (
    <PageFrame title="萤伴设计组件">
      <div className={styles.list}>
        {chapters.map(({ name, title }) => (
          <button key={name} type="button" onClick={() => open(name)}>
            {title}
          </button>
        ))}
      </div>
    </PageFrame>
  )
}

export default definePage({ view: ContentsPage })
