import { toast } from '@/design/overlay/feedback'
import { fetchAhead } from '@/platform/offline/fetchAhead'
import { find } from '@/platform/registry'
import { PublishedVersion } from './PublishedVersion'

/** Offers a newer version of the application where there is one, as soon as the screen is `free` for it. */
export async function updateApp(free?: () => Promise<void>) {
  if (!find(PublishedVersion).isNewer) return toast('已经是最新版本')
  const load = () => import('./UpdateDialog')
  // Whoever is only offered it misses nothing.
  const module = await (free ? fetchAhead(load) : load())
  await free?.()
  await module?.UpdateDialog.show()
}
