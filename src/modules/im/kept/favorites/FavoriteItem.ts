import type { Message } from '@/platform/im_engine/records'

export type FavoriteContentType = 'text' | 'image' | 'video' | 'file' | 'voice'

/** A message that was kept, as lists and its own page show it: a favourite, or a featured message of a group. */
export interface FavoriteItem {
  id: string
  contentType: FavoriteContentType
  senderName: string
  /** Shown if the sender has no avatar. */
  senderInitial: string
  senderFaceUrl: string
  /** The text of the message, or the name of the file. */
  content: string
  timeLabel: string
  /** The size of a file. */
  sizeLabel: string
  /** The length of a video. */
  durationLabel: string
  /** The length of a voice, in seconds. */
  voiceDuration: number
  /** The address of the picture, video, voice or file. */
  mediaUrl: string
  thumbnailUrl: string
  message: Message | null
}
