import { toast } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { fetchAhead } from '@/platform/offline/fetchAhead'
import { find } from '@/platform/registry'
import { PublishedVersion } from './PublishedVersion'

/** Offers a newer version of the application if there is one. `free` waits until nothing else is on the screen. */
export async function updateApp(free?: () => Promise<void>) {
  const version = find(PublishedVersion)
  if (!version.record) await version.load({ loading: true })
  if (!version.isNewer) return toast('已经是最新版本')
  const load = () => import('./UpdateDialog')
  // At the start nobody has asked for it, so a dialog that can't be fetched isn't missed.
  const module = await (free ? fetchAhead(load) : nav.ifStillHere(load()))
  await free?.()
  await module?.UpdateDialog.show()
}
