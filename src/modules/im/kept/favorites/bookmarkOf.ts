import type { Bookmark } from '@/api/catalogue/account'
import { resourceUrls } from '@/core/messaging/resourceUrls'
import { ContentType, FIRST_NOTICE } from '@/platform/im_engine/codes'
import { withPaths } from '@/platform/im_engine/media/pathsOfMessage'
import { type Message, plainMessageSchema } from '@/platform/im_engine/records'

type Fields = Pick<Bookmark, 'content' | 'fileUrl' | 'thumbnailUrl' | 'size' | 'duration'>

const url = resourceUrls.buildAbsoluteUrl

/** The fields of a favourite that the server lists and searches, by content type. It also gets the whole message. */
const FIELDS: Record<number, (message: Message) => Fields> = {
  [ContentType.text]: ({ textElem }) => ({ content: textElem?.content }),
  [ContentType.picture]: ({ pictureElem }) => ({
    fileUrl: url(pictureElem?.bigPicture.url),
    thumbnailUrl: url(pictureElem?.snapshotPicture.url),
  }),
  [ContentType.voice]: ({ soundElem }) => ({
    fileUrl: url(soundElem?.sourceUrl),
    duration: soundElem?.duration,
  }),
  [ContentType.video]: ({ videoElem }) => ({
    fileUrl: url(videoElem?.videoUrl),
    thumbnailUrl: url(videoElem?.snapshotUrl),
    duration: videoElem?.duration,
  }),
  [ContentType.file]: ({ fileElem }) => ({
    content: fileElem?.fileName,
    fileUrl: url(fileElem?.sourceUrl),
    size: fileElem?.fileSize,
  }),
  [ContentType.atText]: ({ atTextElem }) => ({ content: atTextElem?.text }),
  [ContentType.card]: ({ cardElem }) => ({ content: cardElem?.nickname, fileUrl: cardElem?.faceURL }),
  [ContentType.location]: ({ locationElem }) => ({ content: locationElem?.description }),
  [ContentType.quote]: ({ quoteElem }) => ({ content: quoteElem?.text }),
}

/** A message as the server keeps it, without empty fields and without the paths of files on this phone. */
export function bookmarkOf(message: Message): Bookmark {
  const { contentType, sendID } = message
  const fields: Fields =
    contentType >= FIRST_NOTICE
      ? { content: notificationName(message) }
      : (FIELDS[contentType]?.(message) ?? {})
  return {
    bookmarkType: contentType,
    ...Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined && value !== '')),
    belongUserId: sendID,
    message: JSON.stringify(withPaths(plainMessageSchema.parse(message), {})),
  }
}

function notificationName({ notificationElem }: Message): string | undefined {
  try {
    const name: unknown = JSON.parse(notificationElem?.detail ?? '')?.notificationName
    return name === undefined || name === null ? undefined : String(name)
  } catch {
    return undefined
  }
}
