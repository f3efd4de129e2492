/** For a view as high as the one around it: the phone's keyboard then covers its lower part. Gives the undo. */
export function keepHeightWhileTyping(frame: HTMLElement): () => void {
  const observer = new ResizeObserver(() => {
    if (!document.activeElement?.matches('input, textarea')) {
      frame.style.minHeight = `${frame.parentElement!.clientHeight}px`
    }
  })
  observer.observe(frame.parentElement!)
  return () => observer.disconnect()
}
