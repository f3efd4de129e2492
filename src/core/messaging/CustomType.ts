/** What a custom message is, as its payload's `customType` says. */
export const CustomType = {
  callInvited: 200,
  callAccepted: 201,
  callRejected: 202,
  callCancelled: 203,
  callHungUp: 204,
  meetingInvitation: 205,
  gift: 206,
  redEnvelope: 207,
  miniProgram: 208,

  callRecord: 901,
  meetingShare: 905,

  // Why a message did not arrive.
  refusedByPeer: 910,
  notFriends: 911,
  removedFromGroup: 912,
  groupDismissed: 913,

  pinned: 914,
  adminAdded: 1505,
  adminRemoved: 1506,
} as const
