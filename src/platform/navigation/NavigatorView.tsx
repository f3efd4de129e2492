import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { ScopeContext } from '../registry/useController'
import { FaultBoundary } from './FaultBoundary'
import { floats } from './floats'
import { nav } from './Navigator'
import styles from './NavigatorView.module.css'
import type { OpenPage } from './OpenPage'
import { OverlayView } from './OverlayView'
import { PageContentView, type Pending } from './PageContent'
import { TapShield } from './TapShield'

interface Props {
  pending: Pending
}

/** The stack of pages and dialogs, and what floats above it. */
export function NavigatorView({ pending }: Props) {
  useEscape()
  return (
    <>
      <StackView pending={pending} />
      <TapShield />
      <FloatsView />
    </>
  )
}

const StackView = observer(function StackView({ pending }: Props) {
  return nav.drawn.map((entry) =>
    entry.kind === 'page' ? (
      <PageView key={entry.id} entry={entry} pending={pending} />
    ) : (
      <OverlayView key={entry.id} entry={entry} />
    ),
  )
})

/**
 * Draws a page. A covered page stays in the document, with its state and scroll position, but the browser doesn't
 * draw it.
 */
const PageView = observer(function PageView({ entry, pending }: Props & { entry: OpenPage }) {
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
      inert={nav.top !== entry || entry.isBusy || nav.isCovered}
    >
      <ScopeContext value={entry.scope}>
        {entry.content && <PageContentView content={entry.content} pending={pending} />}
      </ScopeContext>
    </div>
  )
})

const FloatsView = observer(function FloatsView() {
  const isUnderDialog = nav.top?.kind === 'dialog' || nav.top?.kind === 'sheet'
  return floats.shown.map(({ id, view, aboveDialogs }) => (
    <div
      key={id}
      className={styles.float}
      data-above-dialogs={aboveDialogs ? '' : undefined}
      inert={isUnderDialog && !aboveDialogs}
    >
      <FaultBoundary>{view}</FaultBoundary>
    </div>
  ))
})

/** The key Escape of a computer does what the phone's back key does. */
function useEscape() {
  useEffect(() => {
    const onKey = (event: KeyboardEvent) => {
      if (event.key === 'Escape' && !event.isComposing && !event.defaultPrevented) nav.userBack()
    }
    addEventListener('keydown', onKey)
    return () => removeEventListener('keydown', onKey)
  }, [])
}
