// Builds the app, starts the platform beside it and serves both.
import { prepare, stop, targetDemoPlatform } from './prepare.mjs'

prepare()

const { build, runnerImport } = await import('vite')
const port = Number(process.env.PORT ?? 5001)
const platformPort = Number(process.env.PLATFORM_PORT ?? 8800)
// of its own: "dist" may be built anew meanwhile, for another platform
const folder = `.cache/app-${port}`

try {
  targetDemoPlatform(platformPort)
  console.log('Building the app…')
  await build({ logLevel: 'warn', build: { outDir: folder } })
  const { module } = await runnerImport('./scripts/serveDemo.ts', { resolve: { tsconfigPaths: true } })
  await module.serveDemo({ port, platformPort, folder })
} catch (error) {
  if (error.code === 'EADDRINUSE') {
    stop(`Port ${error.port} is in use. Stop what uses it, or choose others with PORT and PLATFORM_PORT.`)
  }
  throw error
}
