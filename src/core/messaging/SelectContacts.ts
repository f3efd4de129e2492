/**
 * What the contact picker is opened for: "/select_contacts" answers the chosen people in the order in which they were
 * chosen.
 */
export type SelectContactsArgs =
  /** `defaultCheckedIDList`: people who are shown as chosen. They can't be unchosen, and the answer leaves them out. */
  | { action: 'createGroup'; defaultCheckedIDList: string[] }
  /** The group gets or loses members. */
  | { action: 'addMember' | 'remove'; groupID: string }
  /** Something is sent to the chosen, who may be groups too. `summary`: what it is, on one line. */
  | { action: 'forward' | 'recommend'; summary: string }
  /** The one person whose contact card is sent. */
  | { action: 'card' }

/** Whom a picker answers. The engine's users and friends fit too. */
export interface SelectedContact {
  userID: string
  nickname: string
  faceURL: string
  remark: string
  /** Then `userID` is the group's id. */
  isGroup?: true
}
