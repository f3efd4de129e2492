import { writeFileSync } from 'node:fs'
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

/**
 * What nearly every page needs, and the first tab's own icon. Whatever these modules use comes along: none that brings
 * messaging or the like.
 */
const KIT =
  /src\/(x_app_design\/(badge|bar|form|page|refresh(?!\/(EndFollower|Growing|Long))|state|tabs|text)|platform\/(gestures|state|time)|core\/(prices|session|texts|views))|lucide-react\/dist\/esm\/((?!icons)|icons\/shopping-cart)/

/** What nearly every page but the first screen needs, which doesn't wait for it: long lists, and the icons. */
const MORE = /x_app_design\/refresh\/(EndFollower|Growing|Long)|lucide-react\/dist\/esm\/icons/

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

export default defineConfig({
  plugins: [react(), compressed],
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
          // What nearly every page needs comes at once: on a phone, many small files take longer than one.
          groups: [
            { name: 'libraries', test: LIBRARIES },
            { name: 'kit', test: KIT, minShareCount: 3 },
            { name: 'more', test: MORE, minShareCount: 3 },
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
