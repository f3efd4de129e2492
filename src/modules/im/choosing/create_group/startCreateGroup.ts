import type { SelectedContact } from '@/core/messaging/SelectContacts'
import { nav } from '@/platform/navigation'

/** Lets the user choose members and opens the form for the new group. `presets`, the user included, belong to it. */
export async function startCreateGroup(presets: SelectedContact[]) {
  const checkedList = await nav.to('/select_contacts', {
    action: 'createGroup',
    defaultCheckedIDList: presets.map(({ userID }) => userID),
  })
  if (checkedList?.length) await nav.to('/create_group', { checkedList, defaultCheckedList: presets })
}
