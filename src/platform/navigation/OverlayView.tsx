import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { ScopeContext } from '../registry/useController'
import { dragSheet } from './dragSheet'
import { FaultBoundary } from './FaultBoundary'
import { nav } from './Navigator'
import styles from './NavigatorView.module.css'
import type { OpenPage } from './OpenPage'

/** A dialog, a sheet or what covers the screen for a while. */
export const OverlayView = observer(function OverlayView({ entry }: { entry: OpenPage }) {
  const [view] = useState(() => entry.overlay?.((result) => entry.close(result), entry))
  const content = useRef<HTMLDivElement>(null)
  const backdrop = useRef<HTMLDivElement>(null)
  useEffect(() => takeFocus(content.current!, `${entry.id}.name`), [entry])
  useEffect(() => {
    if (entry.kind !== 'sheet' || !entry.dismissible) return
    return dragSheet(content.current!, backdrop.current!, () => entry.close())
  }, [entry])
  return (
    <ScopeContext value={entry.scope}>
      <div
        className={styles.overlay}
        data-kind={entry.kind}
        data-phase={entry.phase}
        data-in-front={isInFront(entry) ? '' : undefined}
        inert={nav.top !== entry || nav.isCovered}
      >
        <div ref={backdrop} className={styles.barrier} onClick={() => entry.dismissible && entry.close()} />
        <div ref={content} className={styles.content} role="dialog" aria-modal="true" tabIndex={-1}>
          <FaultBoundary>{view}</FaultBoundary>
        </div>
      </div>
    </ScopeContext>
  )
})

const isSmall = ({ kind }: OpenPage) => kind === 'dialog' || kind === 'sheet'

/** A dialog or sheet over everything that fills the screen also lies over what floats above the pages. */
const isInFront = (entry: OpenPage) => nav.drawn.slice(nav.drawn.indexOf(entry)).every(isSmall)

/** Gives the dialog the focus, so that a screen reader reads its name. The focus returns when the dialog has closed. */
function takeFocus(dialog: HTMLElement, nameId: string): () => void {
  const before = document.activeElement as HTMLElement | null
  dialog.ariaLabel = '选项'
  const name = dialog.querySelector('h1, h2, h3, p')
  if (name?.textContent) {
    // The title's text may change while the dialog is open, so it is referred to by its id.
    name.id ||= nameId
    dialog.setAttribute('aria-labelledby', name.id)
  }
  // A field of the dialog may have taken the focus already.
  if (!dialog.contains(before)) dialog.focus({ preventScroll: true })
  return () => {
    // Another page may have taken the focus meanwhile. A field doesn't get it back: the keyboard would come up again.
    if (document.activeElement === document.body && !before?.matches('input, textarea'))
      before?.focus({ preventScroll: true })
  }
}
