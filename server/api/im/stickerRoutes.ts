import * as z from 'zod/mini'
import { Refusal } from '../../world/Refusal'
import { id, line, pageOf, paging, text } from '../inputs'
import { route } from '../route'

const address = z.nullable(line)
const size = z.int().check(z.gte(0))

/** The stickers that people keep, and the pictures that they make into some. */
export const stickerRoutes = [
  route('GET /app/im/sticker/fav/list', z.object(paging), ({ user, input, world }) => {
    const kept = world.stickers.of(user.id).map((sticker) => ({
      ...sticker,
      // The picture's address, which messages carry.
      remoteData: sticker.originalUrl,
      isFavorite: true,
    }))
    return pageOf(kept, input)
  }),

  route(
    'POST /app/im/sticker/fav/add',
    z.object({
      stickerId: id,
      packId: text,
      name: text,
      thumbnailUrl: address,
      originalUrl: address,
      width: size,
      height: size,
    }),
    ({ user, input, world }) => {
      world.stickers.add(user.id, { ...input, stickerId: input.stickerId || world.newId() })
    },
  ),

  route('POST /app/im/sticker/fav/remove', z.object({ stickerId: id }), ({ user, input, world }) =>
    world.stickers.drop(user.id, input.stickerId),
  ),

  /** Makes a sticker from a picture in the storage. To keep the sticker, the user calls the route above. */
  route(
    'POST /app/im/sticker/upload',
    z.object({ ossUrl: line, name: line, width: size, height: size, fileSize: size }),
    ({ input: { ossUrl, ...input }, world }) => {
      if (!world.storage.at(ossUrl)) throw new Refusal('文件不存在')
      return {
        ...input,
        stickerId: world.newId(),
        packId: 'custom',
        thumbnailUrl: ossUrl,
        originalUrl: ossUrl,
        remoteData: ossUrl,
      }
    },
  ),
]
