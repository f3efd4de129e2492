/*
 * Lists the chapters as buttons, and a tap navigates to the page with the chapter's name.
 */
import { PageFrame } from '@/design/page/PageFrame'
import { definePage, nav } from '@/platform/navigation'
import { chapters } from './chapters'
import styles from './gallery.module.css'

/**
 * The cast lets nav.to take any string, so the compiler doesn't check that a chapter's name
 * belongs to a page.
 */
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
