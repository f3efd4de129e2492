/**
 * Keeps in `--scrolled` of the page how far it has been scrolled: 0 at its top, 1 after so many pixels. Style sheets
 * fade bars in by it, past React.
 */
export function trackScrolled(scroller: HTMLElement, distance: number): () => void {
  const page = scroller.closest<HTMLElement>('[data-route]')!
  const track = () =>
    page.style.setProperty('--scrolled', String(Math.min(1, Math.max(0, scroller.scrollTop / distance))))
  track()
  scroller.addEventListener('scroll', track, { passive: true })
  return () => scroller.removeEventListener('scroll', track)
}
