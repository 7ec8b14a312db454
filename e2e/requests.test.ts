/*
 * Follows a client's request for workers from both ends: the client acts in the browser, while the
 * test writes the workers' answers straight into the database. The first test goes through asking,
 * changing, rejecting, choosing and cancelling, with each stage building on the last. The second
 * checks when a half-finished request is kept on the device: through reloads, lost sign-ins and
 * another user, but not once it may have been sent.
 */
import { addMonths } from 'date-fns/addMonths'
import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { setUpApp, signIn } from './app'

const app = setUpApp({ scale: 0.2 })

/**
 * The exact name tells buttons with similar captions apart; the last one is taken because a dialog
 * or newer page can repeat a caption.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

async function choose(page: Page, field: string, option: string) {
  await page.getByRole('combobox', { name: field, exact: true }).fill(option)
  await page.getByRole('option', { name: option }).first().click()
}

test('a client asks for people, sees who answered, changes the request and cancels a date', async () => {
  const database = app.platform.databases[0]!
  // Open shifts already there for this client are cancelled, so that the ones asked for below are
  // the only open ones.
  for (const { id, client_id, status } of database.all('shifts')) {
    if (client_id === 1 && status === 'Open') database.update('shifts', id, { status: 'Cancelled' })
  }
  const flow = database.all('flowConfigurations')[0]!
  // Only the list of presets is replaced; the spread keeps the other settings of the
  // configuration.
  const settings = { ...flow.settings, allowedShiftFlowPresets: ['ClientCanBook' as const] }
  database.update('flowConfigurations', flow.id, { settings })
  // The first seven characters are year and month, such as 2031-04. Days 10 to 12 exist in every
  // month and need no leading zero, so 2031-04-10 is made by simply joining them.
  const nextMonth = toApiDate(addMonths(parseDate('Today'), 1)).slice(0, 7)
  const dates = [10, 11, 12].map((day) => `${nextMonth}-${day}`)

  const page = await app.openPage('/aanvragen')
  await signIn(page, 'klant')
  await press(page, 'Diensten aanvragen')
  await choose(page, 'Locatie', 'Afdeling West')
  await choose(page, 'Rol', 'Verzorgende IG')
  await press(page, 'Later')
  for (const date of dates) {
    const day = page.locator('div:not(.isOutsideView) > .number', { hasText: date.slice(8) })
    await day.first().click()
  }
  const numbers = page.getByRole('group', { name: 'Aantal kandidaten' }).locator('input')
  for (const row of dates.keys()) await numbers.nth(row).fill('2')
  await press(page, 'Diensten aanvragen')
  await page.getByText('Bedankt voor je aanvraag').waitFor()
  await page.getByText('Er zijn nog geen reacties.').waitFor()
  // New shifts are added at the end, in the order of the dates, so the last three are this
  // request.
  const shifts = database.all('shifts').slice(-3)
  expect(shifts).toMatchObject(dates.map((date) => ({ date, number_of_workers: 2, status: 'Open' })))

  const { id: worker_id, user_id } = database.all('workers')[0]!
  // The worker answers for two of the three dates, which is the 2 / 3 that the page shows below.
  // The third is kept for chooseWhoAnswers.
  for (const { id } of shifts.slice(0, 2)) {
    database.insert('optations', { shift_id: id, worker_id, status: 'Active' })
  }
  const { first_name = '' } = database.find('users', user_id)!
  await page.reload()
  await page.getByText('1 kandidaat wil voor je werken').waitFor()
  await page.getByRole('link', { name: first_name }).click()
  await page.getByText('Diensten (2 / 3)').waitFor()
  // The address of this reaction is opened twice more, after the request has changed.
  const reaction = page.url()
  await press(page, 'Aanvraag bekijken')

  // Id and timestamps are taken off, so that the rest can be inserted as a new record. This twin
  // at another location is what brings up the notice when the request is about to move there.
  const { id: _, created_at, updated_at, ...asked } = shifts[0]!
  const elsewhere = database.insert('shifts', { ...asked, location_id: 1 })
  await press(page, 'Aanvraag wijzigen')
  await choose(page, 'Locatie', 'Zorgcentrum De Linde')
  await page.getByText('je kunt deze diensten dan niet meer apart terugzetten').waitFor()
  await choose(page, 'Locatie', 'Afdeling West')
  // The twin has to go again: it comes after the three shifts, and the check at the end reads the
  // last three.
  database.remove('shifts', elsewhere.id)
  await page.getByLabel('Tijden, Van').first().fill('09:00')
  await press(page, 'Opslaan')
  await page.getByText('De dienst is gewijzigd').waitFor()
  // who answered did so for the old times
  await page.getByText('Zodra iemand opnieuw bevestigt, kun je boeken').first().waitFor()
  // The mark that the shift changed after the answer is set by hand on the two answers, and the
  // pages then ask for a new confirmation.
  for (const { id } of database.all('optations').slice(-2)) {
    database.update('optations', id, { shift_changed_after_optation: true })
  }
  await page.goto(reaction)
  await page.getByText(/Zodra .* de reactie opnieuw bevestigt, kun je boeken/).waitFor()
  await press(page, 'Aanvraag bekijken')
  await page.getByText('Toon ook wie niet te boeken is').click()
  await page.getByText('Moet opnieuw bevestigen').waitFor()

  await page.goto(reaction)
  await press(page, 'Reactie afwijzen')
  await press(page, 'Ja')
  await page.getByText(/^De reactie van .* is afgewezen$/).waitFor()
  // One rejection covers the whole reaction, so the answers for both dates are cancelled.
  expect(database.all('optations').slice(-2)).toMatchObject([
    { status: 'Cancelled' },
    { status: 'Cancelled' },
  ])

  // Used twice: after the first answer is rejected, the same worker answers again for the last
  // date. It returns when the choice is made and the button counts one shift to book.
  const chooseWhoAnswers = async () => {
    database.insert('optations', { shift_id: shifts.at(-1)!.id, worker_id, status: 'Active' })
    await page.getByText('1 kandidaat wil voor je werken').waitFor()
    await page.getByRole('combobox').last().click()
    await page.getByRole('option').first().click()
    await page.getByRole('button', { name: '1 dienst boeken' }).waitFor()
  }
  const showsLostWorkers = () => page.getByText('Niet meer te boeken').count()
  await chooseWhoAnswers()
  await page.getByRole('link', { name: first_name }).click()
  await press(page, 'Reactie afwijzen')
  await press(page, 'Ja')
  await page.getByText('Toon ook wie niet te boeken is').waitFor()
  // The worker had been chosen when the reaction was rejected, and must not linger in the request
  // as a lost choice.
  expect(await showsLostWorkers()).toBe(0)

  await chooseWhoAnswers()
  await press(page, 'Diensten annuleren')
  await choose(page, 'Reden van annulering', 'Een andere reden')
  await page.getByLabel('Opmerkingen').fill('De afdeling is dan dicht')
  // Only the last date is ticked, so one shift is cancelled and two remain.
  await page.getByRole('checkbox').last().click()
  await page.getByRole('button', { name: 'Diensten annuleren' }).click()
  await page.getByText('1 dienst is geannuleerd').waitFor()
  // The end of the pattern matters: the address of a single request goes on after this and must
  // not match.
  await page.waitForURL(/\/aanvragen$/)
  await page.getByText('(2 diensten)').waitFor()
  await page.getByRole('main').getByRole('link', { name: 'Verzorgende IG' }).click()
  await page.getByText('Toon ook wie niet te boeken is').waitFor()
  expect(await showsLostWorkers()).toBe(0)
  expect(
    database
      .all('shifts')
      .slice(-3)
      .map(({ status }) => status),
  ).toEqual(['Open', 'Open', 'Cancelled'])
})

test('who was asking for people when the phone ended the app, or somebody else took it, finds the request again, unless it was being sent', async () => {
  const page = await app.openPage('/aanvragen/diensten-aanvragen', { phone: true })
  await signIn(page, 'klant')
  // Opens the list and picks from it without typing, unlike choose above.
  const choosePlain = async (field: string, option: string) => {
    await page.getByRole('combobox', { name: field }).click()
    await page.getByRole('option', { name: option }).first().click()
  }
  const fillIn = async () => {
    await choosePlain('Locatie', 'Afdeling West')
    await choosePlain('Rol', 'Verzorgende IG')
    await press(page, 'Later')
    const day = page.locator('div:not(.isOutsideView) > .number')
    // Two dates make two rows of times, which is why the start fields are counted as two further
    // on.
    for (const date of ['10', '11']) await day.filter({ hasText: date }).first().click()
  }
  await fillIn()
  const begin = page.getByRole('textbox', { name: 'Tijden, Van' })
  // This time is the mark by which the kept request is recognised: it shows up again only if the
  // form was restored.
  await begin.last().fill('07:15')
  // Leaving the field makes the form take the value over before the reload.
  await page.keyboard.press('Tab')
  await page.reload()
  await expect.poll(() => begin.last().inputValue()).toBe('07:15')

  // Ends the sign-in on the platform alone; the app doesn't know of it until it next asks for
  // something.
  const end = (name: string) => app.control('token', { email: `${name}@vlot.example`, change: 'expire' })
  const refusal = { status: 401, body: { error: { type: 'Authentication:InvalidToken' } } }
  const endings = [
    async () => {
      await end('klant')
      // The return of the focus makes the app ask again, and so find out that the sign-in has
      // ended.
      await page.evaluate(() => window.dispatchEvent(new Event('focus')))
    },
    // only the request itself finds it ended
    async () => {
      // Refuses just the next attempt to save, as if the sign-in had ended at that moment. The
      // request hasn't been saved then, so it has to be kept.
      await app.control('fail_next', { ...refusal, path: 'create_shift_batch' })
      await press(page, 'Diensten aanvragen')
    },
  ]
  for (const endSignIn of endings) {
    await endSignIn()
    await page.getByText('Je bent uitgelogd').waitFor()
    // Someone else signs in on the same device in between. That must not wipe the client's
    // request, which has to be back once the client returns.
    await signIn(page, 'werker')
    await page.getByRole('link', { name: 'Zoek werk' }).first().waitFor()
    await end('werker')
    await page.reload()
    await signIn(page, 'klant')
    await page.getByRole('link', { name: 'Aanvragen' }).first().waitFor()
    await page.goto(app.address('/aanvragen/diensten-aanvragen'))
    await expect.poll(() => begin.last().inputValue()).toBe('07:15')
  }

  // or the phone ends the app before they have signed in again
  await endings[1]?.()
  await page.getByText('Je bent uitgelogd').waitFor()
  await page.reload()
  await signIn(page, 'klant')
  await expect.poll(() => begin.last().inputValue()).toBe('07:15')

  // nor is it lost when it can't be sent
  await page.context().setOffline(true)
  // Without a connection nothing can have arrived, so unlike a request left unanswered this one
  // may be offered again.
  await press(page, 'Diensten aanvragen')
  await page.getByRole('dialog', { name: 'Foutmelding!' }).waitFor()
  await page.context().setOffline(false)
  await page.reload()
  await expect.poll(() => begin.last().inputValue()).toBe('07:15')

  // what may have arrived isn't offered again
  await page.route('**/create_shift_batch', () => {}, { times: 1 })
  // The route above never answers, so the request stays under way. The wait is set up before the
  // press, or it could come too late to notice the request.
  const sending = page.waitForRequest('**/create_shift_batch')
  await press(page, 'Diensten aanvragen')
  await sending
  // Even a change made while the request is being sent must not bring it back after the reload.
  await begin.last().fill('07:30')
  await page.keyboard.press('Tab')
  await page.reload()
  await page.getByRole('combobox', { name: 'Rol' }).waitFor()
  // The role field shows that the form has been drawn; only then does a count of zero mean that
  // nothing was restored.
  expect(await begin.count()).toBe(0)

  // nor what was saved just before the sign-in ended
  await fillIn()
  // The platform handles the request first, then the sign-in ends, and only then does the app get
  // its answer. The shifts thus exist, although the user is logged out right after.
  const saveAndEnd = async (route: Route) => {
    const response = await route.fetch()
    await end('klant')
    await route.fulfill({ response })
  }
  await page.route('**/create_shift_batch', saveAndEnd, { times: 1 })
  await press(page, 'Diensten aanvragen')
  await page.getByText('Je bent uitgelogd').waitFor()
  await page.reload()
  await signIn(page, 'klant')
  await page.getByRole('combobox', { name: 'Rol' }).waitFor()
  expect(await begin.count()).toBe(0)

  // nor to whoever goes back because the next page takes its time
  await fillIn()
  // The script of the next page never arrives, so the address changes while the form, with its two
  // rows, stays in view.
  await page.route('**/ClientRequestPage*.js', () => {})
  await press(page, 'Diensten aanvragen')
  await page.waitForURL(/\/aanvragen\/\d/)
  expect(await begin.count()).toBe(2)
  await page.goBack()
  // Going back shows an empty form, though the page that confirms the request was never seen.
  await expect.poll(() => begin.count()).toBe(0)
})
