import type { VideoInfo } from '@/api/records/drama/VideoInfo'
import { nav } from '@/platform/navigation'

/** The ways to tell others of a drama. */
export const shareDrama = async (_drama: VideoInfo) => nav.options.onSoon?.()
