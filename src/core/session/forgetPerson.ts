import { emptyBoxes } from '@/platform/box_store/Box'
import { storedFiles } from '@/platform/files/storedFiles'
import { imEngine } from '@/platform/im_engine'
import { preferences } from '@/platform/preferences/preferences'

/**
 * Removes what this phone keeps of somebody whose account is gone: messages, drafts and copies of files. Nothing says
 * whose a copy is, so those of others who use this phone go too. They come again from the server.
 */
export async function forgetPerson(userID: string) {
  preferences.removeAll(`${userID}_`)
  await Promise.all([imEngine.forget(userID), storedFiles.dropCopies(), emptyBoxes()])
}
