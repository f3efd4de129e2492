import { openAppSettings, type Permission, type PermissionStatus, permissions } from '@/platform/permissions'
import { pause } from '@/platform/time/pause'
import { askToConfirm } from '../dialog/askToConfirm'
import { fill } from '../strings/fill'
import { imTexts } from '../strings/imTexts'
import type { Texts } from '../strings/zh'
import { permissionReasons } from './permissionReasons'

const RETRY_MS = 500
/** An answer that comes sooner is the browser's own, by its settings: nobody has read a question. */
const QUICKEST_ANSWER_MS = 2000

const NAMES: Partial<Record<Permission, keyof Texts>> = {
  camera: 'camera',
  microphone: 'microphone',
  location: 'location',
  notification: 'notification',
  photos: 'gallery',
  storage: 'externalStorage',
}

interface Options {
  /** False, as messaging does it: the phone asks at once, and only whoever refuses is told more. */
  reasonFirst?: boolean
}

/** Asks for a permission that a feature needs. Answers whether the feature may go on. */
export async function requestPermission(permission: Permission, { reasonFirst = true }: Options = {}) {
  if (reasonFirst) return explainAndRequest(permission)
  if ((await permissions.request(permission)) === 'granted') return true
  void explainRefusal(permission)
  return false
}

/** Asked at every login: who refuses for good is told once, right then, where to change that. */
export async function requestNotifications(): Promise<void> {
  if ((await permissions.status('notification')) === 'permanentlyDenied') return
  const asked = performance.now()
  const answer = await permissions.request('notification')
  const wasAPerson = performance.now() - asked > QUICKEST_ANSWER_MS
  if (answer === 'permanentlyDenied' && wasAPerson) await openAppSettings()
}

/**
 * Says what a refused permission keeps from working, and shows the way to the settings. For features that the phone
 * asks about by itself, such as a recording.
 */
export async function explainRefusal(permission: Permission) {
  const name = NAMES[permission]
  await offerSettings({
    title: imTexts.permissionDeniedTitle,
    message: fill(imTexts.permissionDeniedHint, name ? imTexts[name] : ''),
    cancelText: imTexts.cancel,
    confirmText: imTexts.determine,
  })
}

/** Offers to go to the settings. Answers whether the user did, once they are back. */
export async function offerSettings(question: Parameters<typeof askToConfirm>[0]): Promise<boolean> {
  const wantsSettings = await askToConfirm({ confirmText: '去设置', ...question })
  if (wantsSettings) await openAppSettings()
  return wantsSettings === true
}

/** Says why, asks, asks once more after a plain refusal, and says where to allow what was refused for good. */
async function explainAndRequest(permission: Permission): Promise<boolean> {
  try {
    const status = await permissions.status(permission)
    if (status === 'granted') return true
    const reason = permissionReasons[permission]
    if (!reason) throw new Error(`Nothing explains the permission ${permission}`)
    const { title, rationale } = reason
    const buttons = status === 'denied' ? undefined : { cancelText: '拒绝', confirmText: '允许' }
    if (!(await askToConfirm({ ...LOOK, title, message: rationale, ...buttons }))) return false

    const answer = await requestTwice(permission)
    if (answer === 'permanentlyDenied') {
      const message = `您已永久拒绝「${title}」，需要在系统设置中手动开启才能使用相关功能。`
      await offerSettings({ ...LOOK, title: '权限被拒绝', message })
    }
    if (answer === 'restricted') {
      const message = '此权限受到系统限制，无法正常使用相关功能。'
      await askToConfirm({ ...LOOK, title: '权限受限', message })
    }
    return answer === 'granted'
  } catch (error) {
    console.error('Permission request error:', error)
    return false
  }
}

const LOOK = { background: '#fff', dismissible: false }

async function requestTwice(permission: Permission): Promise<PermissionStatus> {
  const answer = await permissions.request(permission)
  if (answer !== 'denied') return answer
  await pause(RETRY_MS)
  return permissions.request(permission)
}
