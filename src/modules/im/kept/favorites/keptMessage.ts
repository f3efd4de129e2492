import { jsonOf, partOf } from '@/api/records/atoms'
import { messageSchema } from '@/platform/im_engine/records'

/** The message as it was kept: a record, or JSON, which some have written as JSON once more. null: it can't be read. */
export const keptMessage = partOf(jsonOf(jsonOf(messageSchema)))
