import { reaction, runInAction, when } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { StickerItem } from '@/api/records/StickerItem'
import { Loaded, type LoadOptions } from '@/design/refresh/Loaded'
import { Box } from '@/platform/box_store/Box'
import { account } from '@/platform/registry'

const MAX_STICKERS = 100

const KEY = 'favorite_list'
const box = new Box<unknown>('sticker_cache')
const Stored = z.object({ owner: z.string(), stickers: z.array(StickerItem) })

/** The signed-in user's own stickers. The server keeps them, and each of the user's phones has a copy. */
export class OwnStickers {
  private readonly owner = account.person
  private readonly life = new AbortController()
  /** Newest first. */
  readonly list = new Loaded(fetchStickers, this.life.signal)
  private refreshing: Promise<void> | null = null

  onInit() {
    reaction(
      () => this.list.value,
      (stickers) => stickers && this.store(stickers),
      { signal: this.life.signal },
    )
    void this.refresh()
  }

  onClose() {
    this.life.abort()
  }

  get isFull() {
    return (this.list.value?.length ?? 0) >= MAX_STICKERS
  }

  /** Another phone may have changed them. Until the server has answered, this phone's copy shows. */
  refresh(): Promise<void> {
    this.refreshing ??= this.read().finally(() => {
      this.refreshing = null
    })
    return this.refreshing
  }

  /** Resolves once there are stickers to show, or none could be had. */
  async settled() {
    const { list } = this
    if (list.value === null && list.failure !== null) await list.reload()
    await when(() => list.value !== null || list.failure !== null)
  }

  /** Whether the picture at this address is among them. */
  has(url: string | null): boolean {
    const kept = this.list.value ?? []
    return !!url && kept.some(({ remoteData, originalUrl }) => remoteData === url || originalUrl === url)
  }

  /** Answers whether the server has stored the sticker. */
  async add(sticker: StickerItem): Promise<boolean> {
    await this.settled()
    if (this.isFull) return false
    const { stickerId, packId, name, thumbnailUrl, originalUrl, width, height } = sticker
    const wanted = { stickerId, packId, name, thumbnailUrl, originalUrl, width, height }
    const isDone = await Apis.imStickerFavAdd(wanted, { quiet: true }).then(
      () => true,
      (error) => {
        console.warn('Keeping a sticker:', error)
        return false
      },
    )
    const { value } = this.list
    // The server gives the sticker its own id. If only its answer was lost, the list has it all the same.
    const stickers = await fetchStickers({ quiet: true }).catch(() => isDone && value && [sticker, ...value])
    if (stickers) this.keep(stickers)
    return isDone || this.has(originalUrl)
  }

  /** Answers whether the sticker is removed from the server. */
  async remove(stickerId: string): Promise<boolean> {
    try {
      await Apis.imStickerFavRemove({ stickerId }, { quiet: true })
    } catch (error) {
      console.warn('Removing a sticker:', error)
      // Removing fails if another phone has already removed the sticker. That is no error.
      const kept = await fetchStickers({ quiet: true }).catch(() => null)
      if (!kept || kept.some((sticker) => sticker.stickerId === stickerId)) return false
    }
    this.keep((this.list.value ?? []).filter((sticker) => sticker.stickerId !== stickerId))
    return true
  }

  private async read() {
    const { data: stored } = z.safeParse(Stored, await box.read(KEY).catch(() => undefined))
    if (stored?.owner === this.owner) this.list.value ??= stored.stickers
    await this.list.renew()
  }

  private keep(stickers: StickerItem[]) {
    runInAction(() => {
      // A list that is on its way doesn't know of this change.
      this.list.clear()
      this.list.value = stickers
    })
  }

  private store(stickers: StickerItem[]) {
    box
      .put(KEY, { owner: this.owner, stickers } satisfies z.infer<typeof Stored>)
      .catch((error) => console.warn('Storing the stickers:', error))
  }
}

const fetchStickers = (options: Partial<LoadOptions>) =>
  Apis.imStickerFavList({ page: 1, size: MAX_STICKERS }, options)

account.lazyPut(OwnStickers)
