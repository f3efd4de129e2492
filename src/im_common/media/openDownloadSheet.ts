import { StrRes } from '@/x_app_design/strings/StrRes'
import { Permissions } from '../permissions/Permissions'
import { BottomSheetView } from '../sheets/BottomSheetView'

/** Asks whether to save what was pressed. */
export async function openDownloadSheet(): Promise<boolean> {
  const wanted = await BottomSheetView.show([{ label: StrRes.download, value: true }])
  return wanted === true && Permissions.request('storage')
}
