import { News } from '@/platform/state/News'

/** Told after a deletion that failed. Perhaps only its answer was lost, so lists of favourites load again. */
export const favoriteDoubts = new News<[]>()
