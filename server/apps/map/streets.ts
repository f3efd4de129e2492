import { chance } from '../../world/mall/chance'
import type { Spot } from './mercator'

/** How wide a block of the smallest streets is, as a part of the world: 64 pixels at zoom 16. */
export const BLOCK = 1 / 2 ** 18

/** A piece of the map: its upper left corner in the flat world, and its size in pixels. */
export interface Piece extends Spot {
  width: number
  height: number
  zoom: number
}

/** Pixels that the world is wide. */
export const worldSize = (zoom: number) => 256 * 2 ** zoom

const KINDS = [
  [0.1, '#cfe8c4'],
  [0.15, '#bfdcf2'],
  [0.6, '#f1eee8'],
  [1, '#ece8df'],
] as const

/**
 * Blocks between streets, whose places depend on no piece: so all pieces fit together. From afar only every fourth
 * street shows.
 */
export function drawStreets({ x, y, width, height, zoom }: Piece): string {
  const level = Math.max(0, Math.ceil((15 - zoom) / 2))
  const size = BLOCK * 4 ** level * worldSize(zoom)
  const [left, top] = [(x * worldSize(zoom)) / size, (y * worldSize(zoom)) / size]
  const blocks: string[] = []
  const avenues: string[] = []
  for (let column = Math.floor(left); (column - left) * size < width; column++) {
    const across = (column - left) * size
    if (column % 4 === 0) avenues.push(`M${round(across)} 0V${height}`)
    for (let row = Math.floor(top); (row - top) * size < height; row++) {
      const down = (row - top) * size
      if (row % 4 === 0 && across <= 0) avenues.push(`M0 ${round(down)}H${width}`)
      const kind = chance(`${column},${row}`)
      const [, fill] = KINDS.find(([most]) => kind < most)!
      const street = Math.min(4, size / 14)
      blocks.push(
        `<rect x="${round(across + street)}" y="${round(down + street)}" width="${round(size - 2 * street)}" height="${round(size - 2 * street)}" rx="3" fill="${fill}"/>`,
      )
    }
  }
  return `<rect width="100%" height="100%" fill="#fff"/>${blocks.join('')}<path d="${avenues.join('')}" stroke="#fbd98a" stroke-width="${round(Math.min(9, size / 6))}"/>`
}

const round = (value: number) => Math.round(value * 10) / 10
