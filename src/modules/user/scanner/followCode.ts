import { Apis } from '@/api/Apis'
import { applets } from '@/core/applets/applets'
import { Codes, type CodeTarget } from '@/core/codes/Codes'
import { nav, type OpenPage } from '@/platform/navigation'

/**
 * Opens what a scanned text leads to. The new page replaces the scanner's; if the text leads nowhere, the scanner
 * closes.
 */
export async function followCode(text: string, scanner: OpenPage) {
  try {
    for (const target of Codes.read(text)) await open(target, scanner)
  } finally {
    scanner.close()
  }
}

async function open(target: CodeTarget, scanner: OpenPage) {
  if ('groupID' in target) {
    nav.off(scanner, '/group_profile_panel', { groupID: target.groupID, joinGroupMethod: 'search' })
  } else if ('userID' in target) {
    const { userID } = target
    const { nickname, faceURL } = await Apis.imUserInfo({ userId: userID })
    nav.off(scanner, '/user_profile_panel', { userID, nickname, faceURL })
  } else {
    scanner.close()
    if ('link' in target) return applets.openByCode(target.link)
    // The code comes from outside, so the characters are encoded that could add other parameters to the query.
    const shareCode = target.shareCode.replace(/[%&#]/g, encodeURIComponent)
    await applets.reopen(target.appId, `shareCode=${shareCode}&type=qrCode`)
  }
}
