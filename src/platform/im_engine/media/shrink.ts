import { compressPicture, compressVideo, pictureSize, type Quality } from '../../compress'
import { localFiles } from '../../files/localFiles'
import { Turns } from '../../state/Turns'
import type { Message } from '../records'
import type { PathField } from './pathsOfMessage'

interface Job {
  message: Message
  field: PathField
  file: File
  quality: Quality
}

/**
 * Pictures are made smaller one after the other, since each needs much memory. Videos have a queue of their own, so
 * that a long one doesn't delay the pictures.
 */
const turns = { pictures: new Turns(), videos: new Turns() }

/** Makes a message's picture or video smaller, and corrects what the message says of it. */
export async function shrink({ message, field, file, quality }: Job): Promise<File> {
  const { videoElem, pictureElem } = message
  if (field === 'videoPath' && videoElem) {
    const small = await turns.videos.take(() => compressVideo(file, { quality }))
    videoElem.videoSize = small.size
    return small
  }
  if (field === 'sourcePath' && pictureElem && quality !== 'highest') {
    const small = await turns.pictures.take(() => compressPicture(file))
    if (small === file) return file
    const path = localFiles.pathOf(small)
    const facts = { ...(await pictureSize(path)), size: small.size, type: small.type }
    localFiles.release(path)
    for (const picture of [pictureElem.sourcePicture, pictureElem.bigPicture, pictureElem.snapshotPicture])
      Object.assign(picture, facts)
    return small
  }
  return file
}
