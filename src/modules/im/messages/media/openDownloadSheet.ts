import { BottomSheetView } from '@/x_app_design/dialog/BottomSheetView'
import { Permissions } from '@/x_app_design/permission/Permissions'
import { StrRes } from '@/x_app_design/strings/StrRes'

/** Asks whether to save what was pressed. */
export async function openDownloadSheet(): Promise<boolean> {
  const wanted = await BottomSheetView.show([{ label: StrRes.download, value: true }])
  return wanted === true && Permissions.request('storage')
}
