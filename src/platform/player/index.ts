export { type PlayerPhase, SoundPlayer } from './SoundPlayer'
export { VideoPlayer } from './VideoPlayer'
export { VideoSurface } from './VideoSurface'
