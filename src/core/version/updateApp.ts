import { toast } from '@/design/overlay/feedback'
import { fetchAhead } from '@/platform/offline/fetchAhead'
import { find } from '@/platform/registry'
import { AppVersionService } from './AppVersionService'

/** Offers a newer version of the application where there is one, as soon as the screen is `free` for it. */
export async function updateApp(free?: () => Promise<void>) {
  if (!find(AppVersionService).hasNewVersion) return toast('已经是最新版本')
  const load = () => import('./UnifiedUpdateDialog')
  // Whoever is only offered it misses nothing.
  const module = await (free ? fetchAhead(load) : load())
  await free?.()
  await module?.UnifiedUpdateDialog.show()
}
