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
  const place = (x: number, y: number) => {
    const room = card.offsetParent!
    const within = (value: number, most: number) => Math.min(most, Math.max(0, value))
    card.style.left = `${within(x, room.clientWidth - card.offsetWidth)}px`
    card.style.top = `${within(y, room.clientHeight - card.offsetHeight)}px`
  }
  const settle = () => {
    const { offsetLeft, offsetTop, offsetWidth, offsetHeight } = card
    const isRight = offsetLeft + offsetWidth / 2 > card.offsetParent!.clientWidth / 2
    // It stays in the room also when the screen is turned or a keyboard takes a part of it.
    card.style.left = isRight ? `calc(100% - ${offsetWidth}px)` : '0'
    card.style.top = `clamp(0px, ${offsetTop}px, 100% - ${offsetHeight}px)`
    card.animate([{ translate: `${offsetLeft - card.offsetLeft}px` }, { translate: '0' }], {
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
      return true
    },
    onMove: ({ x, y }) => place(from.x + x, from.y + y),
    onEnd: settle,
  })
}
