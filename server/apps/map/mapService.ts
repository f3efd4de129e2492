import type { FastifyReply, FastifyRequest } from 'fastify'
import type { Door } from '../../startServer'
import { escaped } from '../../world/mall/pictures/Pen'
import { type Point, spotOf } from './mercator'
import { addressOf, namesAt, type Place, placesAround, placesNamed } from './places'
import { drawStreets, type Piece, worldSize } from './streets'

type Query<Name extends string> = FastifyRequest<{ Querystring: Partial<Record<Name, string>> }>

const TILE = 256
const STATIC = { width: 220, height: 120, zoom: 16 }
const MOST_PLACES = 30

/** The map provider: tiles, pictures of a place, and what is there. */
export const mapService: Door = (app) => {
  /** Where each network address last looked around. A search by name doesn't say where its phone is. */
  const lookedAt = new Map<string, Point>()

  app.get('/appmaptile', ({ query }: Query<'x' | 'y' | 'z'>, reply) => {
    const [x, y, zoom] = [Number(query.x), Number(query.y), Number(query.z)]
    const count = 2 ** zoom
    if (
      ![x, y, zoom].every(Number.isInteger) ||
      zoom < 0 ||
      zoom > 19 ||
      x < 0 ||
      x >= count ||
      y < 0 ||
      y >= count
    )
      return reply.code(400).send()
    const piece = { x: x / count, y: y / count, width: TILE, height: TILE, zoom }
    return sendPicture(reply, piece, drawStreets(piece) + drawNames(piece))
  })

  app.get('/v3/staticmap', ({ query }: Query<'location'>, reply) => {
    const point = readPoint(query.location)
    if (!point) return reply.code(400).send()
    const { x, y } = spotOf(point)
    const { width, height, zoom } = STATIC
    const size = worldSize(zoom)
    const piece = { ...STATIC, x: x - width / 2 / size, y: y - height / 2 / size }
    return sendPicture(reply, piece, drawStreets(piece) + PIN)
  })

  app.get('/v3/geocode/regeo', ({ query }: Query<'location'>) => {
    const point = readPoint(query.location)
    return point ? { regeocode: { formatted_address: addressOf(point), pois: [] } } : {}
  })

  app.get('/v3/place/around', ({ query, ip }: Query<'location' | 'radius'>) => {
    const point = readPoint(query.location)
    if (point) lookedAt.set(ip, point)
    return {
      pois: point
        ? placesAround(point, Number(query.radius) || 0)
            .slice(0, MOST_PLACES)
            .map(view)
        : [],
    }
  })

  app.get('/v3/place/text', ({ query, ip }: Query<'keywords'>) => ({
    pois: query.keywords ? placesNamed(query.keywords, lookedAt.get(ip)).slice(0, MOST_PLACES).map(view) : [],
  }))
}

/** Reads a point from "longitude,latitude". */
function readPoint(location = ''): Point | undefined {
  const [longitude = Number.NaN, latitude = Number.NaN] = location.split(',').map(Number)
  return Math.abs(longitude) <= 180 && Math.abs(latitude) <= 85 ? { latitude, longitude } : undefined
}

const view = ({ name, address, latitude, longitude, distance }: Place & { distance?: number }) => ({
  name,
  address,
  location: `${longitude.toFixed(6)},${latitude.toFixed(6)}`,
  distance: distance?.toString(),
})

const PIN =
  '<path d="M110 60c-5-8-9-11-9-17a9 9 0 0 1 18 0c0 6-4 9-9 17z" fill="#f0483e"/><circle cx="110" cy="43" r="3.4" fill="#fff"/>'

/** Draws the names of places. A name that reaches over the edge is drawn on the neighbouring piece too. */
function drawNames({ x, y, width, height, zoom }: Piece): string {
  return namesAt(zoom)
    .map((place) => {
      const spot = spotOf(place)
      const [across, down] = [(spot.x - x) * worldSize(zoom), (spot.y - y) * worldSize(zoom)]
      if (across < -100 || across > width + 100 || down < -30 || down > height + 30) return ''
      const at = `x="${across.toFixed(1)}" y="${(down + 16).toFixed(1)}"`
      return `<circle cx="${across.toFixed(1)}" cy="${down.toFixed(1)}" r="4" fill="#7d63e8"/><text ${at} text-anchor="middle" font-size="12" font-family="PingFang SC,Noto Sans CJK SC,sans-serif" fill="#444" stroke="#fff" stroke-width="3" paint-order="stroke">${escaped(place.name)}</text>`
    })
    .join('')
}

/** The map of a place never changes, so browsers may keep it. */
const sendPicture = (reply: FastifyReply, { width, height }: Piece, drawn: string) =>
  reply
    .type('image/svg+xml')
    .header('cache-control', 'max-age=86400')
    .send(
      `<svg xmlns="http://www.w3.org/2000/svg" width="${width * 2}" height="${height * 2}" viewBox="0 0 ${width} ${height}">${drawn}</svg>`,
    )
