export { compressPicture } from './compressPicture'
export { compressVideo } from './compressVideo'
export { type VideoInfo, videoInfo, videoThumbnail } from './videoInfo'
