/** The characters of a room's id, without letters and digits that look alike. */
const ALPHABET = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'
const LENGTH = 8

const to64 = (value: bigint) => BigInt.asUintN(64, value)

/**
 * The id of the media room for a call between two people, whoever calls whom. Phones with other versions have to
 * compute the same id, so no step may change.
 */
export function callRoomId(...userIds: [string, string]): string {
  let hash = 0
  for (const character of userIds.sort().join('_').split(''))
    hash = (Math.imul(hash, 31) + character.charCodeAt(0)) >>> 0

  // Thomas Wang's hash of 64 bits …
  let state = BigInt(hash)
  state = to64(~state + (state << 21n))
  state ^= state >> 24n
  state = to64(state * 265n)
  state ^= state >> 14n
  state = to64(state * 21n)
  state ^= state >> 28n
  state = to64(state + (state << 31n)) || 0x5a17n

  // … is the seed of a multiply-with-carry generator, which runs four times to warm up.
  const next = () => {
    state = (state & 0xffffffffn) * 0xffffda61n + (state >> 32n)
    return ALPHABET[Number(state & 31n)]
  }
  return Array.from({ length: 4 + LENGTH }, next)
    .slice(4)
    .join('')
}
