import { existsSync, writeFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import react from '@vitejs/plugin-react'
import mobileForever from 'postcss-mobile-forever'
import type { Plugin } from 'vite'
import { defineConfig } from 'vitest/config'

const folder = (path: string) => new URL(path, import.meta.url).pathname
const alias = { '@': folder('./src'), '@tests': folder('./tests/support') }

/** They change more seldom than the application: a phone keeps them when a new version comes. */
const LIBRARIES = /node_modules\/(react|react-dom|scheduler|mobx|mobx-react-lite)\//

/** Modules of ours in these files and folders. A name that has gone stale ends the build: nobody would notice it. */
function within(...paths: string[]) {
  const places = paths.map((path) => folder(`./src/${path}`))
  for (const place of places)
    if (!existsSync(place)) throw new Error(`vite.config.ts names ${place}, which isn't there`)
  return (id: string) => places.some((place) => id === place || id.startsWith(`${place}/`))
}

/** The first screen. Whatever these pages use comes along: none that brings messaging or the like. */
const FIRST = within(
  'main.tsx',
  'modules/shell/SplashPage.tsx',
  'modules/shell/ShellPage.tsx',
  'modules/home/HomeMainPage.tsx',
)

/** What runs behind the first screen as soon as somebody is signed in. */
const MESSAGING = within(
  'modules/im/records',
  'modules/im/tab',
  'live',
  'platform/im_engine',
  'platform/notifications.ts',
  'platform/player',
)

/** Leaves a compressed copy beside each file of the build that gains by it, for servers that hand such files out. */
const compressed: Plugin = {
  name: 'compressed',
  writeBundle({ dir }, bundle) {
    for (const file of Object.values(bundle)) {
      const content = file.type === 'chunk' ? file.code : file.source
      if (/\.(js|css|json|svg|wasm)$/.test(file.fileName) && content.length > 1000)
        writeFileSync(join(dir!, `${file.fileName}.gz`), gzipSync(content, { level: 9 }))
    }
  },
}

/** What imports the splash, the tabs and what comes with them; and calls, which don't wait for a newer version. */
const START = within(
  'modules/shell/SplashPage.tsx',
  'modules/shell/ShellPage.tsx',
  'modules/shell/ShellController.ts',
  'modules/shell/tabs.ts',
  'modules/im/tab/startMessaging.ts',
  'modules/call/CallPage.tsx',
  'modules/call/IncomingCallPage.tsx',
)

/**
 * Leaves a list beside the entry, by its name: the files without which the splash and the tabs don't open. Phones keep
 * them for a start without a network.
 */
const startFiles: Plugin = {
  name: 'start-files',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      const files = new Set<string>()
      const take = (name = '') => {
        const chunk = bundle[name]
        if (chunk?.type !== 'chunk' || files.has(name)) return
        const { importedCss, importedAssets } = chunk.viteMetadata!
        // The long list of emojis comes with their panel.
        const pictures = [...importedAssets].filter((file) => !file.endsWith('.json'))
        for (const file of [name, ...importedCss, ...pictures]) files.add(file)
        for (const other of chunk.imports) take(other)
      }
      const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
      const entry = chunks.find(({ isEntry }) => isEntry)!
      take(entry.fileName)
      const places = new Map(
        chunks.flatMap(({ moduleIds, fileName }) => moduleIds.map((id) => [id, fileName])),
      )
      for (const id of places.keys()) {
        if (!START(id)) continue
        for (const module of [id, ...this.getModuleInfo(id)!.dynamicallyImportedIds]) take(places.get(module))
      }
      const source = JSON.stringify([...files].map((name) => `/${name}`))
      this.emitFile({ type: 'asset', fileName: entry.fileName.replace(/js$/, 'json'), source })
    },
  },
}

export default defineConfig({
  plugins: [react(), compressed, startFiles],
  resolve: { alias },
  css: {
    postcss: {
      plugins: [
        // One px in a style sheet is one unit of the 375-wide design; text keeps its size on every screen.
        mobileForever({
          viewportWidth: 375,
          maxDisplayWidth: 480,
          appSelector: '#app',
          appContainingBlock: 'auto',
          propList: ['*', '!font*', '!letter-spacing', '!--font*', '!--text*'],
          valueBlackList: [/^0\.5px/],
        }),
        // What the plugin above adds comes from nowhere, and the addresses of pictures in it would stay unresolved.
        {
          postcssPlugin: 'origin-of-added-styles',
          OnceExit(root) {
            root.walkDecls((declaration) => {
              declaration.source ??= root.source
            })
          },
        },
      ],
    },
  },
  build: {
    target: 'chrome108',
    assetsInlineLimit: 2048,
    rolldownOptions: {
      output: {
        codeSplitting: {
          // On a phone, many small files take longer than one.
          groups: [
            { name: 'libraries', test: LIBRARIES },
            { name: 'first', test: FIRST },
            // What most pages need, and the first screen doesn't.
            { name: 'kit', test: /\/src\/|lucide-react/, minShareCount: 4 },
            { name: 'messaging', test: MESSAGING },
          ],
        },
      },
      treeshake: {
        // Each table of endpoints and each record comes with the pages that use it, not with the first screen.
        moduleSideEffects: [{ test: /\/src\/api\/(catalogue|records)\//, sideEffects: false }],
      },
    },
  },
  test: {
    // What the application logs about failures that a test provokes says nothing as long as the test passes.
    silent: 'passed-only',
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          // Cheaper to start than processes, and each file still has a world of its own.
          pool: 'threads',
          include: ['src/**/*.test.{ts,tsx}', 'server/**/*.test.ts'],
          setupFiles: ['./tests/support/unit.ts'],
          // Long enough for a machine on which many work at once, and longer than a single wait.
          testTimeout: 60_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 30_000 } },
        },
      },
      {
        extends: true,
        test: {
          name: 'journeys',
          include: ['tests/**/*.journey.ts'],
          globalSetup: './tests/support/setUp.ts',
          isolate: false,
          // A journey keeps up to four processors busy: its phones, the browser, the server.
          maxWorkers: Math.ceil(availableParallelism() / 4),
          sequence: { groupOrder: 1 },
          // Long enough for a machine on which many work at once.
          testTimeout: 300_000,
          hookTimeout: 60_000,
          // As long as everything else in a journey is waited for.
          expect: { poll: { timeout: 60_000 } },
        },
      },
    ],
  },
})
