import { featuredFileSize } from '@/modules/im/messages/media/fileSizes'
import { ContentType } from '@/platform/im_engine/codes'
import { firstCharacter } from '@/platform/text/firstCharacter'
import { formatTime } from '@/platform/time/formatTime'
import { lengthText } from '@/platform/time/lengthText'
import type { FavoriteItem } from '../favorites/FavoriteItem'
import { kindOf } from '../favorites/favoriteItemOf'
import type { FeaturedItem } from './FeaturedItem'

/** A featured message in the form in which favourites are shown. */
export function favoriteOfFeatured(record: FeaturedItem): FavoriteItem {
  const { id, bookmarkType, content, fileUrl, thumbnailUrl, size, duration, message } = record
  const contentType = kindOf(bookmarkType)
  const name = record.nickName || message?.senderNickname || ''
  return {
    id,
    contentType,
    senderName: name || '未知用户',
    senderInitial: firstCharacter(name) || '?',
    senderFaceUrl: record.faceUrl || message?.senderFaceUrl || '',
    content: content || (bookmarkType === ContentType.file ? '未命名文件' : '[消息]'),
    timeLabel: message?.sendTime ? formatTime(message.sendTime, 'yyyy-MM-dd HH:mm') : '',
    sizeLabel: featuredFileSize(size ?? 0),
    durationLabel: duration ? lengthText(duration, 'mm:ss') : '',
    voiceDuration: duration ?? 0,
    mediaUrl: fileUrl,
    thumbnailUrl: thumbnailUrl || (contentType === 'image' ? fileUrl : ''),
    message,
  }
}
