import { nav } from '@/platform/navigation'
import { pickFiles } from '@/platform/pickers'
import { type AlbumChoice, AlbumPage } from './AlbumPage'

interface Options {
  limit: number
  /** Pictures alone; they are made smaller in any case. */
  onlyPictures?: boolean
  /** Whether a file may be chosen. If it may not, the function tells the user why. */
  check?: (file: File) => boolean | Promise<boolean>
}

/** Photos and videos to send, in the order they were chosen. Undefined without any. */
export async function chooseFromAlbum({
  limit,
  onlyPictures = false,
  check = () => true,
}: Options): Promise<AlbumChoice | undefined> {
  const accept = onlyPictures ? 'image/*' : 'image/*,video/*'
  const pick = async () => {
    const allowed: File[] = []
    for (const file of await pickFiles({ accept, multiple: true })) {
      if (await check(file)) allowed.push(file)
    }
    return allowed
  }
  const first = await pick()
  if (!first.length) return
  return nav.show<AlbumChoice>(
    (close) => (
      <AlbumPage first={first} limit={limit} pick={pick} offersOriginal={!onlyPictures} onClose={close} />
    ),
    { kind: 'screen' },
  )
}
