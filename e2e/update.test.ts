import { cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { builtApp, signIn, useApp, waitForServiceWorker } from './app'

const folder = mkdtempSync(join(tmpdir(), 'build-'))
cpSync(builtApp, folder, { recursive: true })
afterAll(() => rmSync(folder, { recursive: true }))

// biome-ignore lint/correctness/useHookAtTopLevel: no hook of a component
const app = useApp({ folder })

const change = (name: string, apply: (text: string) => string) =>
  writeFileSync(join(folder, name), apply(readFileSync(join(folder, name), 'utf8')))

/** Puts another build in place of the one that people are using. */
function deployNextBuild() {
  change('index.html', (page) => page.replace('<body', '<body data-build="next"'))
  change('sw.js', (worker) => worker.replace(/("index\.html","revision":")\w+/, '$1next'))
}

test('a newer build waits until the user is ready for it', async () => {
  const page = await app.openPage('/vacatures/aanmaken')
  await signIn(page, 'staff')
  const title = page.getByLabel('Titel').first()
  await title.waitFor()
  await waitForServiceWorker(page)
  // the first worker of all serves from the next load on
  await page.reload()
  await title.fill('Kok voor het weekend')

  deployNextBuild()
  await page.evaluate(async () => (await navigator.serviceWorker.ready).update())
  const offer = page.getByRole('dialog')
  await offer.getByText('Er is een nieuwe versie van de applicatie beschikbaar').waitFor()
  expect(await title.inputValue()).toBe('Kok voor het weekend')
  await offer.getByRole('button', { name: 'Ververs de pagina' }).click()
  await page.locator('body[data-build=next]').waitFor()
  await title.waitFor()
})
