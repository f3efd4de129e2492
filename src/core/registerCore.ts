import { account, lazyPut } from '@/platform/registry'
import { Cart } from './cart/Cart'
import { Dictionaries } from './dictionaries/Dictionaries'
import { Messaging } from './messaging/Messaging'
import { ServerParameters } from './parameters/ServerParameters'
import { StartUp } from './StartUp'
import { LoginSession } from './session/LoginSession'
import { PublishedVersion } from './version/PublishedVersion'

/** The services that live as long as the application, and as the account. Each begins when it is first looked up. */
export function registerCore() {
  for (const service of [
    LoginSession,
    Dictionaries,
    ServerParameters,
    PublishedVersion,
    Messaging,
    StartUp,
  ]) {
    lazyPut<object>(service)
  }
  account.lazyPut(Cart)
}
