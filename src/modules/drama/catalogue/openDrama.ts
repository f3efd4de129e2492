import type { VideoInfo } from '@/api/records/drama/VideoInfo'
import { nav } from '@/platform/navigation'

/** From its first episode, unless the person has been at another one. */
export const openDrama = (drama: VideoInfo) => nav.to('/drama/detail', { videoInfo: { ...drama, sort: 1 } })
