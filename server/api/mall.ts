import { mallHomeRoutes } from './mallHome'
import { mallProductRoutes } from './mallProducts'

export const mallRoutes = [...mallHomeRoutes, ...mallProductRoutes]
