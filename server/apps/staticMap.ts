/*
 * Draws a small SVG map around the coordinates in the query, with a pin on the place asked for.
 * Blocks are numbered from degree zero and not from the picture's edge, so their fill depends on
 * their position alone and stays the same from one request to the next.
 */
import type { FastifyRequest } from 'fastify'
import type { Door } from '../startServer'

const WIDTH = 220
const HEIGHT = 120
/** Degrees that the picture is wide at its scale. */
const SPAN = 0.0047

/** The map provider's picture of a place. Streets lie where they lie, so two near places show the same ones. */
export const staticMap: Door = (app) => {
  app.get('/v3/staticmap', (request: FastifyRequest<{ Querystring: { location?: string } }>, reply) => {
    const [longitude, latitude] = (request.query.location ?? '').split(',').map(Number)
    // Written so that NaN fails too: without a location, latitude is undefined and the answer is
    // 400. The bounds also keep numbers() finite, since near 1e15 / block adding 1 no longer
    // changes the number and its loop would never end.
    if (!(Math.abs(longitude!) <= 180 && Math.abs(latitude!) <= 90)) return reply.code(400).send()
    return reply.type('image/svg+xml').send(draw(longitude, latitude))
  })
}

function draw(longitude: number, latitude: number): string {
  const x = (degrees: number) => ((degrees - longitude) / SPAN) * WIDTH + WIDTH / 2
  const y = (degrees: number) => ((latitude - degrees) / SPAN) * WIDTH + HEIGHT / 2
  const block = SPAN / 4
  const columns = [...numbers(longitude / block, 4)]
  const rows = [...numbers(latitude / block, 3)]
  const blocks = columns.flatMap((column) =>
    rows.map((row) => {
      const kind = chance(column, row)
      const fill = kind < 0.14 ? '#cfe8c4' : kind < 0.2 ? '#bfdcf2' : kind < 0.6 ? '#f1eee8' : '#ece8df'
      const size = (block / SPAN) * WIDTH
      // SVG's y grows downwards, so a block's upper edge is its higher latitude, row + 1. Blocks
      // are 55 units wide; 3 off each side leaves 49, with streets of 6.
      return `<rect x="${x(column * block) + 3}" y="${y((row + 1) * block) + 3}" width="${size - 6}" height="${size - 6}" rx="3" fill="${fill}"/>`
    }),
  )
  const avenue = columns.find((column) => column % 4 === 0)
  return `<svg xmlns="http://www.w3.org/2000/svg" width="440" height="240" viewBox="0 0 ${WIDTH} ${HEIGHT}">
<rect width="100%" height="100%" fill="#fff"/>
${blocks.join('\n')}
${avenue === undefined ? '' : `<path d="M${x(avenue * block)} 0V${HEIGHT}" stroke="#fbd36b" stroke-width="8"/>`}
<path d="M110 60c-5-8-9-11-9-17a9 9 0 0 1 18 0c0 6-4 9-9 17z" fill="#f0483e"/><circle cx="110" cy="43" r="3.4" fill="#fff"/>
</svg>`
}

function* numbers(middle: number, around: number) {
  for (let at = Math.floor(middle) - around; at <= middle + around; at++) yield at
}

/** The same for a block at every look. */
function chance(column: number, row: number): number {
  const value = Math.sin(column * 12.9898 + row * 78.233) * 43758.5453
  return value - Math.floor(value)
}
