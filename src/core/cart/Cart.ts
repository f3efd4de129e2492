import { compareStructural, observable, reaction, runInAction } from 'mobx'
import type { KeptLine } from '@/api/records/shop/KeptCart'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { openTabChannel } from '@/platform/openTabChannel'
import { account } from '@/platform/registry'
import { type CartContent, changeDeviceCart } from './changeDeviceCart'

/** What a line of the cart is about: one SKU may be sold in several venues, each with its own prices. */
type CartKey = Pick<KeptLine, 'exhibitionId' | 'productSkuId'>

interface PaidOrder {
  orderNo: string
  itemList: (CartKey & { quantity: number })[]
}

const REMEMBERED_ORDERS = 100

/**
 * Finds its lines by their keys: it is carried out on the cart that shows, and again on the one that the device keeps.
 */
type Edit = (cart: CartContent) => void

/**
 * What the signed-in person wants to buy, without prices. It lies on the device, where other tabs of the browser
 * change it too.
 */
export class Cart implements CartContent {
  /** Only the methods below change the lines: so the device keeps them. */
  @observable accessor lines: KeptLine[] = []
  paidOrders: string[] = []
  /** A new number whenever the lines have changed; 0 until they have been read from the device. */
  @observable accessor revision = 0

  private readonly userId = account.person
  private readonly life = new AbortController()
  private readonly otherTabs = openTabChannel('cart')
  /** What shows already, and the device has yet to take. While it can't be read, that waits. */
  private edits: Edit[] = []

  onInit() {
    reaction(
      () => lifecycle.isInFront,
      (isInFront) => isInFront && this.sync(),
      { signal: this.life.signal },
    )
    this.otherTabs.onmessage = () => this.sync()
    void this.sync()
  }

  onClose() {
    this.life.abort()
    this.otherTabs.close()
  }

  /** How many pieces the cart holds, over all lines. */
  get count(): number {
    return this.lines.reduce((sum, { quantity }) => sum + quantity, 0)
  }

  add(added: KeptLine) {
    return this.change((cart) => {
      const same = lineIn(cart, added)
      if (same) same.quantity += added.quantity
      else cart.lines.push({ ...added })
    })
  }

  /** Ticks lines for checkout, or takes their ticks away. */
  select(keys: CartKey[], selected: boolean) {
    const chosen = new Set(keys.map(textOf))
    return this.change((cart) => {
      for (const line of cart.lines) if (chosen.has(textOf(line))) line.selected = selected
    })
  }

  setQuantity(key: CartKey, quantity: number) {
    return this.change((cart) => {
      const line = lineIn(cart, key)
      if (line) line.quantity = quantity
    })
  }

  /** Puts another SKU or number of pieces in a line's place. */
  replace(former: CartKey, changed: KeptLine) {
    return this.change((cart) => {
      const line = lineIn(cart, former)
      const same = lineIn(cart, changed)
      if (same && same !== line) {
        same.quantity = changed.quantity
        same.selected ||= line?.selected ?? false
        if (line) cart.lines.splice(cart.lines.indexOf(line), 1)
      } else if (line) {
        Object.assign(line, changed, { selected: line.selected })
      } else {
        cart.lines.push({ ...changed })
      }
    })
  }

  remove(keys: CartKey[]) {
    const gone = new Set(keys.map(textOf))
    return this.change((cart) => {
      cart.lines = cart.lines.filter((line) => !gone.has(textOf(line)))
    })
  }

  /**
   * As many pieces leave the cart as were paid, as far as they are ticked there. Several pages hear of the same
   * payment, some of them after a reload: each order counts once.
   */
  async removePaid(orders: PaidOrder[]) {
    const newTo = ({ paidOrders }: CartContent) =>
      orders.filter(({ orderNo }) => !paidOrders.includes(orderNo))
    if (!newTo(this).length) return
    await this.change((cart) => {
      const news = newTo(cart)
      for (const paid of news.flatMap(({ itemList }) => itemList)) {
        const line = cart.lines.find((one) => one.selected && isOf(paid, one))
        if (line) line.quantity -= paid.quantity
      }
      cart.lines = cart.lines.filter(({ quantity }) => quantity > 0)
      const orderNos = [...news.map(({ orderNo }) => orderNo), ...cart.paidOrders]
      cart.paidOrders = orderNos.slice(0, REMEMBERED_ORDERS)
    })
  }

  /**
   * Shows the change at once and answers when the device has taken it. That goes on when the user has signed out: what
   * they have paid for mustn't be there when they come back.
   */
  private async change(edit: Edit) {
    if (!this.userId) return
    this.edits.push(edit)
    if (this.revision) {
      runInAction(() => {
        edit(this)
        this.revision++
      })
    }
    await this.sync()
  }

  /** Hands the device what has changed here, and takes over what has changed there. */
  private async sync() {
    if (!this.userId) return
    let taken: Edit[] = []
    try {
      const kept = await changeDeviceCart(this.userId, (cart) => {
        taken = this.edits
        this.edits = []
        for (const edit of taken) edit(cart)
        return taken.length > 0
      })
      this.show(kept)
      if (taken.length && !this.life.signal.aborted) this.otherTabs.postMessage(null)
    } catch (error) {
      console.warn('The cart on the device can’t be read:', error)
      if (!this.revision) this.show({ lines: [], paidOrders: [] })
    }
  }

  private show(kept: CartContent) {
    // The user may have gone on while the device was writing.
    for (const edit of this.edits) edit(kept)
    this.paidOrders = kept.paidOrders
    if (this.revision && compareStructural(kept.lines, this.lines)) return
    // An unchanged line stays the same object, so that views that show it needn't draw it again.
    const known = new Map(this.lines.map((line) => [textOf(line), line]))
    runInAction(() => {
      this.lines = kept.lines.map((line) => Object.assign(known.get(textOf(line)) ?? {}, line))
      this.revision++
    })
  }
}

const textOf = ({ exhibitionId, productSkuId }: CartKey) => `${exhibitionId} ${productSkuId}`
/** An order needn't tell in which venue something was bought. */
const isOf = (paid: CartKey, line: CartKey) =>
  paid.productSkuId === line.productSkuId && [line.exhibitionId, '', 'null'].includes(paid.exhibitionId)
const lineIn = ({ lines }: CartContent, key: CartKey): KeptLine | undefined =>
  lines.find((line) => textOf(line) === textOf(key))
