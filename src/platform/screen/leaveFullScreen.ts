/** A film that fills the whole screen hides whatever opens above it, and its own buttons don't answer then. */
export function leaveFullScreen() {
  if (globalThis.document?.fullscreenElement) void document.exitFullscreen()
}
