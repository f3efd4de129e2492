/*
 * Turns a chat message into a flat record for keeping, with the full message beside the few fields
 * copied out of it.
 */
import type { Message } from '@/platform/im_engine/records'

/** A chat message that somebody keeps, in the API's own form. */
export interface KeptMessage {
  bookmarkType: number
  /**
   * The sender of the message, not the person who keeps it.
   */
  belongUserId: string
  /** The whole message as JSON. */
  message: string
  content?: string
  fileUrl?: string
  thumbnailUrl?: string
  size?: number
  duration?: number
}

export function keptMessage(message: Message): KeptMessage {
  // A message usually carries one element, so each chain takes the first that exists. A quote
  // fills none of them and survives only in the JSON.
  const { textElem, atTextElem, fileElem, pictureElem, soundElem, videoElem } = message
  return {
    bookmarkType: message.contentType,
    belongUserId: message.sendID,
    message: JSON.stringify(message),
    content: textElem?.content ?? atTextElem?.text ?? fileElem?.fileName,
    fileUrl:
      pictureElem?.bigPicture.url ?? soundElem?.sourceUrl ?? videoElem?.videoUrl ?? fileElem?.sourceUrl,
    thumbnailUrl: pictureElem?.snapshotPicture.url ?? videoElem?.snapshotUrl,
    size: fileElem?.fileSize,
    duration: soundElem?.duration ?? videoElem?.duration,
  }
}
