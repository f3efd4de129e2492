import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { LoginSession } from './LoginSession'

/** Ends the login on this device and leads to new tabs: those below the last page still show whom they belonged to. */
export const signOut = () => find(LoginSession).signOut(() => void nav.offAll('/'))
