import { Apis } from '@/api/Apis'
import { Loaded } from '@/design/refresh/Loaded'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** The text that the operator keeps on the server under a key, for the page that is being made. */
export const operatorText = (key: string) =>
  new Loaded(async (options) => (await Apis.baseCommParam({ key }, options)) ?? '', find(OpenPage).signal)
