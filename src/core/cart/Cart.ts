import { compareStructural, observable, reaction, runInAction, toJS } from 'mobx'
import type { KeptLine } from '@/api/records/shop/KeptCart'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { openTabChannel } from '@/platform/openTabChannel'
import { preferences } from '@/platform/preferences/preferences'
import { account } from '@/platform/registry'
import { Newest } from '@/platform/state/Newest'
import { deviceCarts } from './deviceCarts'

/** What a line of the cart is about: one SKU may be sold in several venues, each with its own prices. */
type CartKey = Pick<KeptLine, 'exhibitionId' | 'productSkuId'>

interface PaidOrder {
  orderNo: string
  itemList: (CartKey & { quantity: number })[]
}

/** The paid orders whose pieces have left the cart, newest first. */
const TAKEN_OUT = 'orders_out_of_cart'
const REMEMBERED_ORDERS = 100

/**
 * What the signed-in person wants to buy, without prices. It lies on the device, where other tabs of the browser
 * change it too.
 */
export class Cart {
  /** Change the lines through `change` and the methods that build on it: only then are they kept on the device. */
  @observable accessor lines: KeptLine[] = []
  /** A new number whenever the lines have changed; 0 until they have been read from the device. */
  @observable accessor revision = 0

  private readonly userId = account.person
  private readonly life = new AbortController()
  private readonly otherTabs = openTabChannel('cart')
  private readonly newest = new Newest()
  private reading: Promise<void> | null = null
  /**
   * Whether the device has told what it keeps. Until then nothing is written over that: what the user puts in joins it
   * once it can be read.
   */
  private isKnown = false

  onInit() {
    const { signal } = this.life
    reaction(
      () => lifecycle.isInFront,
      (isInFront) => isInFront && this.read(),
      { signal },
    )
    this.otherTabs.onmessage = () => this.read()
    this.read()
  }

  onClose() {
    this.life.abort()
    this.newest.drop()
    this.otherTabs.close()
  }

  /** How many pieces the cart holds, over all lines. */
  get count(): number {
    return this.lines.reduce((sum, { quantity }) => sum + quantity, 0)
  }

  lineOf({ exhibitionId, productSkuId }: CartKey): KeptLine | undefined {
    return this.lines.find((line) => line.exhibitionId === exhibitionId && line.productSkuId === productSkuId)
  }

  async change(edit: () => void) {
    if (!this.isKnown && !this.reading) this.read()
    if (this.reading) await this.reading
    if (!this.userId || this.life.signal.aborted) return
    this.newest.drop()
    runInAction(() => {
      edit()
      this.revision++
    })
    void this.keep()
  }

  add(added: KeptLine) {
    return this.change(() => this.put(added))
  }

  /** Puts another SKU or number of pieces in a line's place. */
  replace(former: CartKey, changed: KeptLine) {
    return this.change(() => {
      const line = this.lineOf(former)
      const same = this.lineOf(changed)
      if (same && same !== line) {
        same.quantity = changed.quantity
        same.selected ||= line?.selected ?? false
        if (line) this.lines.splice(this.lines.indexOf(line), 1)
      } else if (line) {
        Object.assign(line, changed, { selected: line.selected })
      } else {
        this.lines.push(changed)
      }
    })
  }

  remove(keys: CartKey[]) {
    return this.change(() => {
      const gone = new Set(keys.map((key) => this.lineOf(key)))
      this.lines = this.lines.filter((line) => !gone.has(line))
    })
  }

  /**
   * As many pieces leave the cart as were paid, as far as they are ticked there. Several pages hear of the same
   * payment, some of them after a reload: each order counts once.
   */
  removePaid(orders: PaidOrder[]) {
    const known = preferences.get<string[]>(TAKEN_OUT) ?? []
    const news = orders.filter(({ orderNo }) => !known.includes(orderNo))
    if (!news.length) return
    preferences.set(TAKEN_OUT, [...news.map(({ orderNo }) => orderNo), ...known].slice(0, REMEMBERED_ORDERS))
    return this.change(() => {
      for (const paid of news.flatMap(({ itemList }) => itemList)) {
        const line = this.lineOf(paid)
        if (line?.selected) line.quantity -= paid.quantity
      }
      this.lines = this.lines.filter(({ quantity }) => quantity > 0)
    })
  }

  private put(added: KeptLine) {
    const same = this.lineOf(added)
    if (same) same.quantity += added.quantity
    else this.lines.push(added)
  }

  private read() {
    if (!this.userId) return
    const reading = this.take(deviceCarts.read(this.userId))
      .catch((error) => {
        console.warn('Reading the cart:', error)
        this.revision ||= 1
      })
      .finally(() => {
        if (this.reading === reading) this.reading = null
      })
    this.reading = reading
  }

  private async take(stored: Promise<KeptLine[]>) {
    const lines = await this.newest.of(stored)
    if (!lines) return
    const added = this.isKnown ? [] : toJS(this.lines)
    this.isKnown = true
    if (!added.length && this.revision && compareStructural(lines, toJS(this.lines))) return
    // An unchanged line stays the same object, so that views that show it needn't draw it again.
    const known = new Map(this.lines.map((line) => [textOf(line), line]))
    runInAction(() => {
      this.lines = lines.map((line) => Object.assign(known.get(textOf(line)) ?? {}, line))
      for (const line of added) this.put(line)
      this.revision++
    })
    if (added.length) void this.keep()
  }

  private async keep() {
    if (!this.isKnown) return
    try {
      await deviceCarts.write(this.userId, toJS(this.lines))
      this.otherTabs.postMessage(null)
    } catch (error) {
      console.warn('This cart lasts only as long as the page:', error)
    }
  }
}

const textOf = ({ exhibitionId, productSkuId }: CartKey) => `${exhibitionId} ${productSkuId}`
