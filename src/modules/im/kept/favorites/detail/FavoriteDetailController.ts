import { resourceUrls } from '@/core/messaging/resourceUrls'
import { toast } from '@/design/overlay/feedback'
import { openChatViewer } from '@/modules/im/messages/media/openChatViewer'
import { previewFile } from '@/modules/im/messages/media/previewFile'
import { ContentType } from '@/platform/im_engine/codes'
import { messageSchema } from '@/platform/im_engine/records'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import type { FavoriteItem } from '../FavoriteItem'
import { showFavoriteActionsSheet } from '../showFavoriteActionsSheet'

/** The page of a single kept message. */
export class FavoriteDetailController {
  private readonly page = find(OpenPage)

  constructor(
    readonly item: FavoriteItem,
    private readonly isFeatured: boolean,
  ) {}

  async openActions() {
    const { item, isFeatured } = this
    if (!(await showFavoriteActionsSheet(item, { isFeatured }))) return
    toast('删除成功')
    this.page.close({ deletedId: item.id })
  }

  openMedia() {
    const { id, contentType, mediaUrl: url, thumbnailUrl } = this.item
    if (!url) return
    const thumbnail = resourceUrls.adjustThumbnailAbsoluteString(thumbnailUrl || url)
    return openChatViewer({
      sources: [{ url, thumbnail, isVideo: contentType === 'video', heroTag: id }],
    })
  }

  openFile() {
    const { id, message, mediaUrl: sourceUrl, content: fileName } = this.item
    if (message?.fileElem) return previewFile(message)
    if (!sourceUrl) return toast('文件链接不存在')
    const fileElem = { sourceUrl, fileName }
    return previewFile(messageSchema.parse({ contentType: ContentType.file, clientMsgID: id, fileElem }))
  }
}
