import { reaction } from 'mobx'
import { feedback } from '@/design/overlay/feedback'
import { imTexts } from '@/design/strings/imTexts'
import { imEngine } from '@/platform/im_engine'
import { account } from '@/platform/registry'

/** Most accounts are synced within this time. A text that disappears at once would only confuse. */
const PATIENCE_MS = 500

/** Shows the progress of a device's first sync if it takes long: it loads everything. */
export function showSync() {
  let startedAt = Number.POSITIVE_INFINITY
  const end = () => {
    startedAt = Number.POSITIVE_INFINITY
    feedback.endBackground()
  }
  imEngine.on('syncStart', ({ reInstall }) => {
    if (reInstall) startedAt = Date.now()
  })
  imEngine.on('syncProgress', (progress) => {
    if (Date.now() - startedAt < PATIENCE_MS) return
    feedback.showBackground(progress / 100, `${imTexts.synchronizing}(${progress}%)`)
  })
  imEngine.on('syncFinish', end)
  imEngine.on('syncFailed', end)
  // Signing out ends a sync without an event.
  reaction(() => account.person, end)
}
