export { BrowserHistory } from './BrowserHistory'
export { eachView } from './eachView'
export { float, floatPage } from './floats'
export { nav } from './Navigator'
export { NavigatorView } from './NavigatorView'
export { OpenPage, type OverlayView } from './OpenPage'
export { PageOutlet, type Pending } from './PageContent'
export {
  type ArgsOf,
  definePage,
  type PageDefinition,
  type PageLoader,
  type Register,
  type RouteArgs,
  type RouteName,
  type RouteOptions,
  remembered,
  route,
} from './routes'
export { holdOffHastyTap, holdOffSecondTap } from './TapShield'
export { useHeldBack } from './useHeldBack'
