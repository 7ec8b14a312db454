/*
 * Follows declared hours through the browser: a worker declares a shift, a client approves or
 * corrects it, and staff answer a correction for the worker. The tests prepare records directly in
 * the platform's database, act through the pages of one or more users, and check both what the
 * pages show and what was stored. Several of them change records behind an open page, or hold,
 * drop or cut off a request, to see that typed work survives and nothing is sent unseen. In such
 * steps the order matters: the interference has to be in place before the button is pressed.
 */
import { groupBy, sortBy, sumBy } from 'es-toolkit'
import { expect, test } from 'vitest'
import { daysFrom } from '@/core/dates/days'
import { formatHours } from '@/core/dates/format'
import { toApiDate } from '@/core/dates/parse'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { setUpApp, signIn } from './app'
import { findPlainDay } from './plainDay'

const app = setUpApp()

test('a client corrects declared hours and the staff agree for the worker', async () => {
  const database = app.platform.databases[0]!
  const client = await app.openPage('/uren/goedkeuren')
  await signIn(client, 'klant')
  await client.getByText('Alle diensten').click()
  const card = client.locator('form [data-card]').first()
  await card.getByRole('button', { name: 'Corrigeren' }).click()

  const correction = client.getByRole('dialog', { name: 'Corrigeren' })
  const apply = correction.getByRole('button', { name: 'Correctie toepassen' })
  // With nothing changed yet there is no correction to apply.
  expect(await apply.isDisabled()).toBe(true)
  await correction.getByRole('button', { name: 'Niet gewerkt' }).click()
  await client.getByRole('option').first().waitFor()
  // Escape closes the list of reasons without a choice, so applying has to be refused.
  await client.keyboard.press('Escape')
  await apply.click()
  const refusal = client.getByRole('dialog', { name: 'Foutmelding!' })
  await refusal.getByText('Kies waarom de dienst niet doorging.').waitFor()
  await refusal.getByRole('button', { name: 'Oké' }).click()
  await correction.getByRole('button', { name: 'Ongedaan maken' }).click()
  const breaktime = correction.getByRole('textbox', { name: 'Pauze' })
  // The field takes minutes: 400 is over the limit of 360, and the 90 filled in later is within
  // it.
  await breaktime.fill('400')
  await apply.click()
  await refusal.getByText('Vul hoogstens 360 in').waitFor()
  await refusal.getByRole('button', { name: 'Oké' }).click()
  await breaktime.fill('90')
  await breaktime.blur()
  await correction.getByLabel('Opmerking').fill('Langer gepauzeerd')
  // Closing without applying keeps what was typed but marks the card. That is why the dialog can
  // be opened again and applied without filling anything in.
  await correction.getByRole('button', { name: 'Sluiten' }).click()
  await card.getByText('Correctie niet toegepast').waitFor()
  await card.getByRole('button', { name: 'Corrigeren' }).click()
  await apply.click()
  await client.getByRole('button', { name: 'Terug' }).click()
  const question = client.getByRole('dialog', { name: /nog niet verstuurd/ })
  await question.getByRole('button', { name: 'Nee' }).click()
  // a phone ends the app when a call comes
  await client.reload()
  // These are the 90 minutes from before the reload, so the correction was kept outside the page's
  // memory.
  await card.getByText('1:30').waitFor()
  // on second thoughts someone else did work: nobody has to agree with that
  const other = client.locator('form [data-card]').nth(1).getByRole('button', { name: 'Corrigeren' })
  await other.click()
  await correction.getByRole('button', { name: 'Niet gewerkt' }).click()
  await client.getByRole('option').first().click()
  await apply.click()
  await client.getByRole('button', { name: /^2 corrigeren/ }).waitFor()
  // Undoing takes effect without pressing apply: after Escape the button counts one correction
  // again, and the second card is back among the approvals.
  await other.click()
  await correction.getByRole('button', { name: 'Ongedaan maken' }).click()
  await client.keyboard.press('Escape')
  await client.getByRole('button', { name: /^1 corrigeren, \d+ goedkeuren$/ }).click()
  await client.getByText('De uren zijn verwerkt').waitFor()

  const corrected = database.all('declarations').find(({ comments }) => comments === 'Langer gepauzeerd')!
  const staff = await app.openPage(`/kandidaten/${corrected.worker_id}/correcties-door-klant`)
  await signIn(staff, 'staff')
  await staff.locator('[data-card]').first().click()
  const answer = staff.locator('[data-card]', { hasText: 'Langer gepauzeerd' })
  // The declaration and its correction are two records of one shift; find takes the first, which
  // is the worker's own.
  const declared = database.all('declarations').find(({ shift_id }) => shift_id === corrected.shift_id)!
  // Breaks are stored in hours. A declared break of 0.5 against a corrected 1.5 gives 0.5 - 1.5 =
  // -1, the hour that the worker loses.
  const lost = declared.shift_attributes.hours_breaktime - corrected.shift_attributes.hours_breaktime
  await answer.getByText(`${formatHours(lost)} uur`).waitFor()
  // while one answer is on its way the other can't be given
  await staff.route('**/audit_declaration_as_worker', async (route) => {
    // The request is held while this looks at the other button. If that one could still be
    // pressed, the request is dropped, 'Akkoord' never appears and the test fails.
    const isClosed = await answer.getByRole('button', { name: 'Afkeuren' }).isDisabled()
    await (isClosed ? route.continue() : route.abort())
  })
  await answer.getByRole('button', { name: 'Goedkeuren' }).click()
  await answer.getByText('Akkoord').waitFor()

  const declarations = database.all('declarations').filter(({ shift_id }) => shift_id === corrected.shift_id)
  expect(declarations.map(({ approved_at }) => Boolean(approved_at))).toEqual([true, true])
  const [first] = declarations[0]!.components
  // Gathers the lines of one cost component from both records, since only together do they give
  // the hours after the correction.
  const base = declarations.flatMap(({ components }) =>
    components.filter(({ cost_component_id }) => cost_component_id === first!.cost_component_id),
  )
  // A precision of 1 allows a difference below 0.05. With 2 it would be 0.005, which two lines
  // each rounded by up to half a cent could exceed.
  const hours = sumBy(base, ({ quantity }) => quantity)
  // each line is rounded to a cent
  expect(sumBy(base, ({ amount }) => amount)).toBeCloseTo(hours * first!.amount_per_unit, 1)

  await staff.goto(app.address(`/diensten/declaraties-wijzigen/${corrected.shift_id}`))
  await staff.getByRole('textbox', { name: 'Pauze' }).fill('75')
  await staff.getByRole('button', { name: 'Declaratie wijzigen' }).click()
  const readLast = () =>
    database.all('declarations').findLast(({ shift_id }) => shift_id === corrected.shift_id)
  // 75 minutes are 1.25 hours. No message is awaited after the click, so the newest declaration of
  // the shift is read again until it has the new break.
  await expect.poll(() => readLast()?.shift_attributes.hours_breaktime).toBe(1.25)
})

test('who corrects hours keeps that when someone was first with others, and hears what came too late or was done already', async () => {
  const database = app.platform.databases[0]!
  const waiting = database
    .all('declarations')
    .filter((one) => one.approval_required_from_user_type === 'Client' && !one.is_correction)
  // A declaration has no location of its own here; it comes from its shift. Without one the
  // grouping below uses 0.
  const locationOf = ({ shift_id }: (typeof waiting)[number]) =>
    database.find('shifts', shift_id)?.location_id
  // Grouping turns the location ids into text keys, so they go back to numbers for the lookup.
  const findLocation = (id: string) => database.find('locations', Number(id))!
  // The smallest groups come first, and the first with at least two declarations and a named
  // location is taken. Two are needed because one is approved by someone else while another has to
  // stay behind.
  const groups = Object.entries(groupBy(waiting, (one) => locationOf(one) ?? 0))
  // a ward, which goes by its own name and that of its client, with few enough to show at once
  const [locationId, own] = sortBy(groups, [([, declarations]) => declarations.length]).find(
    ([id, declarations]) => declarations.length > 1 && findLocation(id).name,
  )!
  const location = findLocation(locationId)
  const client = database.find('clients', location.client_id)!
  const page = await app.openDesk('/administratie/goed-te-keuren-declaraties')
  // some networks let no news of others through
  await page.routeWebSocket(/.*/, (socket) => socket.close())
  // A socket route catches only sockets opened after it was set, so the page has to load again.
  // From here on it can't hear over a socket of the changes made below.
  await page.reload()
  await page.getByPlaceholder('Zoeken').fill(client.name)
  await page.getByText(getLocationTitle({ ...location, client }), { exact: true }).click()
  await page.locator('[data-card]').click()
  const cards = page.locator('form [data-card]')
  const correction = page.getByRole('dialog', { name: 'Corrigeren' })
  // The card passed in must match a single element, as Playwright refuses to click when a button
  // is found on several cards.
  async function correct(card: typeof cards) {
    await card.getByRole('button', { name: 'Corrigeren' }).click()
    await correction.getByRole('textbox', { name: 'Pauze' }).fill('75')
    await correction.getByRole('button', { name: 'Correctie toepassen' }).click()
    await correction.waitFor({ state: 'detached' })
  }
  for (const card of [cards.first(), cards.last()]) await correct(card)

  // This stands for the last card on the page, which was just corrected, so the list has to run by
  // starting time.
  const last = sortBy(own, [(one) => one.shift_attributes.starts_at]).at(-1)!
  const approved = { approved_at: database.now(), approval_required_from_user_type: null }
  database.update('declarations', last.id, approved)
  // meanwhile there is something new to approve too, which isn't sent along unseen
  const others = own.filter(({ id }) => id !== last.id)
  // An approved declaration of the same location is put back to waiting. The open page hasn't
  // shown it, so it must not be approved along with the rest.
  const declared = database
    .all('declarations')
    .findLast((one) => one.approved_at && one.id !== last.id && locationOf(one) === Number(locationId))!
  database.update('declarations', declared.id, {
    approved_at: null,
    approval_required_from_user_type: 'Client',
  })
  await page.getByRole('button', { name: /^2 corrigeren/ }).click()
  const refusal = page.getByRole('dialog', { name: 'Foutmelding!' })
  await refusal.getByText(/intussen al goedgekeurd/).waitFor()
  await refusal.getByRole('button', { name: 'Oké' }).click()
  await page.getByText('Je correctie is niet verwerkt').waitFor()
  // With three declarations at the start, two cards remain: the approved one is gone and the new
  // one isn't added. The 1:15 on a card shows that the other correction of 75 minutes was kept.
  await expect.poll(() => cards.count()).toBe(others.length)
  await cards.getByText('1:15').waitFor()

  // the worker is first with the same correction, which leaves nothing to agree with
  for (const { id, shift_attributes } of others) {
    // 1.25 hours equals the 75 minutes that were typed, so the pending correction no longer
    // differs from the record. It is refused once as changed, and after that the card counts as a
    // plain approval.
    database.update('declarations', id, { shift_attributes: { ...shift_attributes, hours_breaktime: 1.25 } })
  }
  await page.getByRole('button', { name: /^1 corrigeren/ }).click()
  await refusal.getByText(/intussen gewijzigd/).waitFor()
  await refusal.getByRole('button', { name: 'Oké' }).click()
  await page.getByText('Deze uren zijn intussen gewijzigd').waitFor()
  // The full match matters: '1 corrigeren, 2 goedkeuren' also contains '2 goedkeuren', and no
  // correction may be left at this point.
  await page.getByRole('button', { name: `${others.length} goedkeuren`, exact: true }).click()
  await page.getByText('De uren zijn verwerkt').waitFor()

  // nobody knows whether a correction without an answer arrived, until someone else was first
  await page.locator('[data-card]').click()
  // Everything else in this group has been approved, so the declaration that was put back is the
  // only card.
  await correct(cards)
  await page.route('**/actions/audit_declarations', async (route) => {
    // Approved before the request is dropped, so whatever the page reads after the failure already
    // shows that someone else was first.
    database.update('declarations', declared.id, approved)
    await route.abort()
  })
  await page.getByRole('button', { name: /^1 corrigeren/ }).click()
  await refusal.getByText(/geen antwoord/).waitFor()
  await refusal.getByRole('button', { name: 'Oké' }).click()
  await page.getByText('Je correctie is niet verwerkt').waitFor()
})

test('a lost connection takes nothing from who declares hours, and nobody declares what they skipped', async () => {
  const database = app.platform.databases[0]!
  const user = database.all('users').find(({ email }) => email === 'werker@vlot.example')!
  const worker = database.all('workers').find(({ user_id }) => user_id === user.id)!
  // The times are compared as text, which works because they are written from year down to second.
  const isWaiting = (shift: { worker_id?: number | null; status: string; ends_at: string }) =>
    shift.worker_id === worker.id && shift.status === 'Booked' && shift.ends_at < database.now()
  const listWaiting = () => sortBy(database.all('shifts').filter(isWaiting), ['starts_at'])
  // A snapshot from before anything is declared. The test needs at least three shifts: the first
  // gets a new break, the second is declared by the office and the last is skipped.
  const waiting = listWaiting()

  const phone = await app.openPage('/uren/declareren', { phone: true })
  await signIn(phone, 'werker')
  const breaks = phone.getByRole('textbox', { name: 'Pauze' })
  const submit = phone.getByRole('button', { name: /declareren$/i })
  const closeMessage = async () => {
    const message = phone.getByRole('dialog', { name: 'Foutmelding!' })
    await message.getByText(/geen antwoord/).waitFor()
    await message.getByRole('button', { name: 'Oké' }).click()
  }
  await breaks.first().waitFor()
  await expect.poll(() => breaks.count()).toBe(waiting.length)
  await phone.getByRole('button', { name: 'Overslaan' }).last().click()
  await breaks.first().fill('45')
  await submit.click()
  await phone.getByRole('dialog').getByRole('textbox').fill('Langer gepauzeerd')
  // The connection goes after the reason is typed but before it is saved, so the declaration
  // itself is what gets no answer.
  await phone.context().setOffline(true)
  await phone.getByRole('button', { name: 'Opslaan' }).click()
  await closeMessage()

  // meanwhile the office declares one of the others
  database.update('shifts', waiting[1]!.id, { status: 'Declared' })
  await phone.context().setOffline(false)
  // Of five waiting shifts three fields remain: the skipped one shows none, and the office has
  // declared another. The skip has therefore outlived the lost connection.
  await expect.poll(() => breaks.count()).toBe(waiting.length - 2)
  // who works for another agency too has to log out for it
  await phone.getByRole('button', { name: 'Meer' }).click()
  await phone.getByRole('button', { name: 'Uitloggen' }).click()
  await phone
    .getByRole('dialog', { name: /nog niet verstuurd/ })
    .getByRole('button', { name: 'Nee' })
    .click()
  await phone.keyboard.press('Escape')
  // Refusing to log out has to leave the typed break as it was.
  expect(await breaks.first().inputValue()).toBe('45')

  // this time it is saved, but nobody hears of it
  await phone.route('**/actions/declare_shifts', async (route) => {
    // Fetching lets the server handle the request in full; the abort then hides its answer from
    // the page. Aborting alone would leave the shifts undeclared.
    await route.fetch()
    await route.abort()
  })
  await submit.click()
  await closeMessage()
  await expect.poll(() => breaks.count()).toBe(0)
  // Only the skipped shift is left by now, so pressing again must bring up the message about it
  // and declare nothing.
  await submit.click()
  await phone
    .getByText(/overgeslagen/i)
    .first()
    .waitFor()
  expect(listWaiting()).toHaveLength(1)
})

test('a night with a break and kilometres is worth the same to worker, client and staff', async () => {
  const database = app.platform.databases[0]!
  const findUserId = (name: string) =>
    database.all('users').find(({ email }) => email === `${name}@vlot.example`)?.id
  const worker = database.all('workers').find(({ user_id }) => user_id === findUserId('werker'))!
  const contact = database.all('clientContacts').find(({ user_id }) => user_id === findUserId('klant'))!
  const own = database.all('shifts').filter(({ worker_id }) => worker_id === worker.id)
  // Splits off the id and timestamps, so the remaining fields can serve as the pattern for a new
  // record. The shift belongs to the client whose contact signs in below.
  const { id, created_at, updated_at, ...fields } = own.find(
    (shift) => shift.client_id === contact.client_id && shift.worker_rate && !shift.on_call_shift_type,
  )!
  // nothing else waits to be declared or approved
  for (const shift of own) {
    // Cancelled shifts drop out of the declaring list, which leaves the page with one break field
    // and one button to find.
    if (shift.status === 'Booked') database.update('shifts', shift.id, { status: 'Cancelled' })
  }
  const approved = {
    approved_at: `${toApiDate(new Date())} 00:00:00`,
    approval_required_from_user_type: null,
  }
  for (const { id } of database.all('declarations')) database.update('declarations', id, approved)
  // nor is any night worth more than another
  for (const { id } of database.all('salaryHouses')) {
    database.update('salaryHouses', id, { holiday_surcharges: [] })
  }
  const evening = findPlainDay()
  // The later spreads and fields win over the copied ones. The night lasts 8.5 hours, with a
  // planned break of half an hour and a rate of 20.
  const night = database.insert('shifts', {
    ...fields,
    ...{ status: 'Booked', worker_rate: 20, hours_breaktime: 0.5, shift_was_modified_by_declaration: false },
    date: evening,
    starts_at: `${evening} 22:00:00`,
    ends_at: `${daysFrom(evening, 1)} 06:30:00`,
  })

  const phone = await app.openPage('/uren/declareren', { phone: true })
  await signIn(phone, 'werker')
  await phone.getByRole('textbox', { name: 'Pauze' }).fill('45')
  await phone.getByRole('button', { name: 'Onkosten toevoegen' }).click()
  await phone.getByRole('option', { name: /Reiskosten/ }).click()
  await phone.getByRole('textbox', { name: 'Aantal' }).fill('42')
  await phone.getByRole('button', { name: 'Toevoegen', exact: true }).click()
  await phone.getByRole('button', { name: /declareren$/i }).click()
  // 45 minutes differ from the planned 30, and the page asks for a reason before it declares.
  const reason = phone.getByRole('dialog')
  await reason.getByRole('textbox').fill('Een langere pauze')
  await reason.getByRole('button', { name: 'Opslaan' }).click()
  await expect.poll(() => database.find('shifts', night.id)?.status).toBe('Declared')

  const client = await app.openPage('/uren/goedkeuren')
  await signIn(client, 'klant')
  await client.getByText('1 dienst').click()
  await client.getByRole('button', { name: 'Corrigeren' }).click()
  const correction = client.getByRole('dialog', { name: 'Corrigeren' })
  await correction.getByRole('textbox', { name: 'Pauze' }).fill('60')
  await correction.getByLabel('Opmerking').fill('Een uur pauze')
  await correction.getByRole('button', { name: 'Correctie toepassen' }).click()
  // 22:00 to 06:30 is 8:30, less the corrected break of 60 minutes.
  await client.getByText('7:30 uur').waitFor()
  // the way back of the browser asks nothing, and loses nothing
  await client.goBack()
  await client.getByText('1 dienst').click()
  await client.getByText('7:30 uur').waitFor()
  await client.getByRole('button', { name: /^1 corrigeren/ }).click()
  await client.getByText('De uren zijn verwerkt').waitFor()

  const staff = await app.openPage(`/kandidaten/${worker.id}/correcties-door-klant`)
  await signIn(staff, 'staff')
  await staff.locator('[data-card]').first().click()
  await staff
    .locator('[data-card]', { hasText: 'Een uur pauze' })
    .getByRole('button', { name: 'Goedkeuren' })
    .click()
  await staff.getByText('Akkoord').waitFor()
  await staff.goto(app.address(`/diensten/inspecteren/${night.id}`))
  // The first is 7.5 hours at 20. The last is the travel expense: 42 at 0.23 is 9.66.
  const amounts = ['€ 150,00', '€ 4,40', '€ 57,20', '€ 9,66']
  for (const amount of amounts) await staff.getByText(amount, { exact: true }).first().waitFor()

  // the wages in one sum, the expenses beside it
  await phone.goto(app.address(`/uren/gedeclareerde-shifts?maand=${evening.slice(0, 7)}`))
  // 150.00 + 4.40 + 57.20 = 211.60, the amounts that staff saw without the 9.66 for travel.
  await phone.getByText('€ 211,60').waitFor()
  const declared = phone.getByRole('listitem').filter({ hasText: '22:00 - 06:30' })
  await declared.getByRole('button', { name: 'Opmerkingen' }).last().tap()
  await phone.getByRole('tooltip').getByText('Een uur pauze').waitFor()
})

test('whoever approves one group after the other finds the list at the same place', async () => {
  const database = app.platform.databases[0]!
  // Puts every declaration that is neither invoiced nor a correction back to waiting for staff,
  // which fills the list enough to scroll.
  for (const { id, invoiced_client_at, is_correction } of database.all('declarations')) {
    if (invoiced_client_at || is_correction) continue
    database.update('declarations', id, {
      approval_required_from_user_type: 'Staff',
      approved_at: null,
      approval_resolved_at: null,
    })
  }
  const staff = await app.openPage('/administratie/declaraties-goedkeuren?groepeer=Worker')
  await signIn(staff, 'staff')
  const list = staff.getByRole('list').filter({ has: staff.locator('[data-card]') })
  const readTop = () => list.evaluate(({ scrollTop }) => scrollTop)
  // The wheel scrolls whatever lies under the pointer, so the pointer has to be over the list
  // first.
  await list.hover()
  await staff.mouse.wheel(0, 1200)
  await expect.poll(readTop).toBeGreaterThan(1000)
  const approve = staff.getByRole('button', { name: /^\d+ goedkeuren$/ })
  await list.locator('[data-card]').nth(6).click()
  await approve.click()
  await staff.getByText('De uren zijn verwerkt').waitFor()
  await expect.poll(readTop).toBeGreaterThan(1000)

  // who doesn't wait for the answer, and looks something up, stays in the next group when it comes
  let answer = () => {}
  // A gate for the request below: it stays closed until the test calls answer, which by then is
  // the promise's own resolve.
  const isNextOpen = new Promise<void>((resolve) => {
    answer = resolve
  })
  await staff.route('**/actions/audit_declarations', async (route) => {
    await isNextOpen
    await route.continue()
  })
  await list.locator('[data-card]').nth(6).click()
  await approve.click()
  await staff.getByRole('link', { name: 'Dashboard' }).first().click()
  await approve.waitFor({ state: 'detached' })
  await staff.goBack()
  // Going back in the browser returns to the group, and this button leads from there to the list,
  // where another group is opened while the first approval is still held.
  await staff.getByRole('button', { name: 'Terug', exact: true }).click()
  await list.locator('[data-card]').nth(8).click()
  await approve.waitFor()
  const group = staff.url()
  // Listening starts before the gate opens; otherwise the response could pass unnoticed and the
  // wait would run out.
  const isReadAgain = staff.waitForResponse(/shifts_with_approvable_declarations/)
  answer()
  // The address is compared only after the list was read again, because before that nothing could
  // have moved the user away and the check would prove nothing.
  await isReadAgain
  await approve.waitFor()
  expect(staff.url()).toBe(group)
})

test('a night that nobody had planned is declared in its placement', async () => {
  const database = app.platform.databases[0]!
  const day = findPlainDay()
  // A night touches two dates, and a shift of the evening before can run into this day, so the
  // worker has to be free on all three.
  const around = [daysFrom(day, -1), day, daysFrom(day, 1)]
  const busy = new Set(
    database
      .all('shifts')
      .filter(({ date }) => around.includes(date))
      .map(({ worker_id }) => worker_id),
  )
  const { id, client_id } = database
    .all('placements')
    .find(({ mode, worker_id }) => mode === 'Manual' && !busy.has(worker_id))!
  const location_id = database.all('locations').find((location) => location.client_id === client_id)!.id
  // With a single location on the placement, the location expected on the declared shift is known
  // beforehand.
  database.update('placements', id, { location_ids: [location_id] })

  const page = await app.openDesk(`/administratie/plaatsingen/${id}/declareren`)
  await page.locator(`[data-day="${day}"] div:not(.isOutsideView) > .number`).click()
  const next = page.getByRole('button', { name: 'Verder' })
  await next.click()
  await page.getByLabel('Werktijden, Van').fill('22:00')
  await page.getByLabel('Werktijden, Tot').fill('06:30')
  await page.getByRole('textbox', { name: 'Pauze' }).fill('30')
  await next.click()
  await page.getByText('22:00 - 06:30').waitFor()
  await page.getByRole('button', { name: '1 dag declareren' }).click()
  // The end anchor matters: the page being left has the same address with '/declareren' after it.
  await page.waitForURL(new RegExp(`/plaatsingen/${id}$`))
  const declared = database.all('declarations').at(-1)
  expect(declared?.shift_attributes).toMatchObject({
    starts_at: `${day} 22:00:00`,
    ends_at: `${daysFrom(day, 1)} 06:30:00`,
    hours_breaktime: 0.5,
  })
  // The shift behind the declaration has to exist with the placement's location, though the test
  // never planned one.
  expect(database.find('shifts', declared?.shift_id)).toMatchObject({ location_id, status: 'Declared' })
})
