import { computed, observable } from 'mobx'

const graphemes = new Intl.Segmenter()

/** The text of a field and its cursor, for code that writes into the field besides the keyboard. */
export class TextEditing {
  @observable accessor text = ''
  /** Runs after every change by the user or by code, with the former text. */
  onChange?: (before: string) => void

  /** The field should get the focus, but something else stands in its place now. */
  @observable accessor isAwaited = false

  private field: HTMLTextAreaElement | null = null
  private selection = { start: 0, end: 0 }

  @computed get isEmpty() {
    return this.text === ''
  }

  /** Where the next text goes. */
  get cursor(): number {
    return this.selected.start
  }

  set(text: string, cursor = text.length) {
    const before = this.text
    this.restore(text, cursor)
    this.onChange?.(before)
  }

  /** Sets the text without running `onChange`. */
  restore(text: string, cursor = text.length) {
    this.selection = { start: cursor, end: cursor }
    this.show(text)
    this.text = text
  }

  /** Writes a text at the cursor and replaces the selected text. */
  insert(piece: string) {
    const { start, end } = this.selected
    this.set(this.text.slice(0, start) + piece + this.text.slice(end), start + piece.length)
  }

  /** Does what the keyboard's delete key does. An emoji of several characters goes as a whole. */
  deleteBackward() {
    const { start, end } = this.selected
    const before = this.text.slice(0, start)
    const from = start < end ? start : (graphemes.segment(before).containing(start - 1)?.index ?? 0)
    this.set(this.text.slice(0, from) + this.text.slice(end), from)
  }

  focus() {
    this.isAwaited = !this.field
    this.field?.focus()
    // A page that a sheet has just uncovered can take the focus only after it has been drawn again.
    if (this.field && document.activeElement !== this.field) requestAnimationFrame(() => this.field?.focus())
  }

  blur() {
    this.isAwaited = false
    this.field?.blur()
  }

  /** Connects the field on the page and shows the present text in it. Returns a function that disconnects it. */
  readonly attach = (field: HTMLTextAreaElement) => {
    this.field = field
    this.show(this.text)
    if (this.isAwaited) this.focus()
    return () => {
      this.selection = this.selected
      this.field = null
    }
  }

  /** Takes over what the user has typed. */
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
