import { CircleAlert, CircleCheck, LoaderCircle, MoveDown } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import {
  type CSSProperties,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react'
import { Icon } from '../icon/Icon'
import { ActivityIndicator } from '../spinner/ActivityIndicator'
import type { PagedList } from './PagedList'
import { PullGesture } from './PullGesture'
import styles from './RefreshView.module.css'
import { retries } from './retries'
import { ScrollerContext } from './ScrollerContext'

export interface RefreshProps {
  /** Pulling the page down runs it. It failed when it rejects or answers false. With null pulling does nothing. */
  onRefresh?: (() => Promise<unknown>) | null
  /** The list that goes on loading as its end comes near; pulling down reloads it unless `onRefresh` says otherwise. */
  paging?: PagedList<unknown>
  /** Asks for the next page a screen before the end: the list seems to have none. */
  endless?: boolean
  /** The messaging lists refresh under a blue drop and load on without words. */
  look?: 'messaging'
}

interface Props extends RefreshProps {
  children: ReactNode
  className?: string
  style?: CSSProperties
  scrollerRef?: Ref<HTMLDivElement>
}

/** A scrolling area with pull-to-refresh and load-more. */
export function RefreshView(props: Props) {
  const { onRefresh, paging, endless, look, children, className, style, scrollerRef } = props
  const [pull] = useState(() => new PullGesture())
  const scroller = useRef<HTMLDivElement>(null)
  useImperativeHandle(scrollerRef, () => scroller.current!, [])
  const refresh = onRefresh === undefined ? paging && (() => paging.reload()) : (onRefresh ?? undefined)
  const canRefresh = Boolean(refresh)
  useEffect(() => {
    pull.refresh = refresh
  })
  useEffect(() => paging && retries.follow(() => paging.retry()), [paging])
  useEffect(() => (canRefresh ? pull.attach(scroller.current!) : undefined), [pull, canRefresh])
  return (
    <div className={styles.frame}>
      {canRefresh && <Header pull={pull} look={look} />}
      <div
        ref={scroller}
        className={className ? `${styles.scroller} ${className}` : styles.scroller}
        style={style}
      >
        <ScrollerContext value={scroller}>{children}</ScrollerContext>
        {paging && <Footer paging={paging} endless={endless} look={look} />}
      </div>
    </div>
  )
}

const HEADER = {
  idle: { icon: MoveDown, text: '下拉刷新' },
  pulling: { icon: MoveDown, text: '下拉刷新' },
  armed: { icon: MoveDown, text: '刷新成功' },
  running: { icon: LoaderCircle, text: '刷新中...' },
  done: { icon: CircleCheck, text: '刷新成功' },
  failed: { icon: CircleAlert, text: '失败' },
} as const

const Header = observer(function Header({ pull, look }: Pick<Props, 'look'> & { pull: PullGesture }) {
  const { icon, text } = HEADER[pull.state]
  return (
    <div className={styles.header} data-state={pull.state} data-look={look} role="status">
      {pull.state !== 'idle' && (
        <>
          <Icon of={icon} size={22} weight={1.6} />
          <span>{text}</span>
        </>
      )}
    </div>
  )
})

interface FooterProps extends Pick<Props, 'look' | 'endless'> {
  paging: PagedList<unknown>
}

const Footer = observer(function Footer({ paging, endless, look }: FooterProps) {
  const mark = useRef<HTMLDivElement>(null)
  const count = paging.items.length
  const mayLoad = paging.hasMore && paging.isLoaded && (paging.state === 'idle' || paging.state === 'failed')
  // biome-ignore lint/correctness/useExhaustiveDependencies: a page too short to push the mark away is followed by the next
  useEffect(() => {
    if (!mayLoad) return
    // A page that failed is asked for again when the end comes back into view, not at once.
    let isWaiting = paging.state === 'failed'
    const observer = new IntersectionObserver(
      (entries) => {
        // A busy phone tells of several changes at once.
        if (entries.at(-1)!.isIntersecting && !isWaiting) void paging.loadMore()
        isWaiting = false
      },
      { root: mark.current!.parentElement, rootMargin: `0px 0px ${endless ? '100%' : '70px'}` },
    )
    observer.observe(mark.current!)
    return () => observer.disconnect()
  }, [paging, endless, mayLoad, count])

  return (
    <div ref={mark} className={styles.footer} role="status">
      {count > 0 && <FooterText paging={paging} look={look} />}
    </div>
  )
})

const FooterText = observer(function FooterText({ paging, look }: FooterProps) {
  if (look === 'messaging') return paging.hasMore && <ActivityIndicator />
  if (!paging.hasMore) {
    return (
      <>
        <Icon of={CircleCheck} size={22} weight={1.6} />
        我是有底线的
      </>
    )
  }
  if (paging.state === 'failed') {
    return (
      <button type="button" onClick={() => void paging.loadMore()}>
        <Icon of={CircleAlert} size={22} weight={1.6} />
        失败
      </button>
    )
  }
  return (
    <>
      <Icon
        of={LoaderCircle}
        size={22}
        weight={1.6}
        // At the end of a list that nobody looks at it would cost every frame something.
        className={paging.state === 'loadingMore' ? styles.spinning : undefined}
      />
      加载中...
    </>
  )
})
