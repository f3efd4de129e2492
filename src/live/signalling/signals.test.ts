import { expect, it } from 'vitest'
import * as z from 'zod/mini'
import { type Signals, signals } from './signals'

const hong = { userId: '1002', nickname: '小红' }

it.each<[string, keyof Signals, object, object]>([
  [
    'roles in any letters, and none for any other word',
    'roomUsers',
    { users: ['HOST', 'Admin', 'speaker', null].map((role) => ({ ...hong, role })) },
    { users: [{ role: 'host' }, { role: 'admin' }, { role: null }, { role: null }] },
  ],
  ['a new role in capitals', 'roleChanged', { targetUserId: '1', role: 'ADMIN' }, { role: 'admin' }],
  ['a role that nobody knows', 'roleChanged', { targetUserId: '1', role: 'speaker' }, { role: 'guest' }],
  [
    'a list with somebody who has no name',
    'roomUsers',
    { users: [{ nickname: '小刚' }, 7, { ...hong, faceUrl: null, hasAudio: [], chatMuted: null }] },
    { users: [{ ...hong, faceUrl: null, hasAudio: null, chatMuted: false }] },
  ],
  [
    'who sends, also if only an open device tells it',
    'roomUsers',
    { users: [{ userId: 1 }, { userId: 2, hasVideo: true }, { userId: 3 }], publishingUserIds: [1, null] },
    { publishingUserIds: ['1', '2'] },
  ],
  [
    'everybody as sending where no list says who does',
    'roomUsers',
    { users: [{ userId: '1' }, { userId: '2', hasAudio: false }], publishingUserIds: null },
    { publishingUserIds: ['1', '2'] },
  ],
  [
    'a stream’s new state in a part of its own',
    'streamUpdate',
    { ...hong, hasAudio: true, streamType: 'screen', stream: { hasVideo: false } },
    { ...hong, hasAudio: null, hasVideo: false, streamType: 'screen' },
  ],
  [
    'who is muted under either name',
    'muteUser',
    { targetUserId: '1', muted: true },
    { userId: '1', muteType: 'single' },
  ],
  ['nobody muted', 'muteUser', { userId: null, targetUserId: '1' }, { userId: null, muted: false }],
  ['who is removed under either name', 'userRemoved', { targetUserId: null, userId: '1' }, { userId: '1' }],
  [
    'chat lines with an id under either name, without a time or with one in a text',
    'chatHistory',
    { chatMessages: [{ id: 7, timestamp: 'gestern' }, { messageId: '8', timestamp: '1800' }, null] },
    {
      chatMessages: [
        { messageId: '7', timestamp: null },
        { messageId: '8', timestamp: 1800 },
      ],
    },
  ],
  ['no chat lines', 'chatHistory', {}, { chatMessages: [] }],
  [
    'sentences without the one that can’t be read',
    'transcriptionUpdate',
    { segments: ['喂', { segmentId: 's1' }] },
    { segments: [{ segmentId: 's1' }] },
  ],
  [
    'a recording in a form that only newer servers know',
    'recordingStarted',
    { viewMode: 'wall', multiStream: 1 },
    { viewMode: 'followHost' },
  ],
])('reads %s', (_, action, given, expected) => {
  expect(z.parse<z.ZodMiniType>(signals[action], given)).toMatchObject(expected)
})
