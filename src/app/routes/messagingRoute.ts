import { type RouteOptions, route } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { Messaging } from '../core/messaging/Messaging'

/** A route whose page works with the user's messages: opened by a reload, it waits until they are at hand. */
export const messagingRoute = <Args = void, Result = void>(
  load: () => Promise<object>,
  options?: RouteOptions<Args>,
) =>
  route<Args, Result>(async () => {
    const [page] = await Promise.all([load(), find(Messaging).ready()])
    return page
  }, options)
