import { News } from '@/platform/state/News'

/**
 * Told after the server has saved that the user has watched, liked or collected something. Lists of such dramas then
 * load again.
 */
export const dramaChanges = new News<[]>()
