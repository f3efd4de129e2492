/** How "/chat/forward_select" is opened. */
export interface ForwardSelectArgs {
  /** Offers friends only, no groups. */
  onlyFriends?: boolean
  /** False lets the user choose one chat only. Otherwise they can choose several. */
  allowMulti?: boolean
  /** Replaces the page's own title. */
  pageTitle?: string
  /** `sendUserCard` for whatever isn't forwarded, such as a contact card: the texts speak of friends and of sending. */
  scene?: 'forward' | 'sendUserCard'
  /** Offers WeChat beside the chats. Set it only if the opener can send its message there. */
  canShareToWeChat?: boolean
}

/** The answer of "/chat/forward_select": whom the user has chosen, and the text to send along. */
export interface ForwardChoice {
  /** Friends, groups and conversations alike: one of the ids is filled. */
  checkedList: { userID?: string; groupID?: string }[]
  customEx?: string
  /** The user has chosen WeChat instead of a chat. */
  weChatShare?: true
}
