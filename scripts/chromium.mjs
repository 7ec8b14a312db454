// Finds the browser of the tests, or installs it.
import { execSync, spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { stop } from './prepare.mjs'

/** The first has no window to draw, which leaves more of the machine to the app. */
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
]

function findOnPath() {
  for (const name of names) {
    try {
      return execSync(`command -v ${name}`, { stdio: ['ignore', 'pipe', 'ignore'] })
        .toString()
        .trim()
    } catch {
      // not this one
    }
  }
}

async function install() {
  console.log('Installing Chromium for the browser tests…')
  const isRoot = process.getuid?.() === 0
  if (isRoot && existsSync('/usr/bin/apt-get')) {
    spawnSync('apt-get', ['update'], { stdio: 'ignore' })
    for (const name of names.slice(0, 2)) {
      spawnSync('apt-get', ['install', '-y', '--no-install-recommends', name], { stdio: 'ignore' })
      const path = findOnPath()
      if (path) return path
    }
  }
  spawnSync('npx', ['playwright-core', 'install', 'chromium'], { stdio: 'inherit' })
  const { chromium } = await import('playwright-core')
  return existsSync(chromium.executablePath()) ? chromium.executablePath() : undefined
}

export async function provideChromium() {
  const path = process.env.CHROMIUM_PATH ?? findOnPath() ?? (await install())
  return path ?? stop('No Chromium found. Install it, or name it in CHROMIUM_PATH.')
}
