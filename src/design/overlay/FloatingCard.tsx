import { type ReactNode, useEffect, useRef } from 'react'
import { watchDrag } from '@/platform/gestures/watchDrag'
import styles from './FloatingCard.module.css'

interface Props {
  children: ReactNode
  label: string
  onPress: () => void
}

/**
 * For `float`: a card that the finger moves about, clear of the system's bars. Let go, it settles at the nearer side of
 * the screen.
 */
export function FloatingCard({ children, label, onPress }: Props) {
  const card = useRef<HTMLButtonElement>(null)
  useEffect(() => follow(card.current!), [])
  return (
    <div className={styles.room}>
      <button ref={card} type="button" className={styles.card} aria-label={label} onClick={onPress}>
        {children}
      </button>
    </div>
  )
}

function follow(card: HTMLElement): () => void {
  let from = { x: 0, y: 0 }
  /**
   * Where it stands, in parts of the free room beside and above it: also when the screen is turned it lies in the room.
   */
  const stand = (x: number, y: number) => {
    card.style.left = `${x * 100}%`
    card.style.top = `${y * 100}%`
    card.style.transform = `translate(${-x * 100}%, ${-y * 100}%)`
  }
  const place = (x: number, y: number) => {
    const room = card.offsetParent!
    const part = (value: number, free: number) => (free > 0 ? Math.min(1, Math.max(0, value / free)) : 0)
    stand(part(x, room.clientWidth - card.offsetWidth), part(y, room.clientHeight - card.offsetHeight))
  }
  const settle = () => {
    const { left } = card.getBoundingClientRect()
    const [x, y] = [card.style.left, card.style.top].map((part) => Number.parseFloat(part) / 100)
    stand(Math.round(x!), y!)
    card.animate([{ translate: `${left - card.getBoundingClientRect().left}px` }, { translate: '0' }], {
      duration: 200,
      easing: 'cubic-bezier(0.215, 0.61, 0.355, 1)',
    })
  }
  return watchDrag(card, {
    takes() {
      // One that is still on its way is caught where it is.
      const { left, top } = card.getBoundingClientRect()
      const room = card.offsetParent!.getBoundingClientRect()
      from = { x: left - room.left, y: top - room.top }
      for (const animation of card.getAnimations()) animation.cancel()
      place(from.x, from.y)
      return true
    },
    onMove: ({ x, y }) => place(from.x + x, from.y + y),
    onEnd: settle,
  })
}
