import { type CSSProperties, type ReactNode, type Ref, useEffect, useRef } from 'react'
import { holdOffHastyTap } from '@/platform/navigation'
import { keepHeightWhileTyping } from '@/platform/screen/keepHeightWhileTyping'
import { AppBar } from '../bar/AppBar'
import { type RefreshProps, RefreshView } from '../refresh/RefreshView'
import styles from './PageFrame.module.css'

interface Props extends RefreshProps {
  children: ReactNode
  /** The title of the default bar. An empty title leaves only the back button. */
  title?: string
  /** Replaces the default bar. Without `appBar` and `title` the page has no bar. */
  appBar?: ReactNode
  /** The background of the whole page, with its bar. */
  background?: CSSProperties['background']
  /** The padding around the content, in units of the design: top, right, bottom, left. */
  padding?: number | [top: number, right: number, bottom: number, left: number]
  /** Lies over the content's top edge and doesn't push it down. */
  top?: ReactNode
  /** Stays at the bottom on white while the content scrolls. */
  footer?: ReactNode
  floatingButton?: ReactNode
  /** False lets the content reach up under the system's bar. */
  safeAreaTop?: boolean
  /** False keeps the page's height while somebody types. */
  resizeForKeyboard?: boolean
  scrollerRef?: Ref<HTMLDivElement>
}

const DEFAULT_PADDING = [0, 15, 0, 10]

/** The frame of the application's pages. The content scrolls; one with `height: 100%` fills the room instead. */
export function PageFrame(props: Props) {
  const { children, title, background, padding = DEFAULT_PADDING, top, footer, floatingButton } = props
  const { safeAreaTop = true, resizeForKeyboard = true } = props
  const appBar = props.appBar ?? (title !== undefined && <AppBar title={title} />)
  const frame = useRef<HTMLDivElement>(null)
  useEffect(
    () => (resizeForKeyboard ? undefined : keepHeightWhileTyping(frame.current!)),
    [resizeForKeyboard],
  )
  const hasFooter = Boolean(footer)
  useEffect(() => (hasFooter ? holdOffHastyTap() : undefined), [hasFooter])
  const [paddingTop, paddingRight, paddingBottom, paddingLeft] =
    typeof padding === 'number' ? [padding, padding, padding, padding] : padding
  return (
    <div
      ref={frame}
      className={styles.page}
      style={background === undefined ? undefined : { backgroundImage: 'none', background }}
      onMouseDown={keepKeyboardOpen}
      data-under-bar={safeAreaTop ? undefined : ''}
    >
      {appBar}
      <div className={styles.body}>
        {safeAreaTop && !appBar && <div className={styles.systemBar} />}
        <RefreshView
          onRefresh={props.onRefresh}
          paging={props.paging}
          endless={props.endless}
          look={props.look}
          scrollerRef={props.scrollerRef}
          className={styles.content}
          style={{
            '--top': paddingTop,
            '--right': paddingRight,
            '--bottom': paddingBottom,
            '--left': paddingLeft,
          }}
        >
          {children}
        </RefreshView>
        {top && <div className={styles.top}>{top}</div>}
        {floatingButton && <div className={styles.floating}>{floatingButton}</div>}
      </div>
      {footer && <footer className={styles.footer}>{footer}</footer>}
    </div>
  )
}

/** A tap on a button leaves the text field its focus, and so the keyboard open; a tap beside all controls closes it. */
function keepKeyboardOpen(event: React.MouseEvent) {
  const control = (event.target as HTMLElement).closest(
    'button, [role="button"], a, input, textarea, select, label',
  )
  if (control?.matches('button, [role="button"]')) event.preventDefault()
}
