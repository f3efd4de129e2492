/** What the contact picker is opened for. It decides the texts, whose names are offered, and whether one or many are chosen. */
export type SelAction = 'createGroup' | 'addMember' | 'remove' | 'carte' | 'forward' | 'recommend'

/** Opens "/select_contacts", which answers the chosen people in the order in which they were chosen. */
export interface SelectContactsArgs {
  action: SelAction
  /** The group that gets or loses members. */
  groupID?: string
  /** Shown as chosen; they can't be taken back and aren't part of the answer. */
  defaultCheckedIDList?: string[]
}

/** A person whom a picker answers. The engine's users and friends fit too. */
export interface SelectedContact {
  userID: string
  nickname: string
  faceURL: string
  remark: string
}
