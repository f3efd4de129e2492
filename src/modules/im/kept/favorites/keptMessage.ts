import { jsonOf, partOf } from '@/api/records/atoms'
import { messageSchema } from '@/platform/im_engine/records'

/** The kept message: an object, or JSON, which some versions have put into JSON once more. null if it can't be read. */
export const keptMessage = partOf(jsonOf(jsonOf(messageSchema)))
