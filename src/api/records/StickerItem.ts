import * as z from 'zod/mini'
import { id, text, textOf, whole, wholeAmount } from './atoms'

const address = textOf(null)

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
