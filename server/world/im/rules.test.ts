/*
 * Checks the messaging rules from outside: each test acts on a fresh `World` and then looks at the
 * error, the returned records or what was added to somebody's log. The tests rely on the people,
 * friendships and group that a new world starts with. Two tables feed `it.each`: `refusals` pairs
 * an action with its error code, and `rights` pairs one with the people who may do it. The actions
 * in both are closures over the shared `world` variable, so they act on whichever world is current
 * when they run.
 */
import { randomUUID } from 'node:crypto'
import { beforeEach, expect, it, vi } from 'vitest'
import type { Change, Changes } from '@/platform/im_engine/changes'
import { World } from '../World'

/**
 * `ming` owns the hiking group, `hong` is its administrator and `gang` a plain member. `mei` and
 * `guest` are outside it. `ming` and `hong` are friends, while `mei` is a stranger to `ming`.
 */
const [ming, hong, gang, mei, guest] = ['1001', '1002', '1003', '1004', '1011']
const hiking = '1680000001'
/**
 * Tests that want only unanswered requests replace `handleResults` with `[0]`.
 */
const all = { offset: 0, count: 10, handleResults: [] }

/**
 * Still unset while the tables below are built, so their rows may touch it only inside a function.
 */
let world: World
beforeEach(() => {
  world = new World()
})

/**
 * The default id is made anew on each call. That matters because `send` answers an id it knows
 * with the first message and posts nothing.
 */
const text = (content = '你好', clientMsgID: string = randomUUID()) => ({
  clientMsgID,
  contentType: 101,
  textElem: { content },
})

/** What an action adds to somebody's log. */
function news(userID: string, act: () => unknown): (keyof Changes)[] {
  // The length is taken before the action because `of` returns the live array, which grows while
  // the action runs.
  const { length } = world.im.logs.of(userID)
  act()
  return world.im.logs
    .of(userID)
    .slice(length)
    .map(({ kind }) => kind)
}
const lastNotice = (userID: string) => {
  // Takes messages of every type, so the action under test must have posted last. With no message
  // at all, the read below throws.
  const notices = world.im.logs
    .of(userID)
    .filter((change): change is Extract<Change, { kind: 'message' }> => change.kind === 'message')
  const { contentType, notificationElem } = notices.at(-1)!.record
  return [contentType, JSON.parse(notificationElem?.detail ?? '{}')]
}

it('gives nobody a number that an earlier start of the server has given out', () => {
  // Only `Date` is faked, so the two worlds start exactly one second apart while real timers go on
  // working.
  vi.useFakeTimers({ toFake: ['Date'] })
  const create = () => {
    const { accounts, im } = new World()
    const { id } = accounts.add({ phone: '13900000001' })
    return [id, im.groups.create(id, { groupInfo: { groupName: '早起' }, memberUserIDs: [] }).groupID]
  }
  const before = create()
  vi.advanceTimersByTime(1000)
  const after = create()
  vi.useRealTimers()
  // Each later number is compared with both earlier ones, so a new user id may not equal an old
  // group id either.
  for (const number of after) expect(before).not.toContain(number)
})

/**
 * Each row has a title, the expected code and the action. The whole action runs under `toThrow`,
 * so a preparing step that fails with another code fails the test too.
 */
const refusals: [string, string, () => unknown][] = [
  ['oneself as a friend', '1301', () => world.im.friends.apply(ming, { toUserID: ming, reqMsg: '' })],
  ['a friend nobody knows', '1101', () => world.im.friends.apply(ming, { toUserID: '9', reqMsg: '' })],
  ['a friend twice', '1304', () => world.im.friends.apply(ming, { toUserID: hong, reqMsg: '' })],
  [
    'a request to who blocked me',
    '1302',
    () => {
      world.im.friends.block(mei, ming)
      world.im.friends.apply(ming, { toUserID: mei, reqMsg: '' })
    },
  ],
  [
    'a request to who wants none',
    '10013',
    () => {
      world.accounts.change(mei, { allowAddFriend: false })
      world.im.friends.apply(ming, { toUserID: mei, reqMsg: '' })
    },
  ],
  ['an answer to no request', '1206', () => world.im.friends.accept(ming, mei)],
  ['a word to a stranger', '1303', () => world.im.messages.send(ming, { message: text(), userID: mei })],
  [
    'a word to who blocked me',
    '1302',
    () => {
      // `checkMayWrite` looks for a block before it looks for friendship, so the answer is 1302
      // and not the 1303 a stranger gets.
      world.im.friends.block(hong, ming)
      world.im.messages.send(ming, { message: text(), userID: hong })
    },
  ],
  [
    'another person’s message id',
    '1001',
    () => {
      // Both sends share one id. The second finds a message whose `sendID` is `ming`, not `hong`,
      // and is refused. The 1001 above is the error code, not the user id.
      const message = text()
      world.im.messages.send(ming, { message, userID: hong })
      world.im.messages.send(hong, { message, userID: ming })
    },
  ],
  ...[102, 103, 104, 105].map((contentType): [string, string, () => unknown] => [
    `a picture, voice, film or file without its address (${contentType})`,
    '1001',
    () => {
      // All four elements are present but empty, so whichever one the content type selects is
      // found and then refused for what it lacks.
      const nothing = { pictureElem: {}, soundElem: {}, videoElem: {}, fileElem: {} }
      world.im.messages.send(ming, { message: { ...text(), contentType, ...nothing }, userID: hong })
    },
  ]),
  [
    'a notice of one’s own making',
    '1001',
    () => world.im.messages.send(ming, { message: { ...text(), contentType: 1400 }, userID: hong }),
  ],
  ['a word to no group', '1201', () => world.im.messages.send(ming, { message: text(), groupID: '1' })],
  [
    'a word from outside a group',
    '1203',
    () => world.im.messages.send(mei, { message: text(), groupID: hiking }),
  ],
  [
    'a word in a dismissed group',
    '1204',
    () => {
      // A dismissed group can still be looked up, which is why the code differs from the 1201 for
      // a group that doesn't exist.
      world.im.groups.dismiss(ming, hiking)
      world.im.messages.send(ming, { message: text(), groupID: hiking })
    },
  ],
  [
    'a muted member’s word',
    '1402',
    () => {
      // The world's clock isn't moved between the two calls, so the sixty seconds can't run out
      // before the message.
      world.im.groups.muteMember(hong, { groupID: hiking, userID: gang, seconds: 60 })
      world.im.messages.send(gang, { message: text(), groupID: hiking })
    },
  ],
  [
    'a member’s word in a muted group',
    '1403',
    () => {
      world.im.groups.mute(hong, { groupID: hiking, mute: true })
      world.im.messages.send(hong, { message: text(), groupID: hiking })
      world.im.messages.send(gang, { message: text(), groupID: hiking })
    },
  ],
  [
    'a member who tells of a new administrator',
    '1002',
    () => {
      // `address` parses the type out of this string and asks for the administrator role, which
      // `hong` has and `gang` lacks.
      const customElem = { data: '{"customType":1505,"text":"小刚成为管理员"}' }
      const message = { clientMsgID: randomUUID(), contentType: 110, customElem }
      world.im.messages.send(hong, { message, groupID: hiking })
      // With the old id, `send` would find the message from `hong` and refuse `gang` with 1001
      // before any role was checked.
      message.clientMsgID = randomUUID()
      world.im.messages.send(gang, { message, groupID: hiking })
    },
  ],
  [
    'an administrator who mutes the owner',
    '1002',
    () => world.im.groups.muteMember(hong, { groupID: hiking, userID: ming, seconds: 60 }),
  ],
  [
    'a stranger in a new group',
    '1303',
    () => world.im.groups.create(ming, { groupInfo: {}, memberUserIDs: [hong, mei] }),
  ],
  [
    'a blocked person who joins',
    '1002',
    () => {
      world.im.groups.block(ming, { groupID: hiking, userIDList: [mei] })
      world.im.groups.join(mei, { groupID: hiking, reason: '', joinSource: 3 })
    },
  ],
  [
    'somebody’s message taken back by another',
    '1002',
    () => {
      // Taking back another's message needs a role above the sender's. An administrator isn't
      // above the owner, so `hong` is refused.
      const { clientMsgID } = world.im.messages.send(ming, { message: text(), groupID: hiking })
      world.im.messages.revoke(hong, { conversationID: `gr_${hiking}`, clientMsgID })
    },
  ],
  [
    'a message taken back twice',
    '1404',
    () => {
      const { clientMsgID } = world.im.messages.send(ming, { message: text(), userID: hong })
      // The first round succeeds and turns the type into `revoked`. The second meets that type,
      // which `revoke` checks before it asks who may take the message back.
      for (let time = 0; time < 2; time++) {
        world.im.messages.revoke(ming, { conversationID: 'si_1001_1002', clientMsgID })
      }
    },
  ],
]
it('has each of the first chats read as it went on', () => {
  // `markRead` also logs a mark for the other person in the chat, so `ming` holds the times at
  // which `hong` read. Marks all set at one moment would leave a single distinct time; at least
  // five are wanted.
  const times = world.im.logs
    .of(ming)
    .flatMap(({ kind, record }) =>
      kind === 'messagesRead' && record.userID === hong ? [record.readTime] : [],
    )
  expect(new Set(times).size).toBeGreaterThan(4)
})

// `act` is handed over uncalled, so it runs after `beforeEach` has made the world. Only the code
// of the error is compared.
it.each(refusals)('refuses %s with %s', (_, code, act) => {
  expect(act).toThrow(expect.objectContaining({ code }))
})

const inGroup = (userID: string) => ({ groupID: hiking, userID })
const many = (userID: string) => ({ groupID: hiking, userIDList: [userID] })
const [owner, admin, member, outsider] = [ming, hong, gang, mei]
/** The application shows the button to these alone; here nobody else gets through. */
const rights: [string, string[], (me: string) => unknown][] = [
  ['name the group', [owner, admin], (me) => world.im.groups.edit(me, { groupID: hiking, groupName: 'x' })],
  ['mute all', [owner, admin], (me) => world.im.groups.mute(me, { groupID: hiking, mute: true })],
  [
    'mute a member',
    [owner, admin],
    (me) => world.im.groups.muteMember(me, { ...inGroup(member), seconds: 60 }),
  ],
  ['remove a member', [owner, admin], (me) => world.im.groups.kick(me, many(member))],
  ['remove an administrator', [owner], (me) => world.im.groups.kick(me, many(admin))],
  [
    'take back what somebody wrote who has left since',
    [owner, admin],
    (me) => {
      // The request accepted here is the one the test files for `guest` before each attempt. After
      // quitting, `guest` has role 0. A plain member's 20 is above that but below the 60 of an
      // administrator, so `member` is still refused.
      world.im.groups.requests.accept(owner, inGroup(guest))
      const { clientMsgID } = world.im.messages.send(guest, { message: text(), groupID: hiking })
      world.im.groups.quit(guest, hiking)
      world.im.messages.revoke(me, { conversationID: `gr_${hiking}`, clientMsgID })
    },
  ],
  ['keep a member out', [owner, admin], (me) => world.im.groups.block(me, many(member))],
  ['see who is kept out', [owner], (me) => world.im.groups.blocked(me, hiking)],
  ['let them in again', [owner], (me) => world.im.groups.unblock(me, many(member))],
  ['appoint', [owner], (me) => world.im.groups.setMember(me, { ...inGroup(member), roleLevel: 60 })],
  [
    'dismiss an administrator',
    [owner],
    (me) => world.im.groups.setMember(me, { ...inGroup(admin), roleLevel: 20 }),
  ],
  ['hand the group over', [owner], (me) => world.im.groups.transfer(me, inGroup(member))],
  ['end the group', [owner], (me) => world.im.groups.dismiss(me, hiking)],
  ['accept a guest', [owner, admin], (me) => world.im.groups.requests.accept(me, inGroup(guest))],
  ['refuse a guest', [owner, admin], (me) => world.im.groups.requests.refuse(me, inGroup(guest))],
  [
    'change a member’s nickname',
    [member],
    (me) => world.im.groups.setMember(me, { ...inGroup(member), nickname: 'x' }),
  ],
  ['leave', [admin, member], (me) => world.im.groups.quit(me, hiking)],
  [
    'look for members',
    [owner, admin, member],
    (me) => world.im.groups.searchMembers(me, { groupID: hiking, keyword: '' }),
  ],
]
it.each(rights)('lets those %s who may', (_, allowed, act) => {
  const able = [owner, admin, member, outsider].filter((me) => {
    // Everybody tries in a world of their own, since an action such as ending the group would
    // spoil the next attempt.
    world = new World()
    world.im.groups.join(guest, { groupID: hiking, reason: '', joinSource: 3 })
    try {
      act(me)
      return true
    } catch (error) {
      // Someone outside is told they are no member, someone inside that they lack the right. A
      // mismatch throws out of the `catch` and fails the test, so an unrelated error can't pass as
      // a refusal.
      expect(error).toMatchObject({ code: me === outsider ? '1203' : '1002' })
      return false
    }
  })
  // Order counts here: rows must list people as owner, administrator, member, outsider.
  expect(able).toEqual(allowed)
})

it('shows somebody typing to friends, but not to who has blocked them', () => {
  const signal = vi.spyOn(world.im.logs, 'signal')
  world.im.messages.type(ming, 'si_1001_1002')
  world.im.friends.block(hong, ming)
  world.im.messages.type(ming, 'si_1001_1002')
  // The spy lets calls through and records them. One entry means that the second `type` returned
  // before it signalled.
  expect(signal.mock.calls.map(([to]) => to)).toEqual([[hong]])
})

it('lets every member call everyone', () => {
  const atTextElem = { text: '@所有人 集合', atUserList: ['AtAllTag'], atUsersInfo: [], isAtSelf: false }
  const message = { clientMsgID: randomUUID(), contentType: 106, atTextElem }
  // Equality also shows that the schema in `read` dropped no field of the element.
  expect(world.im.messages.send(gang, { message, groupID: hiking }).atTextElem).toEqual(atTextElem)
})

it('makes friends of both, settles both requests and says so in their chat', () => {
  world.im.friends.apply(ming, { toUserID: mei, reqMsg: '我是小明' })
  // A second request to the same person replaces the first: the list below has one entry, with the
  // later words.
  world.im.friends.apply(ming, { toUserID: mei, reqMsg: '我是小明，爬山认识的' })
  world.im.friends.apply(mei, { toUserID: ming, reqMsg: '你好' })
  expect(world.im.friends.received(mei, all)).toMatchObject([
    { reqMsg: '我是小明，爬山认识的', handleResult: 0 },
  ])

  // One acceptance is logged for each direction, as both had asked. The chat message comes after
  // the friendship.
  expect(news(ming, () => world.im.friends.accept(mei, ming))).toEqual([
    'friendApplicationAccepted',
    'friendApplicationAccepted',
    'friendAdded',
    'message',
  ])
  expect(lastNotice(ming)).toEqual([1201, {}])
  // `mei` alone accepted, yet the request that `ming` had received from her is no longer open
  // either.
  expect(world.im.friends.received(ming, { ...all, handleResults: [0] })).toEqual([])
})

it('shows a new name to friends and to groups where the person has no other', () => {
  world.im.groups.setMember(hong, { groupID: hiking, userID: hong, nickname: '领队' })
  expect(news(ming, () => world.accounts.change(hong, { nickName: '红红' }))).toEqual([
    'friendInfoChanged',
    'groupMemberInfoChanged',
  ])
  // The nickname chosen for the group outlives the change of the account's name.
  expect(world.im.groups.membersByID(ming, { groupID: hiking, userIDList: [hong] })).toMatchObject([
    { nickname: '领队', roleLevel: 60 },
  ])
})

it('asks the managers of an approval group, also for a member’s guests, and blocks none who may enter', () => {
  world.im.friends.befriend(gang, mei)
  const managerNews = news(hong, () =>
    world.im.groups.invite(gang, { groupID: hiking, userIDList: [mei, ming], reason: '一起来' }),
  )
  expect(managerNews).toEqual(['groupApplicationAdded'])
  expect(world.im.groups.requests.received(ming, all)).toMatchObject([
    { userID: mei, inviterUserID: gang, reqMsg: '一起来', handleResult: 0 },
  ])
  expect(news(mei, () => world.im.groups.requests.accept(hong, { groupID: hiking, userID: mei }))).toEqual([
    'groupApplicationAccepted',
    'joinedGroupAdded',
    'groupMemberAdded',
    'message',
  ])
  // The managers share one request: once `hong` has settled it, `ming` finds none to accept.
  expect(() => world.im.groups.requests.accept(ming, { groupID: hiking, userID: mei })).toThrow(
    expect.objectContaining({ code: '1206' }),
  )
})

// One notice goes out however many fields change. A new `notification` decides its type first,
// then `groupName`, then the rest. The first row changes both, yet gets 1519 with the notification
// alone; `ex` in the last row isn't passed on.
it.each([
  [{ notification: '改到周日', groupName: '爬山群' }, 1519, { notification: '改到周日' }],
  [{ groupName: '爬山群', faceURL: '/a.png' }, 1520, { groupName: '爬山群' }],
  [{ faceURL: '/a.png', ex: 'x' }, 1502, { faceURL: '/a.png' }],
])('tells the group of an edit by one notice: %o', (edit, contentType, group) => {
  expect(news(gang, () => world.im.groups.edit(hong, { groupID: hiking, ...edit }))).toEqual([
    'groupInfoChanged',
    'message',
  ])
  expect(lastNotice(gang)).toEqual([
    contentType,
    { opUser: expect.objectContaining({ userID: hong }), group },
  ])
  // The same edit again changes nothing, so nothing is logged.
  expect(news(gang, () => world.im.groups.edit(hong, { groupID: hiking, ...edit }))).toEqual([])
})

it('tells who leaves, in order, and takes them out of what follows', () => {
  // The removed member still gets the notice, ahead of the entries that take the group away.
  expect(news(gang, () => world.im.groups.kick(ming, { groupID: hiking, userIDList: [gang] }))).toEqual([
    'message',
    'groupMemberDeleted',
    'joinedGroupDeleted',
  ])
  expect(news(gang, () => world.im.messages.send(ming, { message: text(), groupID: hiking }))).toEqual([])
  expect(news(hong, () => world.im.groups.dismiss(ming, hiking))).toEqual([
    'message',
    'groupInfoChanged',
    'joinedGroupDeleted',
  ])
})

it('names everybody who can’t be invited, or let in', () => {
  const chen = guest
  for (const id of [mei, chen]) world.im.friends.befriend(ming, id)
  world.im.friends.block(mei, ming)
  world.im.groups.block(ming, { groupID: hiking, userIDList: [chen] })
  // `mei` has blocked `ming`, `chen` is kept out of the hiking group only, and 1012 is no friend.
  // So `chen` passes for a new group but not for this one, and `hong` passes for both. A single
  // error names all who fail.
  const invited = [mei, hong, chen, '1012']
  expect(() => world.im.groups.create(ming, { groupInfo: {}, memberUserIDs: invited })).toThrow(
    expect.objectContaining({ code: '1302', userIDs: [mei, '1012'] }),
  )
  expect(() => world.im.groups.invite(ming, { groupID: hiking, userIDList: invited, reason: '' })).toThrow(
    expect.objectContaining({ code: '1302', userIDs: [mei, chen, '1012'] }),
  )
  // The block is lifted just long enough for `chen` to file a request, then set again while it
  // waits. Accepting must therefore check the block itself.
  world.im.groups.unblock(ming, { groupID: hiking, userIDList: [chen] })
  world.im.groups.join(chen, { groupID: hiking, reason: '', joinSource: 3 })
  world.im.groups.block(ming, { groupID: hiking, userIDList: [chen] })
  expect(() => world.im.groups.requests.accept(ming, { groupID: hiking, userID: chen })).toThrow(
    expect.objectContaining({ code: '1002', userIDs: [chen] }),
  )
})

it('leaves nothing waiting for a group or a person who has gone', () => {
  world.im.groups.join(mei, { groupID: hiking, reason: '', joinSource: 3 })
  expect(news(mei, () => world.im.groups.dismiss(ming, hiking))).toEqual(['groupApplicationRejected'])
  expect(world.im.groups.infos(mei, [hiking])).toEqual([])
  // Former members can still see the ended group, now with nobody in it, while `mei`, who never
  // got in, sees nothing.
  expect(world.im.groups.infos(gang, [hiking])).toMatchObject([{ status: 2, memberCount: 0 }])

  const book = world.im.groups.create(ming, { groupInfo: {}, memberUserIDs: [] })
  world.im.groups.join(mei, { groupID: book.groupID, reason: '', joinSource: 3 })
  world.im.friends.apply(mei, { toUserID: ming, reqMsg: '' })
  // The order follows the `onRemove` handler in `Messaging`, which clears friends before groups.
  expect(news(ming, () => world.accounts.remove(mei))).toEqual([
    'friendApplicationDeleted',
    'groupApplicationDeleted',
  ])
})

it('ends a mute by the clock', () => {
  world.im.groups.muteMember(ming, { groupID: hiking, userID: gang, seconds: 86_400 })
  // 86,400 seconds are 86,400,000 milliseconds, so the clock stops exactly at the end of the mute.
  // The change reaches the log without anybody acting.
  expect(news(gang, () => world.clock.move(86_400_000))).toEqual(['groupMemberInfoChanged'])
  expect(world.im.messages.send(gang, { message: text(), groupID: hiking })).toMatchObject({ status: 2 })
})

it('leaves nothing of a message that was taken back, but its quotes', () => {
  const sent = world.im.messages.send(gang, { message: text('秘密'), groupID: hiking })
  const quote = {
    clientMsgID: randomUUID(),
    contentType: 114,
    quoteElem: { text: '啊？', quoteMessage: sent },
  }
  world.im.messages.send(ming, { message: quote, groupID: hiking })
  world.im.messages.revoke(hong, { conversationID: `gr_${hiking}`, clientMsgID: sent.clientMsgID })
  const known = JSON.stringify(world.im.logs.of(ming))
  // `revoke` strips the very object that the logs hold, so the original text is gone there. The
  // one match left is the copy inside the quote.
  expect(known.match(/秘密/g)).toHaveLength(1)
  // The notice detail is a JSON string within JSON, hence the escaped quotation marks. 60 is the
  // role `hong` had when taking the message back.
  expect(known).toContain(`\\"revokerRole\\":60`)
})
