/** What "/chat/forward_select" answers: whom the user chose, and what he wants to say with it. */
export interface ForwardChoice {
  /** Friends, groups and conversations alike: one of the ids is filled. */
  checkedList: { userID?: string; groupID?: string }[]
  customEx?: string
}
