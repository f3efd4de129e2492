import { setMaxListeners } from 'node:events'
import '@/platform/state/configure'

// One signal ends all that a page has begun: more than Node.js takes for sound.
setMaxListeners(0)
