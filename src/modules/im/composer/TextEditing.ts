import { computed, observable } from 'mobx'

const graphemes = new Intl.Segmenter()

/** The text of a field and its cursor, for everything that writes there beside the keyboard. */
export class TextEditing {
  @observable accessor text = ''
  /** Hears of every change, typed or not, and what stood there before. */
  onChange?: (before: string) => void

  /** Somebody wants to write while something else stands in the field's place. */
  @observable accessor isAwaited = false

  private field: HTMLTextAreaElement | null = null
  private selection = { start: 0, end: 0 }

  @computed get isEmpty() {
    return this.text === ''
  }

  /** Where typed text goes. */
  get cursor(): number {
    return this.selected.start
  }

  set(text: string, cursor = text.length) {
    const before = this.text
    this.restore(text, cursor)
    this.onChange?.(before)
  }

  /** Sets the text without telling. */
  restore(text: string, cursor = text.length) {
    this.selection = { start: cursor, end: cursor }
    this.show(text)
    this.text = text
  }

  /** Writes at the cursor, in place of what is selected. */
  insert(piece: string) {
    const { start, end } = this.selected
    this.set(this.text.slice(0, start) + piece + this.text.slice(end), start + piece.length)
  }

  /** The keyboard's delete key: what looks like one character goes as one. */
  deleteBackward() {
    const { start, end } = this.selected
    const before = this.text.slice(0, start)
    const from = start < end ? start : (graphemes.segment(before).containing(start - 1)?.index ?? 0)
    this.set(this.text.slice(0, from) + this.text.slice(end), from)
  }

  focus() {
    this.isAwaited = !this.field
    this.field?.focus()
    // A page that a sheet has just uncovered can't be focused before it is drawn again.
    if (this.field && document.activeElement !== this.field) requestAnimationFrame(() => this.field?.focus())
  }

  blur() {
    this.isAwaited = false
    this.field?.blur()
  }

  /** The view's field comes, with what was written before; gives the undo. */
  readonly attach = (field: HTMLTextAreaElement) => {
    this.field = field
    this.show(this.text)
    if (this.isAwaited) this.focus()
    return () => {
      this.selection = this.selected
      this.field = null
    }
  }

  /** The user has typed. */
  read({ value }: { value: string }) {
    const before = this.text
    this.text = value
    this.onChange?.(before)
  }

  private get selected() {
    const { field } = this
    return field ? { start: field.selectionStart, end: field.selectionEnd } : this.selection
  }

  private show(text: string) {
    const { field, selection } = this
    if (!field) return
    field.value = text
    field.setSelectionRange(selection.start, selection.end)
    if (selection.end === text.length) field.scrollTop = field.scrollHeight
  }
}
