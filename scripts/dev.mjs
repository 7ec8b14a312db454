// Serves the app with hot reload, and the platform beside it.
import { prepare, stop, targetDemoPlatform } from './prepare.mjs'

prepare()

/**
 * Vite is imported only after prepare() has run: a static import would be resolved before the
 * packages are installed, and fail on a fresh machine.
 */
const { createServer, runnerImport } = await import('vite')
const port = Number(process.env.PORT ?? 5001)
const platformPort = Number(process.env.PLATFORM_PORT ?? 8800)

try {
  // Goes before Vite starts, which reads the VITE_ variables when it is created.
  targetDemoPlatform(platformPort)
  const { module } = await runnerImport('./scripts/serveDemo.ts', { resolve: { tsconfigPaths: true } })
  const server = await createServer({ server: { port, host: '127.0.0.1', strictPort: true } })
  await server.listen()
  await module.serveDemo({ port, platformPort })
} catch (error) {
  // An error without a code is known by its message, and without a port of its own the app's port
  // is named.
  if (error.code === 'EADDRINUSE' || /is already in use/.test(error.message)) {
    stop(
      `Port ${error.port ?? port} is in use. Stop what uses it, or choose others with PORT and PLATFORM_PORT.`,
    )
  }
  throw error
}
