import { Apis } from '@/api/Apis'
import type { StickerItem } from '@/api/records/StickerItem'
import { uploadObject } from '@/core/storage/uploadObject'
import { compressGif, compressPicture, pictureSize } from '@/platform/compress'
import { localFiles } from '@/platform/files'

const TARGET_BYTES = 512_000
const QUALITIES = [65, 50, 35, 20, 5]

const ENDINGS: Record<string, string> = {
  'image/png': 'png',
  'image/jpeg': 'jpg',
  'image/gif': 'gif',
  'image/webp': 'webp',
}

/** Whether a file can become a sticker. */
export const isStickerPicture = ({ type }: File) => Object.hasOwn(ENDINGS, type)

/** Makes a sticker from a picture on this phone. */
export async function uploadSticker(picture: File): Promise<StickerItem> {
  const { width, height } = await pictureSize(localFiles.pathOf(picture))
  const file = await shrink(picture)
  const name = `sticker_${Date.now()}.${ENDINGS[picture.type]}`
  // The random digits keep two uploads in the same moment apart.
  const key = `stickers/custom/${Date.now()}${Math.random().toString().slice(2, 8)}.${ENDINGS[picture.type]}`
  const ossUrl = await uploadObject(file, key, {
    headers: { 'x-oss-forbid-overwrite': 'true', 'x-oss-object-acl': 'public-read' },
  })
  const fileSize = Math.ceil(file.size / 1024)
  return Apis.imStickerUpload({ ossUrl, name, width, height, fileSize }, { quiet: true })
}

/** Makes the picture smaller, because chats can contain many stickers. */
async function shrink(picture: File): Promise<File> {
  if (picture.type === 'image/gif') return compressGif(picture, TARGET_BYTES)
  let file = picture
  for (const quality of QUALITIES) {
    if (file.size <= TARGET_BYTES) break
    file = await compressPicture(file, quality)
  }
  return file
}
