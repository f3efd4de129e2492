import * as z from 'zod/mini'
import { orNull } from './atoms'

/** The latest published version of the application. */
export const AppVersion = z.object({
  versionNumber: orNull(z.int()),
  updateType: orNull(z.int()),
  downloadUrl: orNull(z.string()),
  publishStatus: orNull(z.int()),
  updateContent: orNull(z.string()),
  functionDesc: orNull(z.string()),
  platform: orNull(z.string()),
  versionName: orNull(z.string()),
  fileSize: orNull(z.number()),
})
export type AppVersion = z.infer<typeof AppVersion>
