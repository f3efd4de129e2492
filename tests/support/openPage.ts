import { type ArgsOf, nav, type RouteName } from '@/platform/navigation'
import type { Type } from '@/platform/registry'
import { when } from './when'
import './application'

/** Opens a page as the application does, but without drawing it. Gives its controller. */
export async function openPage<T, N extends RouteName>(
  controller: Type<T>,
  name: N,
  ...args: ArgsOf<N>
): Promise<T> {
  const below = nav.top
  void nav.to(name, ...args)
  await when(() => nav.top !== below)
  return topPage(controller)
}

/** The controller of the page on top, which may have been opened by another page or a reload. */
export async function topPage<T>(controller: Type<T>): Promise<T> {
  const { content, scope } = nav.top!
  await content!.load()
  const found = scope.find(controller)
  scope.ready()
  return found
}

/** Restores the top page as a reload does, and gives its new controller. */
export async function reloadPage<T>(controller: Type<T>): Promise<T> {
  nav.restore([{ name: '/' }, structuredClone(nav.top!.saved!)])
  return topPage(controller)
}
