import { Login } from '@/core/session/Login'

/** Runs in a page before the application opens there: saves a login where the application will find it. */
Object.assign(globalThis, { rememberLogin: Login.begin })
