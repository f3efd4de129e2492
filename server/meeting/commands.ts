import * as z from 'zod/mini'
import { RecordingViewMode } from '@/api/records/meeting/MeetingRecording'
import type { Role, Room } from '../world/meetings/Room'
import { own } from '../world/own'

type Command = (room: Room, userId: string, body: unknown) => void

const id = z.string().check(z.minLength(1))
const target = z.object({ targetUserId: id })
const isOn = z.optional(z.boolean())
const stream = {
  hasAudio: isOn,
  hasVideo: isOn,
  streamType: z.optional(z.enum(['camera', 'screen'])),
}

/** What only `roles` may do; from others it is passed over, since phones offer it to nobody else. */
function command<S extends z.ZodMiniType>(
  roles: Role[],
  schema: S,
  run: (room: Room, userId: string, body: z.output<S>) => void,
): Command {
  return (room, userId, body) => {
    if (roles.includes(room.roleOf(userId))) run(room, userId, z.parse(schema, body))
  }
}

const all: Role[] = ['host', 'admin', 'guest']
const leaders: Role[] = ['host', 'admin']

/** What those who sit in a room ask for, by the destination of their frames. Only joining stands beside it. */
const commands: Record<string, Command> = {
  '/app/room/leave': command(all, z.unknown(), (room, userId) => room.leave(userId)),
  '/app/stream/publish': command(
    all,
    z.object({ ...stream, streamUrl: z.optional(z.string()) }),
    (room, userId, published) => room.publish(userId, published),
  ),
  '/app/stream/unpublish': command(all, z.unknown(), (room, userId) => room.unpublish(userId)),
  '/app/stream/update': command(
    all,
    z.object({ ...stream, nickname: z.optional(z.string()) }),
    (room, userId, update) => room.update(userId, update),
  ),
  '/app/room/chat': command(
    all,
    z.object({
      content: z.string(),
      senderName: z.optional(z.string()),
      senderAvatar: z.nullish(z.string()),
    }),
    (room, userId, line) => room.say(userId, line),
  ),
  '/app/room/chat/history': command(
    all,
    z.object({ limit: z._default(z.int().check(z.positive()), 100) }),
    (room, userId, { limit }) => room.tellChat(userId, limit),
  ),
  '/app/room/mute': command(
    leaders,
    z.object({ muted: z.boolean(), targetUserId: z.optional(id) }),
    (room, _, { muted, targetUserId }) => room.mute(muted, targetUserId),
  ),
  '/app/room/chatMute': command(
    leaders,
    z.extend(target, { chatMuted: z.boolean() }),
    (room, userId, { targetUserId, chatMuted }) => room.silence(userId, targetUserId, chatMuted),
  ),
  '/app/room/blacklist': command(leaders, target, (room, userId, { targetUserId }) => {
    if (room.roleOf(targetUserId) !== 'host') room.ban(userId, targetUserId)
  }),
  '/app/room/remove': command(leaders, target, (room, _, { targetUserId }) => {
    if (room.roleOf(targetUserId) !== 'host') room.remove(targetUserId)
  }),
  '/app/room/setRole': command(
    ['host'],
    z.extend(target, { role: z.enum(['admin', 'guest']) }),
    (room, userId, { targetUserId, role }) => room.setRole(userId, targetUserId, role),
  ),
  '/app/room/transferHost': command(leaders, z.object({ newHostId: id }), (room, _, { newHostId }) => {
    if (room.has(newHostId)) room.transferHost(newHostId)
  }),
  '/app/room/end': command(leaders, z.unknown(), (room) => room.end()),
  '/app/room/transcription/start': command(all, z.unknown(), (room, userId) =>
    room.transcription?.start(userId),
  ),
  '/app/room/transcription/stop': command(all, z.unknown(), (room) => room.transcription?.stop()),
  '/app/room/recording/start': command(
    leaders,
    z.object({ viewMode: RecordingViewMode, multiStream: z._default(z.boolean(), false) }),
    (room, userId, wanted) => room.recording?.start(userId, wanted),
  ),
  '/app/room/recording/pause': command(leaders, z.unknown(), (room) => room.recording?.pause()),
  '/app/room/recording/resume': command(leaders, z.unknown(), (room) => room.recording?.resume()),
  '/app/room/recording/stop': command(leaders, z.unknown(), (room) => room.recording?.stop()),
  '/app/screenShare/forceStop': command(leaders, target, (room, _, { targetUserId }) =>
    room.stopShare(targetUserId),
  ),
}

export const commandAt = (destination: string): Command | undefined => own(commands, destination)
