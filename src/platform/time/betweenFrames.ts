let queue = Promise.resolve()

/**
 * Waits until a frame has been drawn: what follows has the most time until the next one. Each caller gets a frame of
 * its own and one that shows what it did, so that work in several steps holds up nothing that moves on the screen.
 */
export function betweenFrames(): Promise<void> {
  const turn = queue.then(nextFrame)
  queue = turn.then(nextFrame)
  return turn
}

const nextFrame = () =>
  new Promise<void>((resolve) => {
    const wait = () => setTimeout(resolve)
    if ('requestAnimationFrame' in globalThis) requestAnimationFrame(wait)
    else wait()
  })
