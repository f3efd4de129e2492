import { askToConfirm } from '@/design/dialog/askToConfirm'
import { BottomSheetView } from '@/design/dialog/BottomSheetView'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { imTexts } from '@/design/strings/imTexts'
import { compressPicture } from '@/platform/compress'
import { cropPicture } from '@/platform/cropper/cropPicture'
import { imEngine } from '@/platform/im_engine'
import { openCamera, pickFiles } from '@/platform/pickers'

const ACCEPTED = ['image/png', 'image/jpeg']

/** Lets the user choose or take an avatar and crop it. Answers its address on the server; undefined if they cancel. */
export async function openPhotoSheet(): Promise<string | undefined> {
  const choose = await BottomSheetView.show([
    { label: imTexts.toolboxAlbum, value: async () => (await pickFiles({ accept: ACCEPTED.join() }))[0] },
    { label: imTexts.toolboxCamera, value: () => openCamera() },
  ])
  const picture = await choose?.()
  if (!picture) return
  if (!ACCEPTED.includes(picture.type)) {
    toast(imTexts.supportsTypeHint)
    return
  }
  const avatar = await cropPicture(picture)
  return avatar && upload(await compressPicture(avatar))
}

/** Uploads the avatar. If that fails, the user can try again with the same picture. */
async function upload(file: File): Promise<string | undefined> {
  try {
    return await whileLoading(() => imEngine.uploadFile(file), { look: showRing })
  } catch (error) {
    console.warn('Uploading an avatar:', error)
  }
  const triesAgain = await askToConfirm({ message: '上传失败，请重试', confirmText: '重试' })
  return triesAgain ? upload(file) : undefined
}
