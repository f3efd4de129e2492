import * as z from 'zod/mini'
import { amount, text, textOf, wholeAmount } from './atoms'

/** The latest published version of the application. */
export const AppVersion = z.object({
  versionName: textOf(null),
  /** 0: offered at each start. */
  updateType: wholeAmount,
  downloadUrl: text,
  /** In MB. */
  fileSize: amount,
  functionDesc: textOf(null),
  updateContent: textOf(null),
})
export type AppVersion = z.infer<typeof AppVersion>
