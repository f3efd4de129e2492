import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { ScopeContext } from '../registry/useController'
import { FaultBoundary } from './FaultBoundary'
import { nav } from './Navigator'
import styles from './NavigatorView.module.css'
import { PageContentView, type Pending } from './PageContent'
import type { StackEntry } from './StackEntry'

interface Props {
  pending: Pending
}

export const NavigatorView = observer(function NavigatorView({ pending }: Props) {
  return nav.drawn.map((entry) =>
    entry.kind === 'page' ? (
      <PageView key={entry.id} entry={entry} pending={pending} />
    ) : (
      <OverlayView key={entry.id} entry={entry} />
    ),
  )
})

/** Covered pages stay in the document with their state and scroll position, but cost nothing. */
const PageView = observer(function PageView({ entry, pending }: Props & { entry: StackEntry }) {
  const above = nav.drawn.slice(nav.drawn.indexOf(entry) + 1)
  const cover = above.find((other) => other.kind === 'page' && other.phase !== 'leaving')
  const covered = cover?.phase === 'open' && entry.phase !== 'entering'
  const still = entry.route?.transition === 'none'
  return (
    <div
      className={styles.page}
      data-phase={still || (entry.phase === 'leaving' && cover) ? 'open' : entry.phase}
      data-under={cover && !covered && cover.route?.transition !== 'none' ? '' : undefined}
      data-covered={covered ? '' : undefined}
      data-route={entry.name}
      inert={nav.top !== entry || entry.isBusy}
    >
      <ScopeContext value={entry.scope}>
        {entry.content && <PageContentView content={entry.content} pending={pending} />}
      </ScopeContext>
    </div>
  )
})

const OverlayView = observer(function OverlayView({ entry }: { entry: StackEntry }) {
  const [content] = useState(() => entry.overlay?.((result) => entry.close(result), entry))
  return (
    <ScopeContext value={entry.scope}>
      <div
        className={styles.overlay}
        data-kind={entry.kind}
        data-phase={entry.phase}
        inert={nav.top !== entry}
      >
        <div className={styles.barrier} onClick={() => entry.dismissible && entry.close()} />
        <div className={styles.content} role="dialog" aria-modal="true">
          <FaultBoundary>{content}</FaultBoundary>
        </div>
      </div>
    </ScopeContext>
  )
})
