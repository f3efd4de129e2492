import { BottomSheetView } from '@/design/dialog/BottomSheetView'
import { Permissions } from '@/design/permission/Permissions'
import { StrRes } from '@/design/strings/StrRes'

/** Asks whether to save what was pressed. */
export async function openDownloadSheet(): Promise<boolean> {
  const wanted = await BottomSheetView.show([{ label: StrRes.download, value: true }])
  return wanted === true && Permissions.request('storage')
}
