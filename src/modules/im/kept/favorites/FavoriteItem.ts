import type { Message } from '@/platform/im_engine/records'

export type FavoriteContentType = 'text' | 'image' | 'video' | 'file' | 'voice'

/** Something kept of a chat, as lists and its own page show it: a favourite, or a featured message of a group. */
export interface FavoriteItem {
  id: string
  contentType: FavoriteContentType
  senderName: string
  /** Stands in for a missing picture. */
  senderInitial: string
  senderFaceUrl: string
  /** A text, or the name of a file. */
  content: string
  timeLabel: string
  /** Of files. */
  sizeLabel: string
  /** Of videos. */
  durationLabel: string
  /** Of voices, in s. */
  voiceDuration: number
  /** The picture, video, voice or file. */
  mediaUrl: string
  thumbnailUrl: string
  message: Message | null
}
