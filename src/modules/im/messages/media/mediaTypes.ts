import { extensionOf } from '@/platform/files'

const TYPES: Record<string, string> = {
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  jpe: 'image/jpeg',
  png: 'image/png',
  bmp: 'image/bmp',
  gif: 'image/gif',
  json: 'application/json',
  svg: 'image/svg+xml',
  svgz: 'image/svg+xml',
  mp3: 'audio/mpeg',
  mp4: 'video/mp4',
  mov: 'video/mov',
  htm: 'text/html',
  html: 'text/html',
  css: 'text/css',
  csv: 'text/csv',
  txt: 'text/plain',
  text: 'text/plain',
  conf: 'text/plain',
  def: 'text/plain',
  log: 'text/plain',
  in: 'text/plain',
  // The type that some browsers record.
  webm: 'video/webm',
}

/** The media type for the record of a message, by the name of its file. */
export const getMediaType = (name: string): string | null => TYPES[extensionOf(name)] ?? null

/** Whether a picture of this type can be sent. */
export const allowImageType = (type: string | null | undefined) =>
  /png|jpeg|gif|bmp|webp|hei[cf]/.test(type ?? '')

/** Whether a file of this type plays as a video. */
export const allowVideoType = (type: string) => /mp4|3gpp|webm|x-msvideo|quicktime/.test(type)
