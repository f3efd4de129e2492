import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { holdOffSecondTap, nav, type OpenPage } from '@/platform/navigation'
import styles from './showRing.module.css'

const works = observable.array<{ page?: OpenPage }>([], { deep: false })

/** A ring without words, for `whileLoading` on the pages of messaging. Works that overlap share one ring. */
export function showRing(): () => void {
  const work = { page: nav.topPage }
  works.push(work)
  return () => void works.remove(work)
}

/** Draws the ring over the page that waits. */
export const Ring = observer(function Ring() {
  const isShown = works.some(({ page }) => !nav.isBehind(page))
  useEffect(() => (isShown ? holdOffSecondTap : undefined), [isShown])
  return isShown && <div className={styles.layer} role="status" aria-label="加载中" />
})
