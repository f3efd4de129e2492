import { swallowTap } from './swallowTap'

const PRESS_MS = 500
/** A finger never stands quite still. */
const SLACK_PX = 10

/** The fields that the browser's events and React's events share. */
type Press = Pick<PointerEvent, 'isPrimary' | 'button' | 'clientX' | 'clientY' | 'timeStamp'>

/**
 * For `onPointerDown`: runs `action` with the place of the press once a finger or the mouse has rested there, and at
 * once for a mouse's right button. A scroll or a second finger ends it; no tap follows it. It costs nothing before
 * somebody touches.
 */
export const longPress =
  (action: (place: { x: number; y: number }) => void) =>
  ({ isPrimary, button, clientX: x, clientY: y, timeStamp }: Press) => {
    const isRightClick = button === 2
    if (!isPrimary || (button && !isRightClick)) return
    const press = new AbortController()
    const timer = isRightClick ? undefined : setTimeout(run, PRESS_MS)
    const options = { capture: true, signal: press.signal }
    const end = () => {
      clearTimeout(timer)
      press.abort()
    }
    function run() {
      end()
      swallowTap()
      action({ x, y })
    }
    // The browser cancels the press if the finger scrolls. A page that scrolls by itself, as when a message arrives,
    // doesn't end the press.
    for (const type of ['pointercancel', 'pointerdown']) addEventListener(type, end, options)
    // On a busy phone the event of the finger may be handled before the timer, even if the finger has rested long
    // enough.
    if (!isRightClick)
      addEventListener('pointerup', (up) => (up.timeStamp - timeStamp < PRESS_MS ? end() : run()), options)
    addEventListener(
      'pointermove',
      (move) => Math.hypot(move.clientX - x, move.clientY - y) > SLACK_PX && end(),
      options,
    )
    // The phone's own long press may come first, and some systems tell of a right click only as the button is let go.
    addEventListener(
      'contextmenu',
      (event) => {
        event.preventDefault()
        run()
      },
      options,
    )
  }
