/*
 * Sends an urgent call to six workers through the planning screen in a browser, then answers it as
 * one of them over HTTP. Both halves meet in the platform's database: the test takes the stored
 * alert from there to build the answer, and the page that is still open has to show that answer
 * without a reload. The steps form one chain, in which the selection made early on decides the
 * counts and percentages checked later.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { OptateRequest } from '@/domain/actions/optations'
import { setUpApp, signIn } from './app'

const app = setUpApp()

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click()

/**
 * Measured from the top of the window, so the value drops as the page scrolls down.
 */
const readEnd = (element: Locator) => element.evaluate((shown) => shown.getBoundingClientRect().bottom)

/** A worker answers in an app of their own. */
async function respondAsWorker(request: OptateRequest) {
  const tenant = `${app.platform.url}/v1/tenant/${app.platform.agencies[0]?.tenant.id}`
  // Without a token the spread adds nothing, so the request for the token itself carries no
  // Authorization header.
  const post = (path: string, body: unknown, token?: string) =>
    fetch(`${tenant}${path}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', ...(token && { Authorization: `Bearer ${token}` }) },
      body: JSON.stringify(body),
    })
  const account = { email: 'werker@vlot.example', password: 'demo1234', device_uuid: 'phone' }
  const { token } = await (await post('/auth/create_token', account)).json()
  // A refused answer fails here, instead of as a timeout on the page later.
  expect((await post('/actions/optate', request, token)).status).toBe(200)
}

test('staff call six workers from the planning, and see at once that one of them answers', async () => {
  const database = app.platform.databases[0]!
  const worker = database.find('workers', 1)!
  const { first_name, last_name } = database.find('users', worker.user_id)!
  const name = `${first_name} ${last_name}`
  // they are free, whatever day it is
  for (const { id, worker_id } of database.all('shifts')) {
    if (worker_id === worker.id) database.update('shifts', id, { status: 'Cancelled' })
  }
  const page = await app.openPage('/diensten/planning?locatie=1&rol=3')
  await signIn(page, 'staff')
  await press(page, 'Urgente oproep versturen')

  await page.getByRole('row').getByRole('checkbox').nth(1).click()
  await press(page, /^Verder ?\(1\)/)
  await page.getByRole('switch', { name: 'Anderen met de rol' }).click()
  // the one who answers is added by name, the others come from the list
  await page.getByRole('combobox', { name: 'Voeg iemand toe' }).fill(name)
  await page.getByRole('option', { name }).first().click()
  await page.getByText('Toegevoegd en geselecteerd.').waitFor()
  // The locator is looked up again at each use, so a box that gets checked drops out and first()
  // is the next unchecked one.
  const others = page.getByRole('listitem').getByRole('checkbox', { checked: false })
  // The worker added by name counts as the first, so five clicks, from 2 up to 6, make six.
  // Waiting for the new count keeps the next click from landing on a box that is still changing.
  for (let count = 2; count <= 6; count++) {
    await others.first().click()
    await page.getByRole('button', { name: new RegExp(`^Verder ?\\(${count}\\)`) }).waitFor()
  }
  // the wheel brings up what a low window has no room for
  await page.setViewportSize({ width: 1280, height: 480 })
  const next = page.getByRole('button', { name: /^Verder/ })
  await page.getByRole('heading', { name: 'Wie wil je oproepen?' }).hover()
  await page.mouse.wheel(0, 500)
  await expect.poll(() => readEnd(next)).toBeLessThanOrEqual(480)
  await page.setViewportSize({ width: 1440, height: 900 })
  await press(page, /^Verder/)

  const message = page.getByRole('textbox', { name: /Nederlands/ })
  expect(await message.inputValue()).toMatch(/^Ben jij beschikbaar op .+ om te werken .*in Woerden\?$/)
  await message.fill('Wie kan ons uit de brand helpen?')
  // a look at the step before drops nothing
  await page.goBack()
  await press(page, /^Verder/)
  await press(page, 'Roep 6 kandidaten op')
  await page.getByText('De oproep is verstuurd').waitFor()
  await page.getByText('Wie kan ons uit de brand helpen?').waitFor()
  // Read after the page has confirmed the sending, so the last alert is the one just made.
  const alert = database.all('shiftAlerts').at(-1)!
  expect(new URL(page.url()).pathname).toBe(`/diensten/alerts/${alert.id}`)

  await respondAsWorker({
    worker_id: worker.id,
    add_shift_ids: alert.shift_ids,
    delete_shift_ids: [],
    confirm_shift_ids: [],
    shift_alert_id: alert.id,
  })
  // One answer from six workers is 1 / 6, shown as 16,67%. The poll waits for it, as nothing here
  // reloads the page.
  const share = page.getByRole('definition').filter({ hasText: '1 (16,67%)' })
  await expect.poll(() => share.count()).toBe(2)
  const row = page.getByRole('row').filter({ hasText: name })
  // count() does not wait by itself; the poll above has already seen the answer arrive.
  expect(await row.getByText(/\d\d:\d\d/).count()).toBe(2)

  // whoever is on call books them from a phone
  await page.setViewportSize({ width: 390, height: 844 })
  await page.getByRole('button', { name: 'Planning', exact: true }).click()
  await expect.poll(() => new URL(page.url()).pathname).toBe('/diensten/planning')
})
