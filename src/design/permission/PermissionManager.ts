import { askToConfirm } from '@/design/dialog/askToConfirm'
import {
  isGranted,
  openAppSettings,
  type Permission,
  type PermissionStatus,
  permissions,
} from '@/platform/permissions'
import { pause } from '@/platform/time/pause'
import { PermissionConfig } from './PermissionConfig'

const RETRY_MS = 500
/** An answer that comes sooner is the browser's own, by its settings: nobody has read a question. */
const QUICKEST_ANSWER_MS = 2000

/** The application's one way to a permission that a feature needs. */
export const PermissionManager = {
  /**
   * Explains why, asks, asks once more after a plain refusal, and says where to allow what was refused for good.
   * Answers whether the feature may go on.
   */
  async requestPermission(permission: Permission): Promise<boolean> {
    try {
      const status = await permissions.status(permission)
      if (isGranted(status)) return true
      const config = PermissionConfig.getConfig(permission)
      if (!config) throw new Error(`Nothing explains the permission ${permission}`)
      const { title, rationale } = config
      const buttons = status === 'denied' ? undefined : { cancelText: '拒绝', confirmText: '允许' }
      if (!(await ask({ title, message: rationale, ...buttons }))) return false

      const answer = await request(permission)
      if (answer === 'permanentlyDenied') await explainRefusal(title)
      if (answer === 'restricted')
        await ask({ title: '权限受限', message: '此权限受到系统限制，无法正常使用相关功能。' })
      return isGranted(answer)
    } catch (error) {
      console.error('Permission request error:', error)
      return false
    }
  },

  /** Asked at every login: who refuses for good is told once, right then, where to change that. */
  async requestNotificationPermission(): Promise<void> {
    if ((await permissions.status('notification')) === 'permanentlyDenied') return
    const asked = performance.now()
    const answer = await permissions.request('notification')
    const wasAPerson = performance.now() - asked > QUICKEST_ANSWER_MS
    if (answer === 'permanentlyDenied' && wasAPerson) await openAppSettings()
  },
}

async function request(permission: Permission): Promise<PermissionStatus> {
  const answer = await permissions.request(permission)
  if (answer !== 'denied') return answer
  await pause(RETRY_MS)
  return permissions.request(permission)
}

async function explainRefusal(title: string) {
  const wantsSettings = await ask({
    title: '权限被拒绝',
    message: `您已永久拒绝「${title}」，需要在系统设置中手动开启才能使用相关功能。`,
    confirmText: '去设置',
  })
  if (wantsSettings) await openAppSettings()
}

const ask = (dialog: Parameters<typeof askToConfirm>[0]) =>
  askToConfirm({ ...dialog, background: '#fff', dismissible: false })
