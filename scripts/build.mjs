import { installPackages } from './install.mjs'

/** Writes the application to `dist`. */
installPackages()
const { build } = await import('vite')
await build({ logLevel: 'warn' })
