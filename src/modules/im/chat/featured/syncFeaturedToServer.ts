import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { FeaturedMessage } from '@/api/catalogue/messaging'
import { id, jsonOf } from '@/api/records/atoms'
import { keptMessage } from '@/modules/im/kept/favorites/keptMessage'
import { exFields } from '@/modules/im/records/exFields'
import { imEngine } from '@/platform/im_engine'
import type { GroupInfo } from '@/platform/im_engine/records'
import { featuredMessageOf } from './featuredMessageOf'

/** Groups used to store their featured messages in their own `ex`, where others keep other values. */
const Ex = jsonOf(z.object({ essenceList: z.array(z.unknown()) }))
const Entry = z.object({ sendID: id, groupID: id, message: keptMessage })

/** The groups whose list is being moved now. */
const moving = new Set<string>()

/** Moves the featured messages that a group still has in its `ex` to the server. Answers whether there were any. */
export async function syncFeaturedToServer({ groupID, ex }: GroupInfo): Promise<boolean> {
  const { data } = z.safeParse(Ex, ex)
  if (!data || moving.has(groupID)) return false
  const list = data.essenceList.flatMap(featured)
  if (list.length === 0) return false

  moving.add(groupID)
  try {
    await Apis.imGroupFeaturedAddBatch({ list }, { quiet: true })
    await imEngine.setGroupInfo({ groupID, ex: exFields.merge(ex, { essenceList: undefined }) })
    return true
  } catch (error) {
    // It is tried again when somebody opens the chat the next time.
    console.warn('Moving the featured messages of a group:', error)
    return false
  } finally {
    moving.delete(groupID)
  }
}

function featured(entry: unknown): FeaturedMessage[] {
  const { data } = z.safeParse(Entry, entry)
  if (!data?.sendID || !data.groupID || !data.message) return []
  return [{ ...featuredMessageOf(data.message, data.groupID), belongUserId: data.sendID }]
}
