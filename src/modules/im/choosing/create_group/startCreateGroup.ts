import type { SelectedContact } from '@/core/messaging/SelectContacts'
import { nav } from '@/platform/navigation'

/** Lets the user choose members and goes on to the new group. `presets` belong to it anyway, the user himself among them. */
export async function startCreateGroup(presets: SelectedContact[]) {
  const checkedList = await nav.to('/select_contacts', {
    action: 'createGroup',
    defaultCheckedIDList: presets.map(({ userID }) => userID),
  })
  if (checkedList?.length) await nav.to('/create_group', { checkedList, defaultCheckedList: presets })
}
