import * as z from 'zod/mini'
import { filled, flag, listOf, orNull, text, truncated } from '@/api/records/atoms'
import { RecordingStatus, RecordingViewMode } from '@/api/records/meeting/MeetingRecording'
import { MeetingSummary } from '@/api/records/meeting/MeetingSummary'
import { TranscriptionSegment } from '@/api/records/meeting/TranscriptionSegment'

const ROLES = ['host', 'admin', 'guest'] as const
/** Servers write the role in small or in capital letters. Whoever has another one is a guest. */
const role = z.pipe(
  orNull(text),
  z.transform((word) =>
    word === null ? null : (ROLES.find((one) => one === word.toLowerCase()) ?? 'guest'),
  ),
)

/** A person in the room, as far as the signal describes them. */
const user = {
  userId: text,
  nickname: orNull(z.string()),
  faceUrl: orNull(z.string()),
  hasAudio: orNull(z.boolean()),
  hasVideo: orNull(z.boolean()),
  /** "camera" or "screen". */
  streamType: orNull(z.string()),
  role,
}
export const MeetingSignalUser = z.object({ ...user, chatMuted: flag })
export type MeetingSignalUser = z.infer<typeof MeetingSignalUser>

const aboutUser = z.object({ ...user, chatMuted: orNull(z.boolean()) })
/** What a signal says of a person. What it leaves out is null. */
export type ToldUser = z.infer<typeof aboutUser>
/** Whether somebody sends, by what their stream contains. Some phones and servers don't tell more of it. */
export const sends = ({ hasAudio, hasVideo }: Partial<ToldUser>) => hasAudio === true || hasVideo === true

const nothing = z.object({})
const target = { userId: orNull(z.string()), targetUserId: orNull(z.string()) }
const segments = filled(z.array(TranscriptionSegment), [])
const sharer = z.object({ screenSharerId: text })

const MeetingChatMessage = z.pipe(
  z.transform((given) => ({ ...Object(given), messageId: Object(given).messageId ?? Object(given).id })),
  z.object({
    /** Empty when the server gave none. */
    messageId: text,
    senderId: text,
    senderName: text,
    senderAvatar: orNull(z.string()),
    content: text,
    timestamp: z.pipe(
      z.transform((value: unknown) => value ?? Date.now()),
      z.int(),
    ),
  }),
)
export type MeetingChatMessage = z.infer<typeof MeetingChatMessage>

const recording = z.object({
  userId: orNull(z.string()),
  nickname: orNull(z.string()),
  viewMode: orNull(RecordingViewMode),
  multiStream: orNull(z.boolean()),
  startTs: orNull(truncated(0)),
  ossUrl: orNull(z.string()),
  duration: orNull(truncated(0)),
})

/** The signals that the server sends to a room, by their `action`. */
export const signals = {
  roomUsers: z.pipe(
    z.object({
      users: filled(z.array(MeetingSignalUser), []),
      publishingUserIds: filled(z.array(z.string()), []),
    }),
    z.transform(({ users, publishingUserIds }) => ({
      users,
      publishingUserIds: [...publishingUserIds, ...users.filter(sends).map(({ userId }) => userId)],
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
  screenShareForceStop: z.object({
    screenSharerId: orNull(z.string()),
    forcedStopUserId: orNull(z.string()),
  }),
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
    z.object({ userId: orNull(z.string()), muteType: filled(z.string(), 'single'), muted: flag }),
  ),
  userRemoved: z.pipe(
    z.transform((given) => ({ userId: Object(given).targetUserId ?? Object(given).userId })),
    z.object({ userId: orNull(z.string()) }),
  ),
  hostTransferred: z.object({ newHostId: z.string() }),
  chatMessage: MeetingChatMessage,
  chatHistory: z.object({ chatMessages: listOf(MeetingChatMessage) }),
  userBlacklisted: z.object({ ...target, blacklisted: flag }),
  userChatMuted: z.object({ ...target, chatMuted: flag }),
  roleChanged: z.object({ ...target, role: filled(role, 'guest') }),
  joinRejected: z.object({ userId: orNull(z.string()), reason: orNull(z.string()) }),
  transcriptionStarted: z.object({ startedBy: orNull(z.string()) }),
  transcriptionStopped: nothing,
  transcriptionUpdate: z.object({ segments: z.array(TranscriptionSegment) }),
  transcriptionStatus: z.object({
    active: flag,
    startedBy: orNull(z.string()),
    recentSegments: segments,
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
  /** Tells people who enter the room later whether somebody records. */
  recordingStatus: z.object({ userId: orNull(z.string()), recordingStatus: orNull(RecordingStatus) }),
}

export type Signals = { [Action in keyof typeof signals]: z.output<(typeof signals)[Action]> }
export type SignalHandlers = { [Action in keyof Signals]?: (signal: Signals[Action]) => void }
