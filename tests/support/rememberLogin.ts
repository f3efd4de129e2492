import { Login } from '@/core/session/Login'

/** For a page that the application has yet to open on: puts a login where the application finds it at its start. */
Object.assign(globalThis, { rememberLogin: Login.begin })
