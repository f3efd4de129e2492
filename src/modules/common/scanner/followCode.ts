import { Apis } from '@/api/Apis'
import { Codes, type CodeTarget } from '@/core/codes/Codes'
import { MopManager } from '@/core/common/MopManager'
import { nav, type StackEntry } from '@/platform/navigation'
import { pause } from '@/platform/time/pause'

/** A mini-program that has just been closed takes a moment to go. */
const BETWEEN_APPLETS_MS = 500

/** Goes where a scanned text leads. The scanner's page makes room for it, or closes when it leads nowhere. */
export async function followCode(text: string, scanner: StackEntry) {
  try {
    for (const target of Codes.read(text)) await open(target, scanner)
  } finally {
    scanner.close()
  }
}

async function open(target: CodeTarget, scanner: StackEntry) {
  if ('groupID' in target) {
    nav.off(scanner, '/group_profile_panel', { groupID: target.groupID, joinGroupMethod: 'search' })
  } else if ('userID' in target) {
    const { userID } = target
    const { nickname, faceURL } = await Apis.imUserInfo({ userId: userID })
    nav.off(scanner, '/user_profile_panel', { userID, nickname, faceURL })
  } else {
    scanner.close()
    await ('link' in target ? openLink(target.link) : openApplet(target))
  }
}

async function openApplet({ appId, shareCode }: { appId: string; shareCode: string }) {
  await MopManager.finishRunningApplet(appId)
  await pause(BETWEEN_APPLETS_MS)
  const code = shareCode.replace(/[%&#]/g, encodeURIComponent)
  await MopManager.openApplet(appId, undefined, `shareCode=${code}&type=qrCode`)
}

async function openLink(link: string) {
  await MopManager.closeAllApplets()
  await pause(BETWEEN_APPLETS_MS)
  await MopManager.qrcodeOpenApplet(link)
}
