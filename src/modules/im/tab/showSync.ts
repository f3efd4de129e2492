import { reaction } from 'mobx'
import { feedback } from '@/design/overlay/feedback'
import { StrRes } from '@/design/strings/StrRes'
import { imEngine } from '@/platform/im_engine'
import { account } from '@/platform/registry'

/** Most accounts are here sooner than anybody could read the words. */
const PATIENCE_MS = 500

/** The first sync of a device brings everything: one that takes long says how far it is. */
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
    feedback.showBackground(progress / 100, `${StrRes.synchronizing}(${progress}%)`)
  })
  imEngine.on('syncFinish', end)
  imEngine.on('syncFailed', end)
  // Signing out ends a sync without a word.
  reaction(() => account.person, end)
}
