import { BottomSheetView } from '@/design/dialog/BottomSheetView'
import { requestPermission } from '@/design/permission/requestPermission'
import { imTexts } from '@/design/strings/imTexts'

/** Asks whether to save the picture or video that was pressed. */
export async function openDownloadSheet(): Promise<boolean> {
  const wanted = await BottomSheetView.show([{ label: imTexts.download, value: true }])
  return wanted === true && requestPermission('storage', { reasonFirst: false })
}
