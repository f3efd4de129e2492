import './build.mjs'
import { root } from './install.mjs'
import { serve } from './serve.mjs'

await serve({ dist: `${root}dist` })
