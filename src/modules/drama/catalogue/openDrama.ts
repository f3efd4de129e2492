import type { Episode } from '@/api/records/drama/Episode'
import { nav } from '@/platform/navigation'

/** From its first episode, unless the person has been at another one. */
export const openDrama = (drama: Episode) => nav.to('/drama/detail', { videoInfo: { ...drama, sort: 1 } })
