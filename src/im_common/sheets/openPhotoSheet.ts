import { compressPicture } from '@/platform/compress'
import { cropPicture } from '@/platform/cropper/cropPicture'
import { uuid } from '@/platform/device/uuid'
import { localFiles } from '@/platform/files'
import { imEngine } from '@/platform/im_engine'
import { openCamera, pickFiles } from '@/platform/pickers'
import { Helper } from '@/x_app_design/overlay/Helper'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { LoadingView } from '../loading/LoadingView'
import { BottomSheetView } from './BottomSheetView'

const ACCEPTED = ['image/png', 'image/jpeg']

/** Has somebody choose, or take, and crop an avatar. Answers its address on the server; undefined when it was left. */
export async function openPhotoSheet(): Promise<string | undefined> {
  const choose = await BottomSheetView.show([
    { label: StrRes.toolboxAlbum, value: async () => (await pickFiles({ accept: ACCEPTED.join() }))[0] },
    { label: StrRes.toolboxCamera, value: () => openCamera() },
  ])
  const picture = await choose?.()
  if (!picture) return
  if (!ACCEPTED.includes(picture.type)) {
    Helper.toast(StrRes.supportsTypeHint)
    return
  }
  const avatar = await cropPicture(picture)
  if (!avatar) return
  return LoadingView.wrap(async () => {
    const file = await compressPicture(avatar)
    const filePath = localFiles.pathOf(file)
    try {
      return (await imEngine.uploadFile({ id: uuid(), filePath, fileName: file.name })).url
    } finally {
      localFiles.release(filePath)
    }
  })
}
