import { Owned } from './Owned'
import { Refusal } from './Refusal'

interface Sticker {
  stickerId: string
  packId: string
  name: string
  thumbnailUrl: string | null
  originalUrl: string | null
  width: number
  height: number
}

const MOST = 100

/** The stickers that people keep, each once. */
export class Stickers extends Owned<Sticker> {
  override add(userId: string, sticker: Sticker) {
    const kept = this.of(userId)
    const same = kept.find(({ stickerId }) => stickerId === sticker.stickerId)
    if (same) return same
    if (kept.length >= MOST) throw new Refusal(`收藏已满，最多${MOST}个`)
    return super.add(userId, sticker)
  }

  /** Adds one of the stickers that this server draws. */
  addDrawn(userId: string, name: string) {
    const url = `/media/sticker/${name}.svg`
    const size = { width: 400, height: 400 }
    this.add(userId, {
      stickerId: name,
      packId: 'custom',
      name,
      thumbnailUrl: url,
      originalUrl: url,
      ...size,
    })
  }

  drop(userId: string, stickerId: string) {
    const kept = this.of(userId).find((sticker) => sticker.stickerId === stickerId)
    if (!kept) throw new Refusal('记录不存在')
    this.remove(userId, kept.id)
  }
}
