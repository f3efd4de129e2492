import { Playback } from '@/platform/webrtc/Playback'
import { Publication } from '@/platform/webrtc/Publication'

/** For a page without the application: what calls stand on. */
Object.assign(globalThis, { Playback, Publication })
