import { CustomType } from '@/core/messaging/CustomType'
import { ContentType } from '@/platform/im_engine/codes'
import { type Message, messageSchema } from '@/platform/im_engine/records'

/** The content of a message. The sender is added by the page that shows it. */
export type Content = Pick<Message, 'contentType'> & Partial<Message>

const text = (content: string): Content => ({ contentType: ContentType.text, textElem: { content } })

function picture(url: string, width: number, height: number): Content {
  const taken = { url, width, height, size: 0, type: '' }
  const pictureElem = { sourcePath: '', sourcePicture: taken, bigPicture: taken, snapshotPicture: taken }
  return { contentType: ContentType.picture, pictureElem }
}

const video = (name: string, duration: number, snapshotWidth: number, snapshotHeight: number): Content => ({
  contentType: ContentType.video,
  videoElem: {
    videoPath: '',
    videoUrl: `/media/samples/${name}.mp4`,
    videoType: 'video/mp4',
    videoSize: 0,
    duration,
    snapshotPath: '',
    snapshotUrl: `/media/samples/${name.split('-')[0]}.jpg`,
    snapshotWidth,
    snapshotHeight,
  },
})

const file = (fileName: string, fileSize: number): Content => ({
  contentType: ContentType.file,
  fileElem: { filePath: '', sourceUrl: `/media/samples/${fileName}`, fileName, fileSize },
})

const custom = (payload: object): Content => ({
  contentType: ContentType.custom,
  customElem: { data: JSON.stringify(payload), extension: '', description: '' },
})

const quote = (words: string, quoted: Content): Content => ({
  contentType: ContentType.quote,
  quoteElem: {
    text: words,
    quoteMessage: messageSchema.parse({ ...quoted, clientMsgID: words, senderNickname: '小刚' }),
  },
})

const START = new Date('2026-05-09T14:00+08:00').getTime()
const HOUR_MS = 3_600_000

const notice = (contentType: number, detail: object): Content => ({
  contentType,
  notificationElem: { detail: JSON.stringify(detail) },
})

const person = (userID: string, nickname: string) => ({ userID, nickname, faceURL: '' })
const [hong, gang] = [person('1002', '小红'), person('1003', '小刚')]
const route = '十里琅珰徒步路线与补水点说明.pdf'

// Text messages, named by what each of them shows.

export const texts = {
  short: text('周六七点半，北高峰见'),
  long: text(
    '路线发你了：先坐地铁到黄龙体育中心，再换公交到灵隐，步行十分钟就到山脚。\n\n记得带水和一件薄外套，山顶风大。',
  ),
  links: text('报名在 https://example.com/hiking/2026?from=chat ，装备清单看 www.example.com/gear'),
  markup: text('<b>粗体</b> & <img src=x onerror=alert(1)> 都只是文字'),
  mention: {
    contentType: ContentType.atText,
    atTextElem: {
      text: '@小明 你开车还是坐地铁',
      atUserList: ['1001'],
      atUsersInfo: [{ atUserID: '1001', groupNickname: '小明' }],
      isAtSelf: false,
    },
  },
  quote: quote(
    '七点太早了吧，七点半行不行',
    text('这周六去北高峰？早上七点灵隐寺门口见，迟到的请大家吃早饭'),
  ),
  quotedPicture: quote('这张拍得好', picture('/media/photo/tea-field.svg', 1600, 1066)),
  quotedVideo: quote('声音也很清楚', video('sea-wide', 8, 960, 540)),
  quotedFile: quote('第二页有个错字', file(route, 1_834_000)),
  voice: {
    contentType: ContentType.voice,
    soundElem: { soundPath: '', sourceUrl: '/media/samples/voice-1.m4a', dataSize: 27_934, duration: 5 },
  },
} satisfies Record<string, Content>

export const media = {
  wide: picture('/media/samples/sea.jpg', 4000, 3000),
  high: picture('/media/samples/hill.jpg', 3000, 4000),
  tower: picture('/media/photo/bamboo-path.svg', 1000, 10_000),
  small: picture('/media/group/hiking.svg', 60, 40),
  unmeasured: picture('/media/samples/camp.jpg', 0, 0),
  lost: picture('/media/photo/lost.svg', 1600, 1200),
  video: video('sea-wide', 8, 960, 540),
  highVideo: video('hill', 75, 540, 960),
  face: { contentType: ContentType.face, faceElem: { index: 3, data: '' } },
  sticker: { contentType: ContentType.face, faceElem: { index: -1, data: '/media/sticker/hello.svg' } },
} satisfies Record<string, Content>

export const cards = {
  file: file(route, 1_834_000),
  shortFile: file('报名表.xlsx', 1024),
  card: { contentType: ContentType.card, cardElem: { ...gang, ex: '' } },
  location: {
    contentType: ContentType.location,
    locationElem: { latitude: 30.2416, longitude: 120.0967, description: '灵隐寺(公交站)' },
  },
  meetingInvitation: custom({
    customType: CustomType.meetingInvitation,
    data: { meetingName: '周末路线讨论', startTime: START, endTime: START + HOUR_MS },
  }),
  meetingShare: custom({
    customType: CustomType.meetingShare,
    data: { meetingName: '周末路线讨论', startTime: START },
  }),
  gift: custom({
    customType: CustomType.gift,
    title: '期权转增 | 共创长期价值',
    content: '快来来领取你的计筹吧～',
    id: '1',
  }),
  redEnvelope: custom({
    customType: CustomType.redEnvelope,
    title: '美女姐姐发出的红包快来领取吧～',
    content: '恭喜发财，大吉大利',
    shareCode: '1',
  }),
  miniProgram: custom({
    customType: CustomType.miniProgram,
    title: '爬山报名',
    content: '每周六早上七点半集合',
    imageUrl: '/media/photo/north-peak.svg',
  }),
} satisfies Record<string, Content>

const revoked = { revokerID: '1002', revokerNickname: '小红', sourceMessageSenderNickname: '小刚' }

/** Notices that the server or this device writes into a chat. */
export const notices = {
  announcement: notice(ContentType.announcement, {
    opUser: hong,
    group: { notification: '每周六早上七点半集合，下雨顺延到周日。\n记得带水，穿防滑的鞋。' },
  }),
  newFriends: notice(ContentType.friendAdded, {}),
  newGroup: notice(ContentType.groupCreated, { opUser: hong }),
  invited: notice(ContentType.memberInvited, { opUser: hong, invitedUserList: [gang, person('', '小明')] }),
  muted: notice(ContentType.memberMuted, { opUser: hong, mutedUser: gang, mutedSeconds: 90 }),
  renamed: notice(ContentType.groupRenamed, {
    opUser: hong,
    group: { groupName: '周末爬山（名字长得要换行的一个群）' },
  }),
  revoked: notice(ContentType.revoked, { ...revoked, sourceMessageSendID: '1002' }),
  revokedByAdmin: notice(ContentType.revoked, {
    ...revoked,
    revokerRole: 60,
    sourceMessageSendID: '1003',
  }),
  call: custom({ customType: CustomType.callRecord, data: { state: 'hangup', duration: 65 } }),
  pinned: custom({ customType: CustomType.pinned }),
  newAdmin: custom({ customType: CustomType.adminAdded, text: '已将小刚添加为管理员' }),
} satisfies Record<string, Content>

/** The notices that tell why the user's own message didn't arrive. */
export const failures = {
  refused: custom({ customType: CustomType.refusedByPeer }),
  notFriends: custom({ customType: CustomType.notFriends }),
  removed: custom({ customType: CustomType.removedFromGroup }),
  dismissed: custom({ customType: CustomType.groupDismissed }),
} satisfies Record<string, Content>
