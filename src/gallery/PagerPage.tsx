/*
 * Shows a vertical pager whose pages are numbers, with buttons to add pages in front, go on by one
 * or jump far ahead. Swipes and jumps both go through show, which moves the index and extends the
 * end when it comes near.
 */
import { useState } from 'react'
import { PageFrame } from '@/design/page/PageFrame'
import { Pager } from '@/design/pager/Pager'
import { definePage } from '@/platform/navigation'
import styles from './PagerPage.module.css'

/**
 * For example, numbers(-10, 10) gives -10 to -1, the ten pages before page 0.
 */
const numbers = (first: number, count: number) => Array.from({ length: count }, (_, i) => first + i)

/** Pages that are added at both ends while the user looks at them. */
function PagerPage() {
  // Passed as a function so that the thousand numbers are built only for the first render.
  const [pages, setPages] = useState(() => numbers(0, 1000))
  const [index, setIndex] = useState(0)
  const show = (next: number) => {
    setIndex(next)
    // With 1000 pages, reaching index 997 appends 1000 to 1009. The list must not be empty, since
    // the next number is derived from its last one.
    if (next > pages.length - 4) setPages([...pages, ...numbers(pages.at(-1)! + 1, 10)])
  }
  // The key is the page's number, which stays the same when ten pages go in before it, whereas its
  // position grows by ten.
  return (
    <PageFrame padding={0} safeAreaTop={false}>
      <Pager upright count={pages.length} index={index} keyOf={(at) => pages[at]!} onChange={show}>
        {(at) => (
          <div className={styles.page} style={{ background: `hsl(${pages[at]! * 47} 60% 45%)` }}>
            <b>{pages[at]}</b>
          </div>
        )}
      </Pager>
      <footer className={styles.footer}>
        <output>
          {index + 1}/{pages.length}
        </output>
        <button type="button" onClick={() => setPages([...numbers(pages[0]! - 10, 10), ...pages])}>
          前面加十页
        </button>
        <button type="button" onClick={() => show(index + 1)}>
          下一页
        </button>
        <button type="button" onClick={() => show(500)}>
          第501页
        </button>
      </footer>
    </PageFrame>
  )
}

export default definePage({ view: PagerPage })
