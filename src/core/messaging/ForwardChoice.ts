/** How "/chat/forward_select" is opened. */
export interface ForwardSelectArgs {
  /** Without groups. */
  onlyFriends?: boolean
  /** Unless false, several can be chosen. */
  allowMulti?: boolean
  /** In place of the page's own title. */
  pageTitle?: string
  /** Whose contact card is sent, instead of to whom something goes. */
  scene?: 'forward' | 'sendUserCard'
  /** Offers WeChat beside the chats: for openers that can pass on there what they send. */
  canShareToWeChat?: boolean
}

/** What it answers: whom the user chose, and what he wants to say with it. */
export interface ForwardChoice {
  /** Friends, groups and conversations alike: one of the ids is filled. */
  checkedList: { userID?: string; groupID?: string }[]
  customEx?: string
  /** Nobody here: it goes to WeChat. */
  weChatShare?: true
}
