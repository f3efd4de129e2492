import { reaction } from 'mobx'
import type { VirtualizerHandle } from 'virtua'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { ListEnd, TOLERANCE_PX } from '@/platform/screen/ListEnd'
import { px } from '@/platform/screen/px'
import type { ChatController } from '../ChatController'
import type { ChatMessageController, MessageListView } from '../messages/ChatMessageController'

/** The room above the first message, in units of the design. */
export const TOP_INSET = 10
/** Older messages are loaded when less than this is left above the screen. */
const LOAD_AHEAD_PX = 800
const GLIDE_MS = 400

/** Keeps the list at its newest end, or where the user reads, and tells the controller which messages are visible. */
export class ListScrolling implements MessageListView {
  private scroller!: HTMLElement
  private list!: VirtualizerHandle
  private readonly controller: ChatMessageController
  private end!: ListEnd
  /** The message to which the list is scrolling. */
  private target: string | null = null

  constructor(
    private readonly chat: ChatController,
    /** Whether the chat's page is the visible one. Observable. */
    private readonly isOnTop: () => boolean,
  ) {
    this.controller = chat.messageController
  }

  attach(scroller: HTMLElement, list: VirtualizerHandle): () => void {
    this.scroller = scroller
    this.end = new ListEnd(scroller)
    this.list = list
    this.controller.view = this
    const life = new AbortController()
    const options = { signal: life.signal, passive: true }
    scroller.addEventListener('scroll', () => this.onScroll(), options)
    for (const event of ['touchmove', 'wheel']) scroller.addEventListener(event, () => this.onDrag(), options)
    reaction(
      () => this.isSeen,
      () => this.look(),
      options,
    )
    reaction(
      () => this.controller.isHeld,
      (isHeld) => {
        if (!isHeld) this.settle()
      },
      options,
    )
    return () => {
      life.abort()
      this.controller.view = null
    }
  }

  /** Whether the list is longer than the screen. */
  get canScroll(): boolean {
    return this.scroller?.scrollHeight > this.scroller?.clientHeight
  }

  toEnd() {
    this.target = null
    this.end.show()
  }

  /** Scrolls smoothly to a message; a long way is shortened. Older messages may be added meanwhile. */
  show(clientMsgID: string) {
    const { list, scroller, controller } = this
    const way = () => {
      const at = controller.messageList.all.findIndex((message) => message.clientMsgID === clientMsgID)
      const middle = this.topOf(at) + list.getItemSize(at) / 2
      return middle - scroller.clientHeight / 2 - scroller.scrollTop
    }
    const longest = 2 * scroller.clientHeight
    const distance = Math.max(-longest, Math.min(way(), longest))
    const start = performance.now()
    const step = () => {
      if (this.target !== clientMsgID || !controller.messageList.has(clientMsgID)) return
      const left = Math.max(0, 1 - (performance.now() - start) / GLIDE_MS)
      scroller.scrollTop += way() - distance * left ** 3
      if (left) requestAnimationFrame(step)
      else this.target = null
    }
    controller.atNewest = false
    this.target = clientMsgID
    step()
  }

  /** Runs after every change of the list or its size. */
  settle() {
    if (this.controller.atNewest && !this.controller.isHeld) this.toEnd()
    this.look()
  }

  /** Reports the visible messages, and loads older ones in time. */
  look() {
    const { controller, list, scroller } = this
    if (controller.isFirstLoad) return
    const top = scroller.scrollTop
    if (top < LOAD_AHEAD_PX && controller.hasMoreOlder && !controller.hasLoadFailed)
      void controller.loadOlder()
    if (!this.isSeen) return
    const bottom = top + scroller.clientHeight
    const { all } = controller.messageList
    for (let at = list.findItemIndex(top); at < all.length; at++) {
      const start = this.topOf(at)
      if (start >= bottom) break
      const end = start + list.getItemSize(at)
      const isWhole = start >= top - TOLERANCE_PX && end <= bottom + TOLERANCE_PX
      const fillsScreen = start <= top && end >= bottom
      if (isWhole || fillsScreen) controller.markMessageAsRead(all[at]!)
    }
  }

  private get isSeen(): boolean {
    return lifecycle.isInFront && this.isOnTop()
  }

  private topOf(index: number): number {
    return px(TOP_INSET) + this.list.getItemOffset(index)
  }

  /** A user who scrolls wants to read, so the keyboard and the panels close. */
  private onDrag() {
    this.target = null
    this.chat.inputController.field.blur()
    this.chat.inputController.closeToolbox()
  }

  private onScroll() {
    const isAtEnd = this.end.isReached()
    if (isAtEnd && !this.target) this.controller.reachNewest()
    else if (isAtEnd === false) this.controller.atNewest = false
    this.look()
  }
}
