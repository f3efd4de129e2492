import { type ReactNode, useEffect, useRef } from 'react'
import { imTexts } from '@/design/strings/imTexts'
import type { Position } from '@/platform/currentPosition'
import type { MapSight } from './MapSight'
import type { OpenMap } from './openMap'
import styles from './TileMap.module.css'

interface Props {
  /** When this changes, the map moves there. */
  sight: MapSight
  /** The map can be zoomed but not moved. */
  isFixed?: boolean
  onMove?: (center: Position) => void
  /** The size of the pin, in units of the design. */
  pinSize: number
  /** Stands above the map. */
  children?: ReactNode
}

/** A map with a pin in its middle. */
export function TileMap({ sight, isFixed = false, onMove, pinSize, children }: Props) {
  const box = useRef<HTMLDivElement>(null)
  const map = useRef<OpenMap>(null)
  const latest = useRef({ sight, onMove })
  latest.current = { sight, onMove }

  useEffect(() => {
    let isHere = true
    // The code that draws maps is as large as the rest of the page, and works only in a browser.
    import('./openMap')
      .then(({ openMap }) => {
        if (!isHere) return
        const { sight } = latest.current
        map.current = openMap(box.current!, {
          sight,
          isFixed,
          onMove: (center) => latest.current.onMove?.(center),
        })
      })
      .catch((error) => console.warn('Opening a map:', error))
    return () => {
      isHere = false
      map.current?.close()
      map.current = null
    }
  }, [isFixed])

  useEffect(() => map.current?.show(sight), [sight])

  return (
    <div className={styles.frame}>
      <div ref={box} className={styles.map} />
      <svg className={styles.pin} style={{ '--size': pinSize }} viewBox="0 0 24 24" aria-hidden="true">
        <path d="M12 24C7 17 3.5 13.5 3.5 8.5a8.5 8.5 0 0 1 17 0C20.5 13.5 17 17 12 24Z" />
        <circle cx="12" cy="8.5" r="3" />
      </svg>
      <span className={styles.provider}>{imTexts.amapMap}</span>
      {children}
    </div>
  )
}
