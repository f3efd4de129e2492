/*
 * Fills the world with accounts, friendships, three groups and two private chats. Each message
 * goes through a function made by talk, which moves the clock with at, marks the conversation read
 * for the speaker and then sends. The messages that come back are quoted, kept, featured or used
 * as the point up to which somebody has read. These steps share the clock and the running sum in
 * moved, so nothing else may move the clock meanwhile, and the last statement puts it back. The
 * small builders at the end shape the message contents.
 */
import { randomUUID } from 'node:crypto'
import {
  ContentType,
  groupConversationID,
  JoinSource,
  Role,
  singleConversationID,
} from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { keptMessage } from '../keptMessage'
import type { World } from '../World'
import type { Target } from './Messages'

/**
 * These three get no account in this function, unlike the six people below.
 */
const [ming, hong, gang] = ['1001', '1002', '1003']

/** People whom 小明 meets in groups only; nobody's friends but each other's. */
const [chen, yue, hao, qing, lan, feng] = ['1011', '1012', '1013', '1014', '1015', '1016']
const acquaintances = [
  { id: chen, nickName: '陈晨', phone: '13800000011', gender: 2 },
  { id: yue, nickName: '周岳', phone: '13800000012', gender: 1 },
  { id: hao, nickName: '李浩', phone: '13800000013', gender: 1 },
  { id: qing, nickName: '青青', phone: '13800000014', gender: 2 },
  { id: lan, nickName: '兰姐', phone: '13800000015', gender: 2 },
  { id: feng, nickName: '老冯', phone: '13800000016', gender: 1 },
]

/**
 * Some weeks of everyday life, lived through at the right times of the server's clock, so that every record
 * comes from the same rules as later ones. A time is "days ago, hour:minute".
 */
export function seedChats(world: World) {
  const { im, clock } = world
  // The sum of all clock steps so far, in milliseconds. Taking it from the clock's time gives the
  // real present again, from which "days ago" is counted.
  let moved = 0
  const at = (when: string) => {
    const [days, time] = when.split(' ') as [string, string]
    const [hour, minute] = time.split(':').map(Number) as [number, number]
    // If the real time is 30 June 12:00, '2 13:05' moves the clock back 1 day 22:55 to 28 June. A
    // following '1 20:11' starts again from 30 June and moves it forward 1 day 7:06. Without the
    // subtraction, the days would be counted from the last seeded moment.
    const day = new Date(clock.now() - moved)
    day.setDate(day.getDate() - Number(days))
    // setHours changes day and returns its new timestamp, so the step is negative for a move into
    // the past and positive for one towards the present.
    const step = day.setHours(hour, minute, 0, 0) - clock.now()
    clock.move(step)
    moved += step
  }
  const talk =
    (target: (sender: string) => Target) => (when: string, sender: string, content: string | Content) => {
      // The clock has to move first, so that both the reading and the sending happen at the given
      // time.
      at(when)
      const element = typeof content === 'string' ? text(content) : content
      const { userID = '', groupID } = target(sender)
      // A target holds either a group or the other person; a groupID decides for the group's
      // conversation.
      const conversationID = groupID ? groupConversationID(groupID) : singleConversationID(sender, userID)
      // Whoever answers has just read what came before.
      im.messages.markRead(sender, { conversationID, seq: Number.POSITIVE_INFINITY })
      // The builders below set no clientMsgID, so the random one stays, although element is spread
      // after it.
      const message = { clientMsgID: randomUUID(), ...element }
      return im.messages.send(sender, { message, userID, groupID })
    }
  // Whichever of the two speaks, the other receives: in between(ming, hong), a message from hong
  // goes to ming.
  const between = (one: string, other: string) => talk((sender) => ({ userID: sender === one ? other : one }))
  const within = (groupID: string) => talk(() => ({ groupID }))
  /** Somebody keeps what they have just got. */
  const keep = (userID: string, message: Message) => world.bookmarks.add(userID, keptMessage(message))
  // Reads up to and including the given message and no further, so that later ones can stay
  // unread. Mentions are marked apart from the messages, hence the two calls with the same seq.
  const read = (userID: string, conversationID: string, { seq }: Message) => {
    im.messages.markRead(userID, { conversationID, seq })
    im.messages.seeMentions(userID, { conversationID, seq })
  }

  // The accounts are added before the first move of the clock, and before openGroup makes these
  // people owners and members.
  for (const person of acquaintances) {
    world.accounts.add({ ...person, password: 'abc123', hasRealName: true })
  }
  // Both friendships begin before the first private messages, which are 33 and 30 days old.
  at('40 10:12')
  im.friends.befriend(ming, hong)
  at('38 21:30')
  im.friends.befriend(ming, gang)

  // ---- the hiking group ----

  at('26 19:20')
  const { groupID } = im.groups.create(ming, {
    groupInfo: { groupName: '周末爬山', faceURL: '/media/group/hiking.svg' },
    memberUserIDs: [hong, gang],
  })
  // Hong becomes admin before the notification is edited and messages are featured, both of which
  // are done in hong's name.
  im.groups.setMember(ming, { groupID, userID: hong, roleLevel: Role.admin })
  const hiking = within(groupID)
  const feature = ({ clientMsgID }: Message) =>
    world.featured.add(hong, { groupId: groupID, messageId: clientMsgID })
  hiking('26 19:22', ming, '建个群，以后周末爬山就在这儿约')
  hiking('26 19:25', hong, '终于有组织了')
  // Kept in a variable because the next message quotes it; quote needs the whole message that send
  // returned.
  const first = hiking('26 19:31', gang, '这周六去北高峰？早上七点灵隐寺门口见')
  hiking('26 19:33', hong, quote('七点太早了吧，七点半行不行', first))
  hiking('26 19:34', gang, '行，七点半，谁迟到谁请早饭')
  hiking('26 19:40', ming, '没问题，我带两瓶水和一点面包')
  hiking('24 07:41', gang, mention('@小明 你人呢', [ming, '小明']))
  hiking('24 07:43', ming, '堵在路上了，五分钟！')
  hiking('24 07:44', hong, '早饭有着落了😄')
  // The inner call runs first, so the picture is sent and then kept while the clock still stands
  // at the moment of sending.
  keep(ming, hiking('24 09:52', hong, picture('north-peak', 1600, 1200)))
  hiking('24 09:53', hong, '到顶了，今天能看见西湖')
  hiking('24 12:30', ming, '腿酸，下午躺平')
  hiking('24 12:36', gang, '才三百多米，你该练练了')
  // An edit of the group does not go through talk, so the clock has to be moved by hand.
  at('19 20:02')
  im.groups.edit(hong, {
    groupID,
    notification: '每周六早上七点半集合，下雨顺延到周日。记得带水，穿防滑的鞋。',
  })
  hiking('19 20:05', gang, '收到')
  hiking('19 20:06', ming, '收到，领队辛苦')
  hiking('19 20:07', hong, sticker('go'))
  feature(hiking('17 08:10', gang, picture('bamboo-path', 1200, 1600)))
  hiking('17 08:12', gang, '竹林这段路最舒服，一点都不晒')
  const climb = hiking('17 08:15', gang, film('hill', 8, 129_140))
  feature(climb)
  keep(ming, climb)
  hiking('17 11:47', hong, '山脚那家面馆还开着，片儿川走起')
  hiking('17 11:48', ming, '我要加个荷包蛋')
  hiking('12 21:15', hong, '明天预报有雨，顺延到周日吧')
  hiking('12 21:18', gang, '好，我正好明天加班')
  hiking('10 10:22', ming, picture('tea-field', 1600, 1066))
  hiking('10 10:24', ming, '龙井村的茶园，随手一拍都是壁纸')
  hiking('10 10:31', hong, '拍得不错，发原图给我')
  feature(hiking('5 20:40', gang, '下次走远一点？十里琅珰，大概十二公里'))
  // A mention of everybody takes the same path as one of a person, with 'AtAllTag' in the place of
  // the user id.
  hiking('5 20:44', hong, mention('@所有人 十里琅珰要走四个小时，能去的回个话', ['AtAllTag', '所有人']))
  const yes = hiking('5 20:50', ming, '能去')
  hiking('5 20:52', gang, '我提的，肯定去')
  const seen = hiking('2 13:05', hong, '路线我发在收藏里了，中途有两个补水点')
  hiking('1 20:11', gang, '登山杖我有两根，谁要用')
  hiking('1 20:14', hong, quote('你上次说腿酸，借一根给你？', yes))
  const asked = hiking('1 20:15', hong, mention('@小明 周六你开车还是坐地铁', [ming, '小明']))
  // Ming stops at the message from two days ago, which leaves three later ones, the last of them a
  // mention of ming. Hong and gang read to the end.
  read(ming, groupConversationID(groupID), seen)
  read(hong, groupConversationID(groupID), asked)
  read(gang, groupConversationID(groupID), asked)

  for (const name of ['night', 'laugh', 'got', 'hello']) world.stickers.addDrawn(hong, name)

  // ---- two friends ----

  const withHong = between(ming, hong)
  withHong('33 12:10', hong, '上次借你的那本书看完了吗')
  withHong('33 12:31', ming, '还剩最后一章，周五还你')
  withHong('33 12:32', hong, '不急，慢慢看')
  withHong('22 18:20', ming, '你妈妈生日想好送什么了吗')
  withHong('22 18:24', hong, '看中一条围巾，你帮我参谋一下')
  withHong('22 18:25', hong, picture('scarf', 1200, 1200))
  const grey = withHong('22 18:29', ming, '灰色的好看，百搭')
  withHong('22 18:30', hong, quote('我也觉得，那就它了', grey))
  withHong('8 21:02', ming, '周五晚上的电影票买好了，七点四十')
  withHong('8 21:05', hong, '太好了！我下班直接过去')
  keep(ming, withHong('6 22:16', hong, voice('voice-1', 5, 27_934)))
  withHong('6 22:17', hong, '结局没想到啊')
  const lastSeen = withHong('6 22:19', ming, '我猜到一半，后半段全错😂')
  withHong('1 19:46', hong, '对了，周六爬完山一起吃饭？')
  const dinner = withHong('1 19:47', hong, '我知道一家新开的杭帮菜')
  keep(ming, dinner)
  // One id serves both friends, whoever reads. Ming stops at lastSeen, so hong's two messages
  // about dinner come after ming's reading point.
  const hongChat = singleConversationID(ming, hong)
  read(ming, hongChat, lastSeen)
  read(hong, hongChat, dinner)
  im.messages.set(ming, { conversationID: hongChat, req: { isPinned: true } })

  const withGang = between(ming, gang)
  withGang('30 20:08', gang, '你那个显示器多大的，我也想换一个')
  withGang('30 20:15', ming, '27 寸，4K，看代码很舒服')
  withGang('30 20:16', gang, '链接发我')
  withGang('14 09:30', gang, '晚上打球吗，体育馆六点半')
  withGang('14 09:42', ming, '今天不行，要开会')
  withGang('14 09:43', gang, '那下周三')
  withGang('3 12:01', ming, '上次 AA 的饭钱转你了，看一下')
  const paid = withGang('3 12:20', gang, '收到，谢啦')
  read(ming, singleConversationID(ming, gang), paid)
  read(gang, singleConversationID(ming, gang), paid)

  // ---- two larger groups, one muted, one folded ----

  const openGroup = (when: string, groupName: string, face: string, ownerID: string, members: string[]) => {
    at(when)
    const groupInfo = { groupName, faceURL: `/media/group/${face}.svg`, needVerification: false }
    // The group starts without invited members; the people then join one by one with a code, all
    // after a single move of the clock.
    const group = im.groups.create(ownerID, { groupInfo, memberUserIDs: [] })
    for (const userID of members) {
      im.groups.join(userID, { groupID: group.groupID, reason: '', joinSource: JoinSource.code })
    }
    return group.groupID
  }
  const schoolID = openGroup('35 19:00', '高三（2）班', 'school', chen, [yue, hao, qing, ming])
  const school = within(schoolID)
  school('35 19:12', chen, '毕业十年了，国庆聚一次？')
  school('35 19:13', hao, '必须聚')
  school('35 19:20', ming, '我在杭州，应该能回来')
  const date = school('16 21:33', chen, '暂定 3 号中午，老地方')
  school('4 20:10', qing, '班主任也说来')
  school('4 20:12', yue, '那得订个大包间')
  school('4 20:13', hao, '酒我来带')
  school('1 18:30', chen, '目前报名 21 个人，还没回的抓紧')
  const schoolChat = groupConversationID(schoolID)
  // Ming's reading ends with the date of the reunion, 16 days ago, so the four later messages lie
  // beyond it.
  read(ming, schoolChat, date)
  im.messages.set(ming, { conversationID: schoolChat, req: { recvMsgOpt: 2 } })

  const marketID = openGroup('28 08:30', '小区水果团购', 'market', lan, [feng, qing, ming])
  const market = within(marketID)
  market('28 08:36', lan, '每周三、周六开团，送到 3 号楼门口')
  market('11 10:00', lan, '今天有奉化水蜜桃，59 一箱，12 个')
  market('11 10:21', ming, '要一箱')
  const peaches = market('11 10:25', lan, '好的，记下了')
  market('4 10:00', lan, '今天阳光玫瑰，两串 35')
  market('4 10:18', feng, '两份')
  market('1 10:00', lan, '明天开团：云南蓝莓、海南芒果，要的接龙')
  const marketChat = groupConversationID(marketID)
  // Three messages follow the one about the peaches and lie beyond ming's reading point.
  read(ming, marketChat, peaches)
  // The folding is not a field of its own but travels as JSON text inside ex.
  im.messages.set(ming, { conversationID: marketChat, req: { ex: JSON.stringify({ isFolded: true }) } })

  // Undoes the sum of all steps. Without it the clock would stay at ten o'clock yesterday, the
  // time of the last message.
  clock.move(-moved)
}

/**
 * Only contentType is required; a builder adds the one element that belongs to that type, and talk
 * supplies the id.
 */
type Content = Pick<Message, 'contentType'> & Partial<Message>

/**
 * This and the next two are constants, so seedChats may only be called once the module has
 * finished loading.
 */
const text = (content: string): Content => ({ contentType: ContentType.text, textElem: { content } })

const quote = (words: string, quoteMessage: Message): Content => ({
  contentType: ContentType.quote,
  quoteElem: { text: words, quoteMessage },
})

const mention = (words: string, [atUserID, groupNickname]: [string, string]): Content => ({
  contentType: ContentType.atText,
  atTextElem: {
    text: words,
    atUserList: [atUserID],
    atUsersInfo: [{ atUserID, groupNickname }],
    isAtSelf: false,
  },
})

function sticker(name: string): Content {
  return { contentType: ContentType.face, faceElem: { index: -1, data: `/media/sticker/${name}.svg` } }
}

function picture(name: string, width: number, height: number): Content {
  // One drawing stands for all three sizes, so the original, the large picture and the snapshot
  // share the same URL and dimensions.
  const drawn = { url: `/media/photo/${name}.svg`, width, height, size: 0, type: 'image/svg+xml' }
  return {
    contentType: ContentType.picture,
    pictureElem: { sourcePath: '', sourcePicture: drawn, bigPicture: drawn, snapshotPicture: drawn },
  }
}

function voice(name: string, duration: number, dataSize: number): Content {
  const sourceUrl = `/media/samples/${name}.m4a`
  return { contentType: ContentType.voice, soundElem: { soundPath: '', sourceUrl, dataSize, duration } }
}

/**
 * The video and its still share a name: 'hill' gives hill.mp4 and hill.jpg. The still's dimensions
 * are fixed, so a sample of another shape needs other numbers here.
 */
function film(name: string, duration: number, videoSize: number): Content {
  return {
    contentType: ContentType.video,
    videoElem: {
      videoPath: '',
      videoUrl: `/media/samples/${name}.mp4`,
      videoType: 'video/mp4',
      videoSize,
      duration,
      snapshotPath: '',
      snapshotUrl: `/media/samples/${name}.jpg`,
      snapshotWidth: 540,
      snapshotHeight: 960,
    },
  }
}
