import {
  type ReactNode,
  type SyntheticEvent,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { createPortal } from 'react-dom'
import { longPress } from '@/platform/gestures/longPress'
import { holdOffSecondTap, useHeldBack } from '@/platform/navigation'
import { px } from '@/platform/screen/px'
import styles from './PopupMenu.module.css'
import { placeMenu } from './placeMenu'

const ARROW = 10
/** The tap that closes a menu doesn't open it again, nor does the second one of a double tap close it. */
const DEAF_MS = 300

interface Look {
  /** Points at the anchor; without a colour there is no arrow. */
  arrowColor?: string
  /** Lies over the page while the menu is open. */
  barrierColor?: string
  /** Lengths in units of the design: the least way to the screen's edges, and the gap to the anchor. */
  horizontalMargin?: number
  verticalMargin?: number
  /** Where the menu prefers to stand; else on the side with more room. */
  position?: 'top' | 'bottom'
}

interface Props extends Look {
  children: ReactNode
  /** Draws the menu when it opens; null opens none. */
  menu: (hide: () => void) => ReactNode
  pressType: 'singleClick' | 'longPress'
  className?: string
}

/**
 * A view with a menu of its own. Touches beside the open menu close it and reach what they touch. A closed menu costs
 * nothing but the view's box.
 */
export function PopupMenu({ children, menu, pressType, className, ...look }: Props) {
  const anchor = useRef<HTMLDivElement>(null)
  const closedAt = useRef(0)
  const [open, setOpen] = useState<{ content: ReactNode; pressY: number } | null>(null)
  const hide = () => {
    closedAt.current = performance.now()
    setOpen(null)
  }
  const show = (pressY: number) => {
    if (performance.now() - closedAt.current < DEAF_MS) return
    const content = menu(hide)
    if (content) setOpen({ content, pressY })
  }
  return (
    <>
      <div
        ref={anchor}
        className={className}
        onClick={pressType === 'singleClick' ? (event) => show(event.clientY) : undefined}
        onPointerDown={pressType === 'longPress' ? longPress(({ y }) => show(y)) : undefined}
      >
        {children}
      </div>
      {open && <Menu anchor={anchor.current!} hide={hide} {...open} {...look} />}
    </>
  )
}

interface MenuProps extends Look {
  anchor: HTMLElement
  content: ReactNode
  pressY: number
  hide: () => void
}

function Menu({ anchor, content, pressY, hide, ...look }: MenuProps) {
  const { arrowColor, barrierColor, horizontalMargin = 0, verticalMargin = 0, position } = look
  const menu = useRef<HTMLDivElement>(null)
  const arrow = useRef<HTMLDivElement>(null)
  const edge = px(horizontalMargin)
  const screen = anchor.closest('[data-route]') ?? document.getElementById('app')!

  useLayoutEffect(() => {
    const room = screen.getBoundingClientRect()
    const { left, top, width, height } = anchor.getBoundingClientRect()
    const place = placeMenu({
      box: { width: room.width - 2 * edge, height: room.height },
      anchor: { left: left - room.left - edge, top: top - room.top, width, height },
      menu: { width: menu.current!.offsetWidth, height: menu.current!.offsetHeight },
      arrow: arrowColor ? px(ARROW) : 0,
      margin: px(verticalMargin),
      side: position,
      pressY: pressY - room.top,
    })
    Object.assign(menu.current!.style, { left: `${place.left + edge}px`, top: `${place.top}px` })
    if (!arrow.current) return
    Object.assign(arrow.current.style, { left: `${place.arrowLeft + edge}px`, top: `${place.arrowTop}px` })
    arrow.current.dataset.above = String(place.isAbove)
  })

  useHeldBack(hide)
  const close = useEffectEvent(hide)
  useEffect(() => {
    const openedAt = performance.now()
    const onDown = ({ target }: PointerEvent) => {
      if (performance.now() - openedAt > DEAF_MS && !menu.current!.contains(target as Node)) close()
    }
    holdOffSecondTap()
    addEventListener('pointerdown', onDown, { capture: true })
    return () => {
      removeEventListener('pointerdown', onDown, { capture: true })
      holdOffSecondTap()
    }
  }, [])

  // To React the menu lies inside the views around its anchor: their taps are not meant.
  const keep = (event: SyntheticEvent) => event.stopPropagation()
  return createPortal(
    <div className={styles.layer} style={{ background: barrierColor }} onClick={keep} onPointerDown={keep}>
      {arrowColor && <div ref={arrow} className={styles.arrow} style={{ background: arrowColor }} />}
      <div
        ref={menu}
        className={styles.menu}
        role="menu"
        style={{ maxWidth: `calc(100% - ${2 * edge}px)` }}
        // Who is writing goes on: the field keeps the focus, and the keyboard stays.
        onMouseDown={(event) => event.preventDefault()}
      >
        {content}
      </div>
    </div>,
    screen,
  )
}
