import { Apis } from '@/api/Apis'
import { Loaded } from '@/design/refresh/Loaded'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/**
 * Loads a text that the operator has saved on the server under a key. Call it while a page is being created: the
 * loading ends when that page closes.
 */
export const operatorText = (key: string) =>
  new Loaded(async (options) => (await Apis.baseCommParam({ key }, options)) ?? '', find(OpenPage).signal)
