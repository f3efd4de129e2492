import { expect, it } from 'vitest'
import * as z from 'zod/mini'
import { MeetingRecording } from './MeetingRecording'
import { MeetingSummary } from './MeetingSummary'
import { TranscriptionSegment } from './TranscriptionSegment'

it.each<[string, z.ZodMiniType<unknown>, object, object]>([
  [
    'a list in a text',
    MeetingSummary,
    { topics: '[{"title":"A"},7]' },
    { topics: [{ title: 'A', detail: '' }] },
  ],
  ['no list at all', MeetingSummary, { topics: 'none', decisions: 3 }, { topics: [], decisions: [] }],
  [
    'another name',
    MeetingSummary,
    { summary: '好', participantsJson: [5] },
    { overview: '好', participants: ['5'] },
  ],
  [
    'a date',
    MeetingSummary,
    { createTime: '2026-03-05 09:07' },
    { generatedAt: Date.parse('2026-03-05T09:07') },
  ],
  ['a word not known', MeetingRecording, { id: 42, status: 'Merging' }, { id: '42', status: 'deleted' }],
  ['a text for yes', TranscriptionSegment, { isFinal: 'TRUE' }, { isFinal: true }],
  ['a text for no', TranscriptionSegment, { isFinal: 'yes' }, { isFinal: false }],
  ['nothing for yes', TranscriptionSegment, { isFinal: null }, { isFinal: true }],
])('reads %s', (_, schema, given, expected) => {
  expect(z.parse(schema, given)).toMatchObject(expected)
})
