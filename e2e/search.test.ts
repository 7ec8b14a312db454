/*
 * Searches for a client and opens it, once with the keyboard on a desktop and once by touch on a
 * phone. Both tests take the client from the database and expect a link to its page among the
 * hits.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setUpApp, signIn } from './app'

const app = setUpApp()

async function openAsStaff(phone: boolean) {
  const page = await app.openPage('/', { phone })
  await signIn(page, 'staff')
  await page.getByRole('button', { name: 'Zoeken' }).waitFor()
  return page
}

function findClient() {
  const client = app.platform.databases[0]?.all('clients').find(({ name }) => name.length > 12)
  if (!client) throw new Error('The agency has no client with a long name')
  // Three letters go from the start and two from the end, and the rest becomes lower case, so a
  // match on the beginning or on capitals alone finds nothing. At least eight letters are left.
  return { path: `/klanten/${client.id}`, part: client.name.slice(3, -2).toLowerCase() }
}

const hit = (page: Page, path: string) => page.locator(`a[href="${path}"]`)

test('a client is found by a part of the name, with nothing but the keyboard', async () => {
  const page = await openAsStaff(false)
  const { path, part } = findClient()
  const tabs = page.getByRole('tab')
  expect(await tabs.count()).toBe(1)

  await page.keyboard.press('/')
  await page.keyboard.type(part)
  // Enter opens the marked hit, so it is pressed only once the client is the one marked.
  await hit(page, path).and(page.locator('[aria-current]')).waitFor()
  await page.keyboard.press('Enter')
  await page.waitForURL(`**${path}`)
  expect(await tabs.count()).toBe(2)
  await page.getByPlaceholder('Typ om te zoeken').waitFor({ state: 'detached' })
  // the keyboard goes on in the page
  await page.locator('[role=tabpanel] :focus').waitFor()
})

test('on a phone the search is in the bar at the bottom, and as wide as the screen', async () => {
  const page = await openAsStaff(true)
  const { path, part } = findClient()
  await page.getByRole('button', { name: 'Zoeken' }).tap()
  const dialog = page.getByRole('dialog', { name: 'Zoeken' })
  await dialog.getByRole('textbox').fill(part)
  expect((await hit(page, path).boundingBox())?.width).toBe(390)
  await hit(page, path).tap()
  await page.waitForURL(`**${path}`)
  await dialog.waitFor({ state: 'detached' })
})
