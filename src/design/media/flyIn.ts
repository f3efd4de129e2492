import { flight } from './flight'
import styles from './flyIn.module.css'
import { isOnScreen } from './isOnScreen'

const FLIGHT: KeyframeAnimationOptions = { duration: 300, easing: 'cubic-bezier(0.2, 0.8, 0.2, 1)' }

/**
 * Call it as soon as `picture` stands in a page that is just opening. If the page below shows the same one, as the
 * picture inside `data-hero`, it grows from its place there to its new one, above both pages.
 */
export function flyIn(picture: HTMLElement, hero: string) {
  const page = picture.closest('[data-phase="entering"]')
  const former = [
    ...(page?.previousElementSibling?.querySelectorAll(`[data-hero="${CSS.escape(hero)}"] img`) ?? []),
  ]
  const from = former.find(isOnScreen) as HTMLImageElement | undefined
  if (!page || !from?.naturalWidth || matchMedia('(prefers-reduced-motion: reduce)').matches) return

  const to = placeOf(picture, page, from.naturalHeight / from.naturalWidth)
  const frame = document.createElement('div')
  frame.className = styles.frame!
  for (const [side, length] of Object.entries(to)) frame.style.setProperty(side, `${length}px`)
  const flying = from.cloneNode() as HTMLImageElement
  flying.className = styles.picture!
  frame.append(flying)
  document.body.append(frame)

  const way = flight(from.getBoundingClientRect(), to)
  for (const one of [from, picture]) one.style.opacity = '0'
  flying.animate(way.picture, FLIGHT)
  frame.animate(way.frame, FLIGHT).onfinish = () => {
    for (const one of [from, picture]) one.style.removeProperty('opacity')
    frame.remove()
  }
}

/** Where it will be once its page has come in: an upright one fills its view, a wide one stands in the middle. */
function placeOf(picture: HTMLElement, page: Element, ratio: number) {
  const box = picture.getBoundingClientRect()
  const height = ratio > 1 ? box.height : box.width * ratio
  return {
    left: box.left - page.getBoundingClientRect().left + page.parentElement!.getBoundingClientRect().left,
    top: box.top + (box.height - height) / 2,
    width: box.width,
    height,
  }
}
