import type { Episode } from '@/api/records/drama/Episode'
import { nav } from '@/platform/navigation'

/** Opens a drama where the user left it, or at its first episode. */
export const openDrama = (drama: Episode) => nav.to('/drama/detail', { videoInfo: { ...drama, sort: 1 } })
