import * as z from 'zod/mini'
import { id, listOf, orEmpty, text } from '@/api/records/atoms'
import { mapPoint } from '@/modules/im/messages/media/mapPoint'
import type { Position } from '@/platform/currentPosition'
import { settings } from '@/settings'

const PATIENCE_MS = 10_000
const ROWS = '30'

export interface FoundPlace extends Position {
  name: string
  /** "" if the provider knows none, like `distance`. */
  address: string
  /** In whole metres. */
  distance: string
}

const Poi = z.object({
  name: text,
  address: text,
  location: z.string().check(z.regex(/^-?\d+(\.\d+)?,-?\d+(\.\d+)?$/)),
  distance: id,
})
const Places = z.object({ pois: listOf(Poi) })
const Address = z.object({ regeocode: orEmpty(z.object({ formatted_address: text })) })

/** Asks the map provider for places. Failures give empty results, for which the callers have their own texts. */
export const placeSearch = {
  /** The address of a place; "" if there is none. */
  async addressOf(point: Position): Promise<string> {
    const query = { location: at(point), extensions: 'all', poilimit: ROWS }
    return (await ask('/v3/geocode/regeo', query, Address))?.regeocode.formatted_address ?? ''
  },

  /** The places within a kilometre. */
  near: (point: Position) =>
    places('/v3/place/around', { location: at(point), page: '1', offset: ROWS, radius: '1000' }),

  /** The places whose names contain the keywords. */
  named: (keywords: string) => places('/v3/place/text', { keywords, page: '1', offset: ROWS }),
}

const at = ({ latitude, longitude }: Position) => mapPoint(latitude, longitude)

async function places(path: string, query: Record<string, string>): Promise<FoundPlace[]> {
  const { pois } = (await ask(path, query, Places)) ?? { pois: [] }
  return pois.map(({ location, ...place }) => {
    const [longitude, latitude] = location.split(',').map(Number) as [number, number]
    return { ...place, latitude, longitude }
  })
}

/** Failures aren't logged: the error could contain the address of the request, and with it the secret key. */
async function ask<T>(path: string, query: Record<string, string>, answer: z.ZodMiniType<T>) {
  const all = new URLSearchParams({ key: settings.mapKey, ...query, output: 'json' })
  try {
    const response = await fetch(`${settings.mapUrl}${path}?${all}`, {
      signal: AbortSignal.timeout(PATIENCE_MS),
    })
    return answer.parse(await response.json())
  } catch {
    return undefined
  }
}
