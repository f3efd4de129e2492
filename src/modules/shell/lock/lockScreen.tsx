import * as z from 'zod/mini'
import { LoginSession } from '@/core/session/LoginSession'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { biometrics } from '@/platform/biometrics'
import { nav } from '@/platform/navigation'
import { preferences } from '@/platform/preferences/preferences'
import { account, find } from '@/platform/registry'
import { LockCode } from './LockCode'
import { ScreenLock } from './ScreenLock'
import { ScreenLockView } from './ScreenLockView'

/** Asks the signed-in user for the unlock code, if there is one. Three wrong codes sign the user out. */
export async function lockScreen() {
  const codeKey = `${account.person}_screenPassword`
  const biometricKey = `${account.person}_enabledBiometric`
  const code = preferences.read(codeKey, LockCode)
  if (!code) return
  const hasBiometrics =
    preferences.read(biometricKey, z.boolean()) === true && (await biometrics.isSupported())
  const closed = nav.show<boolean>(
    (close) => <ScreenLockView lock={new ScreenLock(code, hasBiometrics, close)} />,
    { kind: 'cover' },
  )
  nav.top!.guardBack(() => false)
  if ((await closed) !== false) return
  preferences.remove(codeKey)
  preferences.remove(biometricKey)
  await whileLoading(() => find(LoginSession).signOut(), { look: showRing })
}
