import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { pictureAddress } from '../rows/media/pictureAddress'

/**
 * The chat that showed these messages has closed. What was sent from here leaves the memory, and comes from the server
 * like all the rest. Its pictures stay until the browser has them from there: without a network they would be missing.
 */
export function releaseFiles(messages: Message[], isClosed: () => boolean) {
  for (const message of messages) {
    const { pictureElem, videoElem } = message
    const release = () => void (isClosed() && imEngine.releaseFiles([message]))
    const address = (pictureElem?.sourcePath || videoElem?.snapshotPath) && pictureAddress(message)
    if (address) Object.assign(new Image(), { fetchPriority: 'low', onload: release, src: address })
    else release()
  }
}
