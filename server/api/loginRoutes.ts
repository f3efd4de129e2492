/*
 * Starts, renews and ends sessions. Signing in by code or by password first finds the account and
 * then starts a session for its id, and a refresh token leads to a session without the account
 * step. These routes are open, since the caller has no session yet; logout and the `imToken` need
 * one and take it from the route.
 */
import * as z from 'zod/mini'
import { nothing, openRoute, route } from './route'

export const loginRoutes = [
  openRoute('POST /app/user/login/smsCode', z.object({ phone: z.string() }), ({ world, input }) => {
    world.accounts.sendCode(input.phone)
    return true
  }),

  openRoute(
    'POST /app/user/login/phone',
    z.object({ phone: z.string(), smsCode: z.string() }),
    ({ world, input }) => {
      // The id is read without a test, so a refused code has to leave by an exception before a
      // session starts.
      const account = world.accounts.signInByCode(input.phone, input.smsCode)
      return world.sessions.start(account.id)
    },
  ),

  openRoute(
    'POST /app/user/login/password',
    z.object({ phone: z.string(), password: z.string() }),
    ({ world, input }) => {
      const account = world.accounts.signInByPassword(input.phone, input.password)
      return world.sessions.start(account.id)
    },
  ),

  openRoute('POST /app/user/login/refreshToken', z.object({ refreshToken: z.string() }), ({ world, input }) =>
    world.sessions.refresh(input.refreshToken),
  ),

  route('POST /app/user/login/logout', nothing, ({ world, session }) => world.sessions.end(session)),

  route('GET /app/im/user/token', nothing, ({ session }) => ({ userToken: session.imToken })),
]
