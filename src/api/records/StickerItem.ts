import * as z from 'zod/mini'
import { id, orNull, text, whole, wholeAmount } from './atoms'

const address = orNull(text)

/** A sticker that somebody keeps, to send it again. */
export const StickerItem = z.object({
  stickerId: id,
  packId: id,
  name: text,
  thumbnailUrl: address,
  originalUrl: address,
  /** Of a picture that comes with the application. */
  localPath: address,
  /** One of the faces that every phone has, counted from 😀. */
  builtinIndex: wholeAmount,
  /** What a message carries to show it: the address of its picture. */
  remoteData: address,
  width: whole,
  height: whole,
})
export type StickerItem = z.infer<typeof StickerItem>
