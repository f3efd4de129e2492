export { compressPicture } from './compressPicture'
export { compressVideo, type Quality } from './compressVideo'
export { pictureSize } from './pictureSize'
export { type VideoInfo, videoInfo, videoThumbnail } from './videoInfo'
