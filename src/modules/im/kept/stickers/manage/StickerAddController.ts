/*
 * Holds the state of the sticker page: whether stickers are being chosen, and the ids chosen so
 * far. The stickers themselves stay in OwnStickers, which replaces its list after a change, so the
 * count and the check for a full list follow it. Adding goes from the album through upload, one
 * picture at a time. Deleting asks first, then removes all chosen stickers at once.
 */
import { observable, observableRef } from 'mobx'
import type { StickerItem } from '@/api/records/StickerItem'
import { tryAgainText } from '@/core/failures/tryAgainText'
import { ActionsSheet } from '@/design/dialog/ActionsSheet'
import { chooseFromAlbum } from '@/design/media/picker/chooseFromAlbum'
import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { FULL } from '../keepSticker'
import { OwnStickers } from '../OwnStickers'
import { isStickerPicture, uploadSticker } from './uploadSticker'

const MAX_PICTURES = 9

/** The page on which the user adds and removes their stickers. */
export class StickerAddController {
  @observable accessor isManageMode = false
  /** In the order in which they were tapped. */
  @observableRef accessor selectedIds: readonly string[] = []
  readonly stickers = find(OwnStickers)
  private readonly page = find(OpenPage)

  /** undefined until it is known. */
  get stickerCount() {
    return this.stickers.list.value?.length
  }

  onTapManage() {
    this.isManageMode = !this.isManageMode
    // Runs on entering and on leaving, so an old choice can't be deleted in a later round.
    this.selectedIds = []
  }

  onTapSticker(sticker: StickerItem) {
    if (this.isManageMode) this.toggleSelect(sticker.stickerId)
    else this.page.close()
  }

  private toggleSelect(id: string) {
    // If the filter drops something, the id was chosen and the shorter list stays; otherwise the
    // id goes to the end. From [a, b], tapping a gives [b], and tapping it again gives [b, a]. The
    // array is replaced because only a new reference is observed.
    const others = this.selectedIds.filter((one) => one !== id)
    this.selectedIds = others.length < this.selectedIds.length ? others : [...others, id]
  }

  async onTapDelete() {
    const isSure = await ActionsSheet.show({
      title: '删除表情',
      hint: '删除的表情无法恢复，请谨慎操作',
      actions: [
        { label: '删除', value: true, color: 'var(--color-error)' },
        { label: '取消', value: false },
      ],
    })
    if (isSure) await this.deleteSelected()
  }

  private async deleteSelected() {
    const ids = this.selectedIds
    this.selectedIds = []
    const answers = await Promise.all(ids.map((id) => this.stickers.remove(id)))
    const count = answers.filter(Boolean).length
    // Read after all removals have ended. A list that isn't loaded gives undefined, which doesn't
    // count as empty.
    if (this.stickerCount === 0) this.isManageMode = false
    toast(count > 0 ? `已删除${count}个表情` : tryAgainText)
  }

  async onTapAddSticker() {
    await this.stickers.settled()
    if (this.stickers.isFull) return toast(FULL)
    const choice = await chooseFromAlbum({ limit: MAX_PICTURES, onlyPictures: true, check: mayBeSticker })
    if (!choice) return
    const news = await whileLoading(() => this.upload(choice.files), { text: '处理中...' })
    toast(news.join('\n'))
  }

  /** Uploads pictures as stickers. Answers the texts that the user has to be told. */
  private async upload(pictures: File[]): Promise<string[]> {
    const news: string[] = []
    let count = 0
    for (const picture of pictures) {
      // Checked before every picture, because the list grows during the loop: with 98 stickers
      // kept and five pictures chosen, two are added and the third ends it.
      if (this.stickers.isFull) {
        news.push('收藏已满100个，剩余表情未上传')
        break
      }
      if (await this.add(picture)) count++
    }
    news.push(count > 0 ? `成功上传${count}个表情` : '上传失败，请重试')
    return news
  }

  private async add(picture: File): Promise<boolean> {
    try {
      return await this.stickers.add(await uploadSticker(picture))
    } catch (error) {
      // A failed picture only counts as not added, so the loop in upload goes on with the next
      // one.
      console.warn('Uploading a sticker:', error)
      return false
    }
  }
}

function mayBeSticker(file: File): boolean {
  const isGood = isStickerPicture(file)
  if (!isGood) toast('仅支持 PNG/JPG/GIF/WebP 格式')
  return isGood
}
