/**
 * Opens a channel to the browser's other tabs. Firefox has none if it refuses all site data: then the channel leads to
 * nobody, and the page works all the same.
 */
export function openTabChannel(name: string): BroadcastChannel | MessagePort {
  try {
    return new BroadcastChannel(name)
  } catch {
    return new MessageChannel().port1
  }
}
