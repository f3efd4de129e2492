import { ContentType } from '../codes'
import type { Message } from '../records'
import type { PathField } from './pathsOfMessage'

/** No DOM here: the server imports this file. */

interface Address {
  get(message: Message): string | undefined
  set(message: Message, url: string): void
}

/** Where a message holds the address of each uploaded file. */
export const addresses: Record<PathField, Address> = {
  sourcePath: {
    get: ({ pictureElem }) => pictureElem?.sourcePicture.url,
    set({ pictureElem }, url) {
      if (!pictureElem) return
      // The server makes smaller pictures from the same address.
      pictureElem.sourcePicture.url = pictureElem.bigPicture.url = pictureElem.snapshotPicture.url = url
    },
  },
  soundPath: {
    get: ({ soundElem }) => soundElem?.sourceUrl,
    set({ soundElem }, url) {
      if (soundElem) soundElem.sourceUrl = url
    },
  },
  videoPath: {
    get: ({ videoElem }) => videoElem?.videoUrl,
    set({ videoElem }, url) {
      if (videoElem) videoElem.videoUrl = url
    },
  },
  snapshotPath: {
    get: ({ videoElem }) => videoElem?.snapshotUrl,
    set({ videoElem }, url) {
      if (videoElem) videoElem.snapshotUrl = url
    },
  },
  filePath: {
    get: ({ fileElem }) => fileElem?.sourceUrl,
    set({ fileElem }, url) {
      if (fileElem) fileElem.sourceUrl = url
    },
  },
}

/** The file without whose address a message is worthless, by content type. */
const mainFiles: Record<number, PathField> = {
  [ContentType.picture]: 'sourcePath',
  [ContentType.voice]: 'soundPath',
  [ContentType.video]: 'videoPath',
  [ContentType.file]: 'filePath',
}

export const hasFiles = ({ contentType }: Message) => contentType in mainFiles

/** The file that has to be uploaded before anybody can make use of the message. */
export function missingFile(message: Message): PathField | undefined {
  const file = mainFiles[message.contentType]
  return file && !addresses[file].get(message) ? file : undefined
}
