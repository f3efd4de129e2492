import * as z from 'zod/mini'
import { needed, numeric, text } from './atoms'

/** The answer to a login and to a refresh of the tokens. */
export const LoginInfo = z.object({
  token: needed,
  /** Empty where messaging has to ask for its own. */
  imToken: text,
  /** Both tokens are valid for so many seconds from now. */
  expire: numeric,
  refreshToken: text,
})
export type LoginInfo = z.infer<typeof LoginInfo>
