import { observable, when } from 'mobx'
import { px } from '@/platform/screen/px'
import { softKeyboard } from '@/platform/screen/softKeyboard'
import type { TextEditing } from './TextEditing'

type Panel = 'toolbox' | 'emoji'

const TOOLBOX_HEIGHT = 287
const EMOJIS_HEIGHT = 250
/** The keyboard is up by then, or there is none. */
const KEYBOARD_COMES_MS = 500

/** What opens under a text field in the keyboard's place, or takes the field's own place to speak: one at a time. */
export class InputPanels {
  @observable accessor open: Panel | 'voice' | null = null
  /** Keeps its place until the keyboard has taken it, so that the field above stands still. */
  @observable private accessor leaving: Panel | null = null

  constructor(
    private readonly field: TextEditing,
    private readonly emojisHeight = EMOJIS_HEIGHT,
  ) {}

  get shown(): Panel | null {
    return this.open === 'voice' ? null : (this.open ?? this.leaving)
  }

  /** The room under the field, in real pixels: a panel and the keyboard on its way share it. */
  get room(): number {
    if (!this.shown) return 0
    const height = this.shown === 'toolbox' ? TOOLBOX_HEIGHT : this.emojisHeight
    return Math.max(0, Math.max(px(height), softKeyboard.lastHeight) - softKeyboard.height)
  }

  toggleToolbox() {
    if (this.open === 'toolbox') this.field.focus()
    else this.show('toolbox')
  }

  toggleEmoji() {
    if (this.open === 'emoji') this.close()
    else this.show('emoji')
  }

  /** The field comes back when it gets the focus. */
  toggleVoice() {
    if (this.open === 'voice') this.field.focus()
    else this.show('voice')
  }

  /** Whoever speaks goes on speaking: only what lies under the field goes. */
  close() {
    if (this.open !== 'voice') this.open = null
    this.leaving = null
  }

  /** The field has the focus: the keyboard comes. */
  async giveWay() {
    const { open } = this
    this.open = null
    if (!open || open === 'voice' || !softKeyboard.lastHeight) return
    this.leaving = open
    await when(() => softKeyboard.height > 0, { timeout: KEYBOARD_COMES_MS }).catch(() => {})
    this.leaving = null
  }

  private show(panel: Panel | 'voice') {
    this.open = panel
    this.field.blur()
  }
}
