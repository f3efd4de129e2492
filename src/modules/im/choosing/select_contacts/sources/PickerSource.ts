import type { SelectedContact } from '@/core/messaging/SelectContacts'
import { nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { askToSend } from '../askToSend'
import { SelectContactsController } from '../SelectContactsController'

/** What the picker's further pages have in common. They change the choice of the picker, which lies below them. */
export class PickerSource {
  readonly picker: SelectContactsController
  private readonly page = find(OpenPage)

  constructor() {
    const below = nav.stack.findLast(({ name }) => name === '/select_contacts')
    if (!below) throw new Error('No picker is open')
    this.picker = below.scope.find(SelectContactsController)
  }

  /** Whether all of these are chosen, apart from those that can't be. */
  isSelectAll(choices: SelectedContact[]): boolean {
    const { picker } = this
    return picker.checkedList.length > 0 && this.operable(choices).every((choice) => picker.isChecked(choice))
  }

  selectAll(choices: SelectedContact[]) {
    const isAll = this.isSelectAll(choices)
    for (const choice of this.operable(choices)) {
      if (this.picker.isChecked(choice) === isAll) this.picker.onTap(choice)
    }
  }

  /** Closes this page and gives the choice to the page that opened it. The picker stays open. */
  async confirm() {
    const { purpose, summary, checkedList: targets } = this.picker
    if (purpose.isSending && !(await askToSend({ summary, targets }))) return
    this.page.close(this.picker.result)
  }

  private operable(choices: SelectedContact[]) {
    return choices.filter((choice) => !this.picker.isDefaultChecked(choice))
  }
}
