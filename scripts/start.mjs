import { installPackages, root } from './install.mjs'
import { serve } from './serve.mjs'

installPackages()
const { build } = await import('vite')
await build({ logLevel: 'warn' })
await serve({ dist: `${root}dist` })
