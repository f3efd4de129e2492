import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { StartUp } from '@/core/StartUp'
import { UnreadCountView } from '@/design/badge/UnreadCountView'
import { PendingPage } from '@/design/page/PendingPage'
import { definePage, PageOutlet } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ShellController } from './ShellController'
import styles from './ShellPage.module.css'
import { MESSAGES_TAB, tabs } from './tabs'

/** The first tab's code. The shell waits for it, as it would open empty otherwise. */
export const firstTab = Promise.resolve(tabs[0]!.load()).catch(() => {})

const ShellPage = observer(function ShellPage() {
  const { isReady } = useController(StartUp)
  if (!isReady) return <PendingPage />
  return (
    <div className={styles.page}>
      <TabPages />
      <BottomBar />
    </div>
  )
})

/** The pages of the tabs. Each keeps its state and scroll position from when it is first drawn. */
const TabPages = observer(function TabPages() {
  const { currentIndex, preparedIndex } = useController(ShellController)
  const drawn = useRef(new Set<number>()).current.add(currentIndex).add(preparedIndex)
  return tabs.map(
    ({ label, load }, index) =>
      drawn.has(index) && (
        <div
          key={label}
          className={styles.tab}
          data-place={index === currentIndex ? undefined : index === preparedIndex ? 'behind' : 'away'}
          aria-hidden={index !== currentIndex || undefined}
        >
          <PageOutlet load={load} pending={(retry) => <PendingPage onRetry={retry} />} />
        </div>
      ),
  )
})

const BottomBar = observer(function BottomBar() {
  const shell = useController(ShellController)
  return (
    <nav className={styles.bar}>
      {tabs.map(({ label, icon, selectedIcon }, at) => {
        const isCurrent = at === shell.currentIndex
        return (
          <button
            key={label}
            type="button"
            aria-current={isCurrent ? 'page' : undefined}
            onClick={() => shell.select(at)}
          >
            <span className={styles.icon}>
              <img src={isCurrent ? selectedIcon : icon} alt="" />
              {at === MESSAGES_TAB && <UnreadCountView count={shell.unreadMsgCount} />}
            </span>
            {label}
          </button>
        )
      })}
    </nav>
  )
})

export default definePage<'/'>({
  bind: (args) => lazyPut(ShellController, () => new ShellController(args?.isAutoLogin)),
  view: ShellPage,
})
