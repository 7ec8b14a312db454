// What every command needs first, on a machine that has nothing but Node.js. Uses no packages itself.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'

export const root = dirname(dirname(fileURLToPath(import.meta.url)))

/** Ends the command with one clear line. */
export function stop(reason) {
  console.error(`\n${reason}`)
  process.exit(1)
}

function checkNode() {
  const [major, minor] = process.versions.node.split('.').map(Number)
  if (major < 20 || (major === 20 && minor < 19)) {
    stop(`Node.js 20.19 or newer is needed; this is ${process.versions.node}.`)
  }
}

/** npm leaves a copy of what it installed, so a changed lock file shows. */
function isInstalled() {
  const installed = join(root, 'node_modules/.package-lock.json')
  if (!existsSync(installed)) return false
  const wanted = JSON.parse(readFileSync(join(root, 'package-lock.json'), 'utf8')).packages
  const present = JSON.parse(readFileSync(installed, 'utf8')).packages
  return Object.entries(wanted).every(
    ([path, { version, optional }]) => !path || optional || present[path]?.version === version,
  )
}

export function prepare() {
  checkNode()
  process.chdir(root)
  if (isInstalled()) return
  console.log('Installing packages…')
  const { status } = spawnSync('npm', ['ci', '--no-audit', '--no-fund'], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  if (status !== 0) stop('The packages could not be installed; see above.')
}

/** Has the app that is built or served next talk to the demo platform, unless its settings say otherwise. */
export function targetDemoPlatform(port) {
  if (process.env.VITE_API_URL) return
  process.env.VITE_API_URL = `http://localhost:${port}/v1`
  process.env.VITE_ADMIN_EMAILS ??= 'beheer@vlot.example'
}
