import { route, soon } from '@/platform/navigation'

/** Every page of the application, by the name that code, links and banners use. */
export const routes = {
  '/splash': route(() => import('../modules/splash/SplashPage'), { transition: 'none' }),
  '/': route(() => import('../modules/index/IndexPage'), { transition: 'none' }),
  '/login': soon<void, boolean>(),
}

declare module '@/platform/navigation/routes' {
  interface Register {
    routes: typeof routes
  }
}
