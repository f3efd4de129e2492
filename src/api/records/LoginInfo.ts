import * as z from 'zod/mini'

/** The answer to a login and to a refresh of the tokens. */
export const LoginInfo = z.object({
  token: z.string(),
  imToken: z.string(),
  /** Both tokens are valid for so many seconds from now. */
  expire: z.int(),
  refreshToken: z.string(),
})
export type LoginInfo = z.infer<typeof LoginInfo>
