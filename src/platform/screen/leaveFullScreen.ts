/** An iPhone's own player, which shows nothing but the film. */
interface IphoneVideo extends HTMLVideoElement {
  webkitDisplayingFullscreen?: boolean
  webkitExitFullscreen?(): void
}

/** A film that fills the whole screen hides whatever opens above it, and its own buttons don't answer then. */
export function leaveFullScreen() {
  if (!globalThis.document) return
  // Another call of this may have ended it already.
  if (document.fullscreenElement) document.exitFullscreen().catch(() => {})
  for (const film of document.querySelectorAll<IphoneVideo>('video'))
    if (film.webkitDisplayingFullscreen) film.webkitExitFullscreen?.()
}
