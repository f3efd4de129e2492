import * as z from 'zod/mini'
import { spokenWords } from '../../media/spokenWords'
import { Refusal } from '../../world/Refusal'
import { id } from '../inputs'
import { route } from '../route'

/** Turns recordings in the operator's storage into text. Nothing else is ever fetched. */
export const speechRoutes = [
  route('GET /app/im/submitTask', z.object({ fileLink: z.string() }), async ({ user, input, world }) => {
    const recording = world.storage.at(input.fileLink)
    if (!recording) throw new Refusal('录音文件不存在')
    return world.transcripts.add(user.id, { sentences: await spokenWords(recording) }).id
  }),

  route('GET /app/im/getTaskResult', z.object({ taskId: id }), ({ user, input, world }) => {
    const { sentences } = world.transcripts.get(user.id, input.taskId)
    return JSON.stringify({ Sentences: sentences.map((Text) => ({ Text })) })
  }),
]
