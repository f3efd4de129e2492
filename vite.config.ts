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

/**
 * These libraries change less often than the application. In a file of their own, phones can keep them when a new
 * version comes.
 */
const LIBRARIES = /node_modules\/(react|react-dom|scheduler|mobx|mobx-react-lite)\//

/**
 * Tells whether a module is in one of these files or folders. If one of them doesn't exist, the build fails: a wrong
 * name would otherwise only make the application slower, and nobody would notice.
 */
function within(...paths: string[]) {
  const places = paths.map((path) => folder(`./src/${path}`))
  for (const place of places)
    if (!existsSync(place)) throw new Error(`vite.config.ts names ${place}, which isn't there`)
  return (id: string) => places.some((place) => id === place || id.startsWith(`${place}/`))
}

/** The first screen. Everything that these files import loads with it, so they must not import messaging. */
const FIRST = within(
  'main.tsx',
  'modules/shell/SplashPage.tsx',
  'modules/shell/ShellPage.tsx',
  'modules/home/HomePage.tsx',
)

/** The code that loads after the first screen if somebody is signed in. */
const MESSAGING = within(
  'modules/im/records',
  'modules/im/tab',
  'live',
  'platform/im_engine',
  'platform/notifications.ts',
  'platform/player',
)

/** Each start waits for the document, and no phone reads its comments. */
const uncommented: Plugin = {
  name: 'uncommented',
  apply: 'build',
  transformIndexHtml: (html) => html.replace(/^\s*(\/\/.*|<!--.*-->)\n/gm, ''),
}

/** Writes a compressed copy beside each file that gets smaller by it. Servers can send the copies as they are. */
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

/** The document comes by itself; the code reader's program and the long list of emojis when they are needed. */
const ASIDE = /\.(html|wasm|json)$/
/** What is larger was mostly loaded before, and stays in the browser's cache over several versions. */
const SMALL_BYTES = 20_000

/**
 * Ends each style sheet with a rule that says so. One that is only half there loads like any other, and the application
 * would stand there as a heap of words: the document looks for the rule.
 */
const endedStyles: Plugin = {
  name: 'ended-styles',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle))
        if (file.type === 'asset' && file.fileName.endsWith('.css')) file.source += '#end{top:0}'
    },
  },
}

/** Read like this by `worker.js`. */
const endOf = (text: string) => text.slice(-200).replace(/\W/g, '').slice(-20)

/**
 * Writes a list beside the main script, with the same name: all files of this version, the small ones with their text.
 * Phones keep them, so that the application starts without a network, and misses nothing when the servers have a newer
 * version.
 */
const versionFiles: Plugin = {
  name: 'version-files',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      const files = Object.values(bundle)
      const entry = files.find((file) => file.type === 'chunk' && file.isEntry)!
      const list: Record<string, string | null> = {}
      const ends: Record<string, string> = {}
      for (const file of files) {
        if (ASIDE.test(file.fileName)) continue
        const address = `/${file.fileName}`
        const content = file.type === 'chunk' ? file.code : file.source
        const isPacked = /\.(js|css)$/.test(file.fileName) && content.length < SMALL_BYTES
        list[address] = isPacked ? String(content) : null
        if (!isPacked) ends[address] = endOf(Buffer.from(content).toString())
      }
      // By its end a phone knows a file that is only half on the server. The ends stand here as if they were one more
      // small file, which is what earlier workers on phones take them for.
      list['/assets/ends'] = JSON.stringify(ends)
      const source = JSON.stringify(list)
      this.emitFile({ type: 'asset', fileName: entry.fileName.replace(/js$/, 'json'), source })
    },
  },
}

export default defineConfig({
  plugins: [react(), uncommented, compressed, endedStyles, versionFiles],
  resolve: { alias },
  css: {
    postcss: {
      plugins: [
        // One `px` in a style sheet is one unit of the design, which is 375 units wide. The size of text is the same on
        // every screen.
        mobileForever({
          viewportWidth: 375,
          maxDisplayWidth: 480,
          appSelector: '#app',
          appContainingBlock: 'auto',
          propList: ['*', '!font*', '!letter-spacing', '!--font*', '!--text*'],
          valueBlackList: [/^0\.5px/],
        }),
        // On an iPhone the keyboard lies over the page, and no unit of CSS knows it: see `keyboardRoom`.
        {
          postcssPlugin: 'height-above-the-keyboard',
          Declaration(declaration) {
            if (declaration.prop === '--vh') return
            declaration.value = declaration.value.replace(/(?<![\w.])([\d.]+)vh\b/g, 'calc($1 * var(--vh))')
          },
        },
        // The styles that the first plugin adds have no source file. Without one, the addresses of pictures in them
        // couldn't be resolved.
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
    target: ['chrome114', 'firefox140', 'ios18'],
    assetsInlineLimit: 2048,
    rolldownOptions: {
      output: {
        codeSplitting: {
          // On a phone, many small files take longer to load than one large file.
          groups: [
            { name: 'libraries', test: LIBRARIES },
            { name: 'first', test: FIRST },
            // Modules that most pages need, but not the first screen.
            { name: 'kit', test: /\/src\/|lucide-react/, minShareCount: 4 },
            { name: 'messaging', test: MESSAGING },
          ],
        },
      },
      treeshake: {
        // Each table of endpoints and each record then loads with the pages that use it, not with the first screen.
        moduleSideEffects: [{ test: /\/src\/api\/(catalogue|records)\//, sideEffects: false }],
      },
    },
  },
  test: {
    // Tests provoke failures, which the application logs. The log shows only if a test fails.
    silent: 'passed-only',
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          // Threads start faster than processes, and each file still has its own global state.
          pool: 'threads',
          include: ['src/**/*.test.{ts,tsx}', 'server/**/*.test.ts'],
          setupFiles: ['./tests/support/unit.ts'],
          // Long, because other work may slow down this machine. It has to be longer than a single wait.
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
          // A journey uses up to four processors: for its phones, the browser and the server.
          maxWorkers: Math.ceil(availableParallelism() / 4),
          sequence: { groupOrder: 1 },
          // Long, because other work may slow down this machine.
          testTimeout: 300_000,
          hookTimeout: 60_000,
          // The same time that all other waits in a journey have.
          expect: { poll: { timeout: 60_000 } },
        },
      },
    ],
  },
})
