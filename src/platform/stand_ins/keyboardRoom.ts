import { LEAST_HEIGHT_PX, seenHeight } from '../screen/softKeyboard'

const { body, documentElement: page } = document

/**
 * iPhones lay the keyboard over the page and push the page up. It stays in place instead, as high as the room above.
 */
function makeRoom() {
  const height = seenHeight()
  const isCovered = page.clientHeight - height >= LEAST_HEIGHT_PX
  body.style.height = isCovered ? `${height}px` : ''
  page.style.setProperty('--vh', isCovered ? `${height / 100}px` : '')
  page.style.setProperty('--safe-bottom', isCovered ? '0px' : '')
  if (isCovered) scrollTo(0, 0)
}

for (const type of ['resize', 'scroll']) visualViewport!.addEventListener(type, makeRoom)
