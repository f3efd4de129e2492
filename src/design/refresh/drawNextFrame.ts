import { flushSync } from 'react-dom'

const changes: (() => void)[] = []
let isDrawing = false

/**
 * Draws a change as soon as what stands in the document now has been painted. Each change gets a frame of its own: a
 * slow phone has no time for two. Tasks of any other kind would wait for long while something moves on the screen.
 */
export function drawNextFrame(change: () => void) {
  const join = () => {
    if (changes.push(change) === 1) requestAnimationFrame(draw)
  }
  // What is drawn within a frame is painted by its end, everything else by that of the next one.
  if (isDrawing) join()
  else requestAnimationFrame(join)
}

function draw() {
  isDrawing = true
  try {
    flushSync(changes[0]!)
  } finally {
    isDrawing = false
    changes.shift()
    if (changes.length) requestAnimationFrame(draw)
  }
}
