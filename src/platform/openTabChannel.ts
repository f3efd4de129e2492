/**
 * Talks to the browser's other tabs. Firefox refuses this where it refuses all site data: then one talks to nobody, and the
 * page works all the same.
 */
export function openTabChannel(name: string): BroadcastChannel | MessagePort {
  try {
    return new BroadcastChannel(name)
  } catch {
    return new MessageChannel().port1
  }
}
