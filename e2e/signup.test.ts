/*
 * Walks through signing up as workers and client contacts do it on a phone, from the form and the
 * link in the mail to the records that result. Most tests begin with signUp, which makes an
 * account and follows its link, and then go through the steps by the level 1 heading of each.
 * Failures are ordered beforehand with 'fail_next', and the database is read or changed directly
 * to check a result or to play the part of staff. The tests share one app and don't reset it, so
 * each uses its own names, and what is changed in a form is put back before the test ends.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setUpApp, signIn, swipe } from './app'

const app = setUpApp({ scale: 0.2 })

const password = 'zonnebloem'

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const atStep = (page: Page, title: string) => page.getByRole('heading', { name: title, level: 1 }).waitFor()

async function choose(page: Page, label: string, option: string) {
  // nobody taps this soon after the last choice: at the same place it would be the second half of a double tap
  await page.waitForTimeout(300)
  await page.getByLabel(label).click()
  // Sizes are chosen by a single letter, and without `exact` the option 'M' would match any option
  // with an m in it.
  await page.getByRole('option', { name: option, exact: true }).click()
}

async function fillAddress(page: Page) {
  await page.getByLabel('Postcode').fill('3531AB')
  await page.getByLabel('Huisnummer').fill('12')
  // The town isn't typed: it follows from the postcode and house number, so its arrival shows that
  // the address has been looked up.
  await page.getByText('Utrecht').first().waitFor()
}

/** From the invitation to the link in the mail. */
async function signUp(slug: string, first_name: string) {
  const email = `${first_name.toLowerCase()}@nieuw.example`
  const page = await app.openPage(`/inschrijven/${slug}`, { phone: true })
  await page.getByLabel('Voornaam').fill(first_name)
  await page.getByLabel('Achternaam').fill('Bakker')
  await page.getByLabel('E-mailadres').fill(email)
  await page.getByLabel('Wachtwoord').fill(password)
  await page.getByText('Ik ga akkoord').click()
  await press(page, 'Inschrijven')
  // The page repeats the address once the account has been sent; before that the mail may not be
  // there yet.
  await page.getByText(email).waitFor()
  const { mails } = (await app.control('mails')) as { mails: { to: string; link?: string }[] }
  await page.goto(app.address(mails.findLast(({ to }) => to === email)?.link))
  return page
}

test('who made a mistake in their address starts anew, and a link that is followed twice leads on', async () => {
  const page = await app.openPage('/inschrijven/aan-de-slag', { phone: true })
  // Fills in the whole form again, because the second account starts from an empty one.
  async function sendAccount(email: string) {
    await page.getByLabel('Voornaam').fill('Mila')
    await page.getByLabel('Achternaam').fill('Bakker')
    await page.getByLabel('E-mailadres').fill(email)
    await page.getByLabel('Wachtwoord').fill(password)
    await page.getByText('Ik ga akkoord').click()
    await press(page, 'Inschrijven')
    await page.getByText(email).waitFor()
  }
  await sendAccount('mial@nieuw.example')
  // Signing in before the address is confirmed leads to the screen that offers 'Klopt het adres
  // niet?', which is the way back to the first step.
  await page.getByRole('link', { name: 'inlogt' }).click()
  await page.getByLabel('E-mailadres').fill('mial@nieuw.example')
  await page.getByLabel('Wachtwoord').fill(password)
  await press(page, 'Inloggen')
  await press(page, 'Klopt het adres niet?')
  await page.getByRole('heading', { name: 'Maak je account' }).waitFor()

  await sendAccount('mila@nieuw.example')
  const { mails } = (await app.control('mails')) as { mails: { to: string; link?: string }[] }
  const link = app.address(mails.findLast(({ to }) => to === 'mila@nieuw.example')?.link)
  await page.goto(link)
  await atStep(page, 'Over jou')
  // The first visit used the link up, but whoever is signed in to its account still goes on to
  // their step and isn't told that it has expired.
  await page.goto(link)
  await atStep(page, 'Over jou')
  // a finger on the form moves the page
  await swipe(page, { x: 195, y: 700 }, { x: 195, y: 300 })
  const title = page.getByRole('heading', { name: 'Over jou', level: 1 })
  // The finger moves up by 400 pixels and the page has to follow. `y` is measured from the top of
  // the screen, so it drops below 0 once the heading has scrolled out of sight; polling leaves
  // time for the movement.
  await expect.poll(async () => (await title.boundingBox())?.y).toBeLessThan(0)

  // a link of somebody else takes nobody to that account unasked
  const worker = await app.openPage('/mijn-profiel')
  await signIn(worker, 'werker')
  await worker.getByRole('heading', { name: 'Mijn profiel', level: 1 }).waitFor()
  await worker.goto(link)
  await atStep(worker, 'Verder met een ander account?')
  await press(worker, 'Terug naar het dashboard')
  // Daan's own menu shows that opening the link and turning back left him signed in as himself.
  await worker.getByRole('button', { name: /Daan/ }).waitFor()
  await worker.goto(link)
  await press(worker, 'Inloggen op het andere account')
  // Mila has used the link already, so even after agreeing to switch, the worker doesn't get into
  // her account.
  await atStep(worker, 'Deze link is verlopen of al gebruikt.')
})

const findUser = (name: string) =>
  app.platform.databases[0]
    ?.all('users')
    .find(({ first_name, last_name }) => `${first_name} ${last_name}` === name)

/**
 * Returns the form as it is at this moment, together with a way to change it. The copy keeps its
 * old values after an update, so `flow.document_types` can later put back what `update({
 * document_types: {} })` took out.
 */
function findFlow(slug: string) {
  const database = app.platform.databases[0]!
  const flow = database.all('signupFlows').find((one) => one.slug === slug)!
  return {
    ...flow,
    update: (change: Partial<typeof flow>) => database.update('signupFlows', flow.id, change),
  }
}

test('a worker signs up on a phone, closes the app halfway and goes on', async () => {
  const flow = findFlow('aan-de-slag')
  flow.update({ document_types: {} })
  let page = await signUp('aan-de-slag', 'Noor')
  await atStep(page, 'Over jou')
  await page.getByLabel('Geboortedatum').fill('1998-04-12')
  await choose(page, 'Geslacht', 'Vrouw')
  await fillAddress(page)
  await choose(page, 'Zzp of loondienst', 'Ik werk als zzp’er')
  await page.getByLabel('IBAN').fill('NL02ABNA0123456789')
  await press(page, 'Verder')
  // The telephone number is still missing, so the step is refused and nothing of it has been sent
  // when the app closes. Either message will do.
  await page.getByText('Dit telefoonnummer klopt niet.').or(page.getByText('Vul dit in.')).first().waitFor()

  // The context holds the storage of the browser and outlives its page. A new page in it is the
  // same phone with the app opened again; a new context would have lost the draft.
  const device = page.context()
  await page.close()
  page = await device.newPage()
  await page.goto(app.address())
  await atStep(page, 'Over jou')
  expect(await page.getByLabel('Geboortedatum').inputValue()).toBe('1998-04-12')
  // It was typed as '3531AB' and comes back in the form's own notation, with a space.
  expect(await page.getByLabel('Postcode').inputValue()).toBe('3531 AB')
  // what isn't kept is asked for again, until it is there
  const notice = page.getByText('we bewaren het niet op je apparaat').first()
  await notice.waitFor()
  await press(page, 'Verder')
  await page.getByText('Vul dit in.').first().waitFor()
  // The IBAN is the field in question. Trying to go on without it may not make the notice
  // disappear; only filling it in, or a choice that removes the field, does so below.
  await notice.waitFor()
  // nobody is asked for what has no field
  await choose(page, 'Zzp of loondienst', 'Ik werk in loondienst')
  await notice.waitFor({ state: 'detached' })
  await choose(page, 'Zzp of loondienst', 'Ik werk als zzp’er')
  await notice.waitFor()
  await page.getByLabel('IBAN').fill('NL02ABNA0123456789')
  await notice.waitFor({ state: 'detached' })
  // This last choice is the one that is sent: the worker record is expected to have just
  // 'Salaried', whatever was chosen in between.
  await choose(page, 'Zzp of loondienst', 'Ik werk in loondienst')
  await choose(page, 'Kledingmaat', 'M')
  await page.getByRole('textbox', { name: 'Telefoonnummer' }).fill('0612345678')
  // the agency asks for them only now
  flow.update({ document_types: flow.document_types })
  await press(page, 'Verder')

  await atStep(page, 'Je documenten')
  await press(page, 'Verder')
  // Nothing has been filled in yet, so the step has to stay and mark what is required.
  await page.locator('[data-invalid]').first().waitFor()
  const card = { name: 'id.png', mimeType: 'image/png', buffer: Buffer.from('card') }
  await page.locator('input[type=file]').first().setInputFiles(card)
  await page.getByLabel('Geldig tot en met').fill('2033-01-01')
  await page.getByText('id.png').waitFor()
  // of the optional ones there may be several
  await press(page, 'Toevoegen')
  // There are now two diplomas and only the last is filled in. Removing the first has to leave the
  // one with 'diploma.png', so a mix-up of the two would show in the records below.
  await press(page, 'Nog een: Diploma')
  await page.getByLabel('Opleiding').last().fill('Verpleegkunde')
  await page
    .locator('input[type=file]')
    .last()
    .setInputFiles({ ...card, name: 'diploma.png' })
  await page.getByText('diploma.png').waitFor()
  await press(page, 'Verwijderen: Diploma 1')
  // A reload would break off an upload that is still under way, and the file would then be missing
  // for that reason.
  await expect.poll(() => page.getByText('Uploaden…').count()).toBe(0)
  // what was uploaded is still there too
  await page.reload()
  await page.getByText('id.png').waitFor()
  await app.control('fail_next', { status: 500, path: 'complete_signup' })
  // the news that it was saved comes late: until then nobody can send it again
  for (const path of ['/sync', '/sync']) await app.control('fail_next', { status: 500, path })
  await press(page, 'Verder')
  await page.getByRole('button', { name: 'Nog even geduld…', disabled: true }).waitFor()

  await atStep(page, 'Je inschrijving is nog niet afgerond')
  // The documents have been sent, but the closing request failed, so the signup stands just before
  // its end. 'Probeer opnieuw' has to finish it from here, without another round through the
  // steps.
  expect(findUser('Noor Bakker')?.signup_state).toBe('PendingWelcomeConfirmation')
  await press(page, 'Probeer opnieuw')
  await atStep(page, 'Je bent ingeschreven')
  await press(page, 'Naar de app')
  await page.waitForURL(({ pathname }) => !pathname.startsWith('/inschrijven'))
  const user = findUser('Noor Bakker')
  // The number was typed as 0612345678 and is kept in international form: the first 0 gives way to
  // +31.
  expect(user).toMatchObject({ signup_state: 'PendingStaffValidation', phone_number: '+31612345678' })
  const worker = app.platform.databases[0]?.all('workers').find(({ user_id }) => user_id === user?.id)
  expect(worker).toMatchObject({
    date_of_birth: '1998-04-12',
    gender: 'Female',
    labor_relations: ['Salaried'],
  })
  const documents = app.platform.databases[0]
    ?.all('documents')
    .filter(({ model_id }) => model_id === worker?.id)
  // For a list, `toMatchObject` also compares the length, so a diploma that was removed but still
  // saved would fail here.
  expect(documents).toMatchObject([
    { files: [{ name: 'id.png' }], valid_until: '2033-01-01' },
    { files: [{ name: 'diploma.png' }] },
  ])
  // The draft holds personal details, so nothing of it may stay on the device once the signup is
  // done.
  expect(
    await page.evaluate(() => Object.keys(localStorage).filter((key) => key.endsWith(':draft'))),
  ).toEqual([])
})

test('a client contact signs up on a phone and waits for approval', async () => {
  const page = await signUp('opdrachtgevers', 'Karim')
  await atStep(page, 'Je bedrijf')
  await page.getByLabel('Bedrijfsnaam').fill('Bakkerij Karim')
  await fillAddress(page)
  await page.getByLabel('E-mailadres voor facturen').fill('geen adres')
  await press(page, 'Verder')
  await page.getByText('Dit is geen geldig e-mailadres.').first().waitFor()
  // The address for invoices may be left out, but what is filled in has to be valid: 'geen adres'
  // is refused and an empty field is accepted.
  await page.getByLabel('E-mailadres voor facturen').fill('')
  await press(page, 'Verder')

  await atStep(page, 'De werkplek')
  // The second step is behind them, so its old address has to lead on to the third instead of
  // showing that form again.
  await page.goto(app.address('/inschrijven/stap-2/gegevens'))
  await page.waitForURL('**/inschrijven/stap-3/locatie')
  await page.getByLabel('Naam van de werkplek').fill('Winkel')
  await page.keyboard.press('Enter')
  await press(page, 'Verder')

  await atStep(page, 'Documenten')
  await press(page, 'Verder')
  await atStep(page, 'Je bent ingeschreven')
  await press(page, 'Naar de app')
  await page.waitForURL(({ pathname }) => !pathname.startsWith('/inschrijven'))
  const user = findUser('Karim Bakker')
  expect(user?.signup_state).toBe('PendingStaffValidation')
  const contact = app.platform.databases[0]?.all('clientContacts').find(({ user_id }) => user_id === user?.id)
  // The roles are kept per location, under an id that the test doesn't know, so it compares the
  // values. There has to be exactly one location, with both roles.
  expect(Object.values(contact?.location_roles ?? {})).toEqual([['Edit', 'PrimaryContact']])
})

test('neither a short failure nor a form that is switched off or for others now ends a signup', async () => {
  // Ordered before signUp, because the link is followed inside it and that is the request that has
  // to fail.
  await app.control('fail_next', { status: 500, path: '/signup/verify_email_address' })
  const page = await signUp('aan-de-slag', 'Sam')
  await press(page, 'Probeer opnieuw')
  await atStep(page, 'Over jou')
  const flow = findFlow('aan-de-slag')
  // Sam has an account by now, so his signup has to go on although the form is off and meant for
  // clients.
  flow.update({ is_enabled: false, user_type: 'Client' })
  await app.control('fail_next', { status: 500, path: '/signup/flow' })
  await page.reload()
  // Even when the form can't be fetched there has to be a way out of the account.
  await page.getByRole('button', { name: 'Uitloggen' }).waitFor()
  await press(page, 'Probeer opnieuw')
  await atStep(page, 'Over jou')

  await app.control('fail_next', { status: 500, path: '/signup/flow' })
  const newcomer = await app.openPage('/inschrijven/aan-de-slag')
  await press(newcomer, 'Probeer opnieuw')
  // The same form offers a newcomer nothing but the way back, where Sam could go on: the
  // difference is whether someone had already begun.
  await newcomer.getByRole('button', { name: 'Terug naar inloggen' }).waitFor()
  flow.update({ is_enabled: true, user_type: 'Worker' })
})

test('who is accepted while still busy hears that the rest was not sent', async () => {
  const page = await app.openPage('/', { phone: true })
  await signIn(page, 'inschrijving')
  await atStep(page, 'Je documenten')
  const [database] = app.platform.databases
  const user = database!.all('users').find(({ email }) => email === 'inschrijving@vlot.example')!
  // Does in the database what staff do by accepting someone. The page isn't reloaded, so it has to
  // notice the change by itself.
  database!.update('users', user.id, { signup_state: 'Complete' })
  await page.getByText('Wat je nog niet had verstuurd, is niet bewaard').waitFor()
  await page.getByRole('link', { name: 'Zoek werk' }).first().waitFor()
})
