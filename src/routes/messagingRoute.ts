import { type RouteOptions, route } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { Messaging } from '../core/messaging/Messaging'

/** A route whose page needs the user's messages. If a reload opens it, it waits until they are loaded. */
export function messagingRoute<Args = void, Result = void>(
  load: () => Promise<object>,
  options?: RouteOptions<Args>,
) {
  const page = route<Args, Result>(load, { ...options, isPersonal: true })
  const waitAndLoad = async () => {
    const [module] = await Promise.all([page.load(), find(Messaging).ready()])
    return module
  }
  return { ...page, load: () => (find(Messaging).isAtHand ? page.load() : waitAndLoad()) }
}
