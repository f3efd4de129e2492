import type { FastifyReply, FastifyRequest } from 'fastify'
import { own } from '../world/own'

const TYPES: Record<string, string> = {
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  gif: 'image/gif',
  webp: 'image/webp',
  avif: 'image/avif',
  bmp: 'image/bmp',
  mp3: 'audio/mpeg',
  m4a: 'audio/mp4',
  aac: 'audio/aac',
  wav: 'audio/wav',
  ogg: 'audio/ogg',
  amr: 'audio/amr',
  mp4: 'video/mp4',
  m4v: 'video/mp4',
  '3gp': 'video/3gpp',
  mov: 'video/quicktime',
  webm: 'video/webm',
}

/**
 * Answers with a file that somebody brought here, or the range of it that was asked for. Its type comes from its
 * name alone, and it can't run as a page of ours: whatever is no picture, sound or video is a download.
 */
export function sendFile(request: FastifyRequest, reply: FastifyReply, name: string, bytes: Buffer) {
  const type = own(TYPES, name.slice(name.lastIndexOf('.') + 1).toLowerCase())
  if (!type) reply.header('content-disposition', 'attachment')
  reply.headers({
    'content-type': type ?? 'application/octet-stream',
    'x-content-type-options': 'nosniff',
    'content-security-policy': 'sandbox',
    'access-control-allow-origin': '*',
    'accept-ranges': 'bytes',
    // A file never changes under its name.
    'cache-control': 'max-age=31536000, immutable',
  })

  const range = /^bytes=(\d*)-(\d*)$/.exec(request.headers.range ?? '')
  if (!range || !(range[1] || range[2])) return reply.send(bytes)
  const start = range[1] ? Number(range[1]) : Math.max(0, bytes.length - Number(range[2]))
  const end = range[1] && range[2] ? Math.min(Number(range[2]), bytes.length - 1) : bytes.length - 1
  if (start > end) return reply.code(416).header('content-range', `bytes */${bytes.length}`).send()
  return reply
    .code(206)
    .header('content-range', `bytes ${start}-${end}/${bytes.length}`)
    .send(bytes.subarray(start, end + 1))
}
