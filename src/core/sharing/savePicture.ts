import { saveToPhone } from '@/platform/saveToPhone'
import { tellSaved } from './tellSaved'

/** Saves a picture to the phone and says how it went. */
export const savePicture = (picture: Blob, name: string) =>
  tellSaved(saveToPhone(picture, name), { saved: '图片已保存到相册', failed: '保存失败' })
