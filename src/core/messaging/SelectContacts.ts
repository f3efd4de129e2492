/**
 * What the contact picker is opened for: "/select_contacts" answers the chosen people in the order in which they were
 * chosen.
 */
export type SelectContactsArgs =
  /** `defaultCheckedIDList`: people who are shown as chosen. They can't be unchosen, and the answer leaves them out. */
  | { action: 'createGroup'; defaultCheckedIDList: string[] }
  /** The group gets or loses members. */
  | { action: 'addMember' | 'remove'; groupID: string }

/** A person whom a picker answers. The engine's users and friends fit too. */
export interface SelectedContact {
  userID: string
  nickname: string
  faceURL: string
  remark: string
}
