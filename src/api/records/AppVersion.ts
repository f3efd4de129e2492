import * as z from 'zod/mini'
import { amount, orNull, text, wholeAmount } from './atoms'

/** The latest published version of the application. */
export const AppVersion = z.object({
  versionName: orNull(text),
  /** 0: offered at each start. */
  updateType: wholeAmount,
  downloadUrl: text,
  /** In MB. */
  fileSize: amount,
  functionDesc: orNull(text),
  updateContent: orNull(text),
})
export type AppVersion = z.infer<typeof AppVersion>
