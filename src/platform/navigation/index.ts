export { BrowserHistory } from './BrowserHistory'
export { eachView } from './eachView'
export { float, floatPage } from './floats'
export { nav } from './Navigator'
export { NavigatorView } from './NavigatorView'
export { OpenPage } from './OpenPage'
export { PageOutlet } from './PageContent'
export {
  type ArgsOf,
  definePage,
  type PageLoader,
  type RouteArgs,
  type RouteName,
  type RouteOptions,
  remembered,
  route,
} from './routes'
export { holdOffHastyTap, holdOffSecondTap } from './TapShield'
export { useHeldBack } from './useHeldBack'
