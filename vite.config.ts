import { execFileSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { join, resolve } from 'node:path'
import react from '@vitejs/plugin-react'
import type { Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import { fileGroups } from './scripts/fileGroups.ts'
import { sumKeys } from './src/core/i18n/sumKeys.ts'

/** The source that the app is built from; a copy without its history gives zeros. */
function readCommitHash(): string {
  if (process.env.COMMIT_HASH) return process.env.COMMIT_HASH
  try {
    return execFileSync('git', ['rev-parse', 'HEAD'], { stdio: ['ignore', 'pipe', 'ignore'] })
      .toString()
      .trim()
  } catch {
    return '0'.repeat(40)
  }
}

/** The keys of the texts, by file; so the app sees whether the platform has those that it was built with. */
function sumTextKeys(): Record<string, number> {
  const files = readdirSync('locales', { recursive: true, encoding: 'utf8' })
  const sumFile = (file: string) => sumKeys(JSON.parse(readFileSync(join('locales', file), 'utf8')))
  return Object.fromEntries(
    files.filter((file) => file.endsWith('.json')).map((file) => [file.replaceAll('\\', '/'), sumFile(file)]),
  )
}

/**
 * Not for devices to keep: the worker itself, maps of the source, fonts for browsers that can't run the app, and texts
 * that the platform has too.
 */
const unkeptFiles = /^sw\.js$|\.(map|woff)$|^texts-/

/** The files that the service worker keeps; the names under "assets" change with their content. */
function listPrecache(folder: string) {
  return readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile() && !unkeptFiles.test(entry.name))
    .map((entry) => join(entry.parentPath, entry.name))
    .sort()
    .map((file) => {
      const url = file.slice(join(folder, '/').length).replaceAll('\\', '/')
      const revision = url.startsWith('assets/')
        ? null
        : createHash('md5').update(readFileSync(file)).digest('hex')
      return { url, revision }
    })
}

/** While developing there is none; one that an earlier build has left on this address takes itself away. */
const noServiceWorker = `
addEventListener('install', () => skipWaiting())
addEventListener('activate', async () => {
  await registration.unregister()
  for (const page of await clients.matchAll()) page.navigate(page.url)
})
`

/** Makes "/sw.js" of its source and the list of the built files. */
function serviceWorker(source: string): Plugin[] {
  let folder = ''
  return [
    {
      name: 'service-worker',
      apply: 'build',
      configResolved: ({ root, build }) => {
        folder = resolve(root, build.outDir)
      },
      closeBundle: () => {
        const list = `const precache = ${JSON.stringify(listPrecache(folder))}\n`
        writeFileSync(join(folder, 'sw.js'), list + readFileSync(source, 'utf8'))
      },
    },
    {
      name: 'no-service-worker',
      apply: 'serve',
      configureServer: ({ middlewares }) => {
        middlewares.use('/sw.js', (_, response) => {
          response.setHeader('Content-Type', 'text/javascript')
          response.end(noServiceWorker)
        })
      },
    },
  ]
}

/**
 * Lets every `import()` of the build fetch its files first: see `fetchFiles`. Who handles that they don't come does so
 * in `catch`: Vite counts a `then` with the import, which doesn't run any more.
 */
function fetchBeforeImport(source: string): Plugin {
  const start = 'export const __vitePreload ='
  return {
    name: 'fetch-before-import',
    apply: 'build',
    // Vite names no files for one that needs no others
    config: () => ({
      build: { modulePreload: { resolveDependencies: (file, others) => (others.length ? others : [file]) } },
    }),
    transform: {
      filter: { id: /vite\/preload-helper/ },
      handler(code) {
        if (!code.includes(start)) this.error('Vite imports in another way now')
        return `import { fetchFiles } from ${JSON.stringify(resolve(source))}
${code.replace(start, 'const preload =')}
export const __vitePreload = (load, files = [], importer) =>
  fetchFiles(files.map((file) => '/' + file)).then(() => preload(load, files, importer))`
      },
    },
  }
}

export default defineConfig({
  plugins: [
    react(),
    serviceWorker('src/shell/updates/sw.js'),
    fetchBeforeImport('src/core/util/fetchFiles.ts'),
  ],
  define: {
    'import.meta.env.VITE_COMMIT_HASH': JSON.stringify(readCommitHash()),
    'import.meta.env.VITE_TEXT_KEYS': JSON.stringify(JSON.stringify(sumTextKeys())),
  },
  resolve: { tsconfigPaths: true },
  worker: { format: 'es' },
  build: {
    // iPhones before iOS 16.4 can't read all that is in the code that draws PDFs
    target: ['es2023', 'safari16'],
    sourcemap: true,
    // the drawings of all icons, which come when the first screen stands
    chunkSizeWarningLimit: 1500,
    rolldownOptions: {
      output: { codeSplitting: fileGroups },
    },
  },
  test: {
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          testTimeout: 30_000,
          hookTimeout: 30_000,
          // each file has a window and modules of its own, in a process that several share;
          // a single worker would run all files in one window
          pool: 'vmForks',
          maxWorkers: Math.max(2, availableParallelism() - 1),
          vmMemoryLimit: '1GB',
          unstubGlobals: true,
          unstubEnvs: true,
          // a zone that a test sets goes only when another is set
          env: { TZ: 'UTC' },
          setupFiles: ['scripts/testSetup.ts'],
          include: ['{src,platform,scripts}/**/*.test.{ts,tsx}', 'locales/*.test.ts'],
        },
      },
      {
        extends: true,
        test: {
          name: 'browser',
          // files follow each other in a worker, which keeps its modules and its browser
          isolate: false,
          // a browser keeps more than one core busy
          maxWorkers: Math.max(2, Math.round(availableParallelism() * 0.6)),
          include: ['e2e/**/*.test.ts'],
          testTimeout: 60_000,
          hookTimeout: 60_000,
          // a busy machine answers late; the second of its own that a poll gets is too short
          expect: { poll: { timeout: 15_000 } },
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
})
