import { favoriteFileSize } from '@/modules/im/messages/media/fileSizes'
import { ContentType } from '@/platform/im_engine/codes'
import { firstCharacter } from '@/platform/text/firstCharacter'
import { lengthText } from '@/platform/time/lengthText'
import type { FavoriteContentType, FavoriteItem } from './FavoriteItem'
import type { KeptFavorite } from './KeptFavorite'

const KINDS: Record<number, FavoriteContentType> = {
  [ContentType.picture]: 'image',
  [ContentType.voice]: 'voice',
  [ContentType.video]: 'video',
  [ContentType.file]: 'file',
}

/** The kind of a favourite. All types without a kind of their own are shown as texts. */
export const kindOf = (contentType: number | null): FavoriteContentType => KINDS[contentType ?? 0] ?? 'text'

const PLACEHOLDERS: Record<FavoriteContentType, string> = {
  text: '',
  image: '[图片]',
  video: '[视频]',
  file: '[文件]',
  voice: '[语音]',
}

export function favoriteItemOf(model: KeptFavorite): FavoriteItem {
  const { id, nickName, duration, size, createTime, fileUrl, thumbnailUrl, message } = model
  const contentType = kindOf(model.bookmarkType)
  const senderName = nickName || '未知'
  return {
    id,
    contentType,
    senderName,
    senderInitial: firstCharacter(senderName),
    senderFaceUrl: model.faceUrl,
    content: model.content || PLACEHOLDERS[contentType],
    timeLabel: createTime.slice(0, 16),
    sizeLabel: favoriteFileSize(size ?? 0),
    durationLabel: duration === null ? '' : lengthText(duration, 'm:ss'),
    voiceDuration: duration ?? 0,
    mediaUrl: fileUrl,
    thumbnailUrl,
    message,
  }
}
