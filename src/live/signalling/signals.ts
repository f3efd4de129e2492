import * as z from 'zod/mini'
import {
  amount,
  filled,
  flagOf,
  id,
  listOf,
  listOrNull,
  needed,
  onlyTrue,
  orNull,
  text,
  textOf,
} from '@/api/records/atoms'
import { RecordingStatus, RecordingViewMode } from '@/api/records/meeting/MeetingRecording'
import { MeetingSummary } from '@/api/records/meeting/MeetingSummary'
import { TranscriptionSegment } from '@/api/records/meeting/TranscriptionSegment'

/*
 * Servers and phones of several makes write these signals. So each value is read for itself: one that can't be read
 * counts as not told, and takes nothing from the others. Only without the value that a signal is about, such as
 * `muted`, is the signal left out as a whole.
 */

const word = textOf(null)
const yesOrNo = flagOf(null)
/** What a signal decides; no where it isn't told. */
const decision = filled(z.boolean(), false)

/** Takes the value of `key` from the first of these names that has one. */
const named = <T>(key: string, names: [string, string], schema: z.ZodMiniType<T>) =>
  z.pipe(
    z.transform((given) => {
      if (typeof given !== 'object' || !given) return given
      const [first, second] = names.map((name) => Reflect.get(given, name))
      return { ...given, [key]: first ?? second }
    }),
    schema,
  )

const ROLES = ['host', 'admin', 'guest'] as const
/** In small or in capital letters. Servers with other words leave it open who leads. */
const role = z.pipe(
  word,
  z.transform((told) => ROLES.find((one) => one === told?.toLowerCase()) ?? null),
)

/** A person in the room, as far as the signal describes them. */
const user = {
  nickname: word,
  faceUrl: word,
  hasAudio: yesOrNo,
  hasVideo: yesOrNo,
  /** "camera" or "screen". */
  streamType: word,
  role,
}
export const MeetingSignalUser = z.object({ userId: needed, ...user, chatMuted: onlyTrue })
export type MeetingSignalUser = z.infer<typeof MeetingSignalUser>

const aboutUser = z.object({ userId: needed, ...user, chatMuted: yesOrNo })
/** What a signal says of a person. What it leaves out is null. */
export type ToldUser = z.infer<typeof aboutUser>
/** Whether a person surely sends. Phones that come back after a cut tell only that microphone or camera is open. */
export const isOpen = ({ hasAudio, hasVideo }: Partial<ToldUser>) => hasAudio === true || hasVideo === true

const nothing = z.object({})
/** Whether one person or everybody is muted. Another word would mute nobody. */
const muteType = filled(z.string().check(z.regex(/^(single|all)$/)), 'single')
/** Who did something, and to whom. */
const target = { userId: word, targetUserId: needed }
const sharer = z.object({ screenSharerId: text })

const MeetingChatMessage = named(
  'messageId',
  ['messageId', 'id'],
  z.object({
    /** Empty when the server gave none. */
    messageId: id,
    senderId: id,
    senderName: text,
    senderAvatar: word,
    content: text,
    /** In ms since 1970; null when the server doesn't tell it. */
    timestamp: amount,
  }),
)
export type MeetingChatMessage = z.infer<typeof MeetingChatMessage>

const recording = z.object({
  userId: word,
  nickname: word,
  viewMode: orNull(RecordingViewMode),
  multiStream: yesOrNo,
  startTs: amount,
  ossUrl: word,
  duration: amount,
})

/** The signals that the server sends to a room, by their `action`. */
export const signals = {
  roomUsers: z.pipe(
    z.object({ users: listOf(MeetingSignalUser), publishingUserIds: listOrNull(needed) }),
    // Where the server doesn't say who sends, anybody may.
    z.transform(({ users, publishingUserIds }) => ({
      users,
      publishingUserIds: users
        .filter((user) => isOpen(user) || (publishingUserIds?.includes(user.userId) ?? true))
        .map(({ userId }) => userId),
    })),
  ),
  userJoined: aboutUser,
  userLeft: aboutUser,
  streamPublished: aboutUser,
  streamUnpublished: aboutUser,
  /** Some servers put the changed fields into `stream`. Those values are used then. */
  streamUpdate: z.pipe(
    z.transform((given) => {
      const { stream, ...message } = Object(given)
      if (typeof stream !== 'object' || !stream) return message
      const { hasAudio, hasVideo, streamType = message.streamType } = stream
      return { ...message, hasAudio, hasVideo, streamType }
    }),
    aboutUser,
  ),
  screenShareStarted: sharer,
  screenShareStopped: sharer,
  /** `screenSharerId` is the person who shares instead from now on, if there is one. */
  screenShareForceStop: z.object({ screenSharerId: word, forcedStopUserId: word }),
  roomDestroyed: nothing,
  meetingStarted: nothing,
  meetingEnded: nothing,
  meetingEndingSoon: nothing,
  /** `userId` is the person who is muted. */
  muteUser: z.pipe(
    z.transform((given) => {
      const message = Object(given)
      return 'userId' in message ? message : { ...message, userId: message.targetUserId }
    }),
    z.object({ userId: word, muteType, muted: decision }),
  ),
  userRemoved: named('userId', ['targetUserId', 'userId'], z.object({ userId: needed })),
  hostTransferred: z.object({ newHostId: needed }),
  chatMessage: MeetingChatMessage,
  chatHistory: z.object({ chatMessages: listOf(MeetingChatMessage) }),
  userBlacklisted: z.object({ ...target, blacklisted: decision }),
  userChatMuted: z.object({ ...target, chatMuted: decision }),
  roleChanged: z.object({
    ...target,
    role: z.pipe(
      role,
      z.transform((role) => role ?? 'guest'),
    ),
  }),
  joinRejected: z.object({ userId: word, reason: word }),
  transcriptionStarted: z.object({ startedBy: word }),
  transcriptionStopped: nothing,
  transcriptionUpdate: z.object({ segments: listOf(TranscriptionSegment) }),
  transcriptionStatus: z.object({
    active: decision,
    startedBy: word,
    recentSegments: listOf(TranscriptionSegment),
  }),
  summaryReady: z.object({ summary: MeetingSummary }),
  recordingStarted: recording,
  recordingPaused: recording,
  recordingResumed: recording,
  recordingStopped: recording,
  recordingReady: recording,
  recordingFailed: recording,
  recordingGranted: recording,
  recordingRevoked: recording,
  /** The recording shows one person from now on. */
  recordingLockUser: recording,
  /** Tells people who enter the room later whether somebody records. */
  recordingStatus: z.object({ userId: word, recordingStatus: orNull(RecordingStatus) }),
}

export type Signals = { [Action in keyof typeof signals]: z.output<(typeof signals)[Action]> }
export type SignalHandlers = { [Action in keyof Signals]?: (signal: Signals[Action]) => void }
