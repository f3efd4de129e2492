import { observable, when } from 'mobx'
import { permissions } from '@/platform/permissions'
import { px } from '@/platform/screen/px'
import { softKeyboard } from '@/platform/screen/softKeyboard'
import type { TextEditing } from './TextEditing'

type Panel = 'toolbox' | 'emoji'

const TOOLBOX_HEIGHT = 287
const EMOJIS_HEIGHT = 250
/** After this time the keyboard is open, or the phone has none on the screen. */
const KEYBOARD_COMES_MS = 600

/**
 * The panels of a text field: those that open below it instead of the keyboard, and the one that replaces the field for
 * speaking. One is open at a time.
 */
export class InputPanels {
  @observable accessor open: Panel | 'voice' | null = null
  /** A panel that closes for the keyboard. It keeps its room until the keyboard is there, so the field doesn't jump. */
  @observable private accessor leaving: Panel | null = null

  constructor(
    private readonly field: TextEditing,
    private readonly emojisHeight = EMOJIS_HEIGHT,
  ) {}

  get shown(): Panel | null {
    return this.open === 'voice' ? null : (this.open ?? this.leaving)
  }

  /** The height of the room below the field. A panel and an opening keyboard share it. */
  get room(): string {
    const { height, lastHeight } = softKeyboard
    const own = px(this.shown === 'toolbox' ? TOOLBOX_HEIGHT : this.emojisHeight)
    // The keyboard also covers the phone's lower edge, which the field leaves free.
    return `calc(max(${own}px, ${lastHeight}px - var(--safe-bottom)) - ${height}px)`
  }

  toggleToolbox() {
    if (this.open === 'toolbox') this.field.focus()
    else this.show('toolbox')
  }

  toggleEmoji() {
    if (this.open === 'emoji') this.close()
    else this.show('emoji')
  }

  /** Opens or closes the view for speaking. Focusing the field closes it. */
  toggleVoice() {
    if (this.open === 'voice') return this.field.focus()
    this.show('voice')
    void askForMicrophone()
  }

  /** Closes the panel below the field. The view for speaking stays. */
  close() {
    if (this.open !== 'voice') this.open = null
    this.leaving = null
  }

  /** The field has the focus, so the keyboard opens and the panel closes. */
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

/**
 * A phone that asks only when the button for speaking is held interrupts the first words. iPhones ask after every start.
 */
async function askForMicrophone() {
  if ((await permissions.status('microphone')) === 'denied') await permissions.request('microphone')
}
