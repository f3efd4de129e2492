import { News } from '@/platform/state/News'

/** The server has heard that the user has watched, liked or collected something: lists of that load anew. */
export const dramaChanges = new News<[]>()
