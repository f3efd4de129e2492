import { computed, observable } from 'mobx'
import type { SelectedContact } from '@/core/messaging/SelectContacts'
import { GroupListController } from '@/modules/im/records/groups/GroupListController'
import { find } from '@/platform/registry'
import { choiceOf } from './choiceOf'
import { PickerSource } from './PickerSource'

/** Finds friends for the picker, and groups where something is sent to the chosen. */
export class ContactSearch {
  @observable accessor text = ''
  readonly picker = find(PickerSource).picker
  private readonly groups = this.picker.purpose.isSending ? find(GroupListController).groups : null

  get keyword() {
    return this.text.trim()
  }

  /** Those whose id, name or remark contains the keyword. */
  @computed get found(): SelectedContact[] {
    const wanted = this.keyword.toLowerCase()
    if (!wanted) return []
    return [...this.picker.rows, ...(this.groups?.items.map(choiceOf) ?? [])].filter(
      ({ userID, nickname, remark }) =>
        [userID, nickname, remark].some((text) => text?.toLowerCase().includes(wanted)),
    )
  }
}
