import { useEffect, useEffectEvent } from 'react'
import { nav } from './Navigator'

/**
 * While `isHeld`, the back key runs `onBack` in place of closing the page, dialog or sheet in which the view stands.
 */
export function useHeldBack(onBack: () => void, isHeld = true) {
  const act = useEffectEvent(onBack)
  useEffect(() => {
    if (!isHeld) return
    const release = nav.holdBack(() => {
      // Released at once, so that the next press of the back key closes the page, however soon it comes.
      release()
      act()
    }, nav.top)
    return release
  }, [isHeld])
}
