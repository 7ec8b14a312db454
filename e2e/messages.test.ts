/*
 * Follows one message from its template to its reader. A planner rewrites the text for shift
 * alerts in the settings, callWorker then sends such an alert over the API, and the worker opens
 * the result on a phone. The template has to be saved before callWorker runs, or the alert would
 * go out with the old text. Last, the planner looks the message up among those that were sent.
 */
import { expect, test } from 'vitest'
import { isVisibleToWorkers, needsWorkers } from '@/domain/shifts/alertableShifts'
import { setUpApp, signIn } from './app'

const app = setUpApp()

/** A planner's own app calls the worker of the demo for a shift. */
async function callWorker() {
  const database = app.platform.databases[0]!
  const now = database.now()
  // The day is cut from the front of the same now, so both conditions judge the shift at one
  // moment.
  const shift = database
    .all('shifts')
    .find((each) => needsWorkers(each, now) && isVisibleToWorkers(each, now.slice(0, 10)))!
  const tenant = `${app.platform.url}/v1/tenant/${app.platform.agencies[0]?.tenant.id}`
  // Without a token the spread adds nothing, so one helper serves both the sign-in and the call
  // that needs its result.
  const post = (path: string, body: unknown, token?: string) =>
    fetch(`${tenant}${path}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', ...(token && { Authorization: `Bearer ${token}` }) },
      body: JSON.stringify(body),
    })
  const account = { email: 'staff@vlot.example', password: 'demo1234', device_uuid: 'desk' }
  const { token } = await (await post('/auth/create_token', account)).json()
  const alert = { shift_ids: [shift.id], worker_ids: [1], message: { nl: 'Wie helpt ons?' } }
  // A refused alert fails here, instead of as a long wait for a message on the phone.
  expect((await post('/actions/create_shift_alert', alert, token)).status).toBe(200)
}

test('a message is written with data fields and a button, sent by an action, and read by a worker', async () => {
  const page = await app.openPage('/instellingen/bericht-configuraties')
  await signIn(page, 'beheer')
  await page.getByRole('link', { name: 'Bericht aan Kandidaat: Oproep voor diensten' }).click()

  const subject = page.getByRole('textbox', { name: 'Onderwerp' })
  await subject.fill('Snel werk voor ')
  await page.getByRole('button', { name: 'Voornaam' }).click()
  // The subject shows the path of the field, not yet a name; that is filled in for each receiver.
  await expect.poll(() => subject.textContent()).toContain('Ontvanger > Voornaam')

  const text = page.getByRole('textbox', { name: 'Volledig bericht' })
  await text.fill('Op de lijst: ')
  await page.getByRole('button', { name: 'Tekst van de oproep' }).click()
  await page.getByRole('button', { name: 'Lijst van diensten invoegen' }).click()
  await page.getByRole('button', { name: 'Call-to-action-knop invoegen' }).click()
  const options = page.getByRole('dialog', { name: 'Knop instellen' })
  await options.getByRole('combobox').last().click()
  await page.getByRole('option', { name: 'Pagina in de app' }).click()
  await options.getByRole('button', { name: 'Knop instellen' }).click()
  // the caption is still selected
  await page.keyboard.type('Naar de dienst')
  await page.getByRole('button', { name: 'Opslaan' }).click()
  // Leaving the form tells that the template is saved, which callWorker depends on.
  await page.waitForURL('**/instellingen/bericht-configuraties')

  await callWorker()
  const { first_name } = app.platform.databases[0]!.all('users').find(
    ({ email }) => email === 'werker@vlot.example',
  )!
  const phone = await app.openPage('/meldingen', { phone: true })
  await signIn(phone, 'werker')
  await phone.getByText('Wie helpt ons?').click()
  await phone.getByRole('heading', { name: `Snel werk voor ${first_name}` }).waitFor()
  await phone.getByText('Op de lijst: Wie helpt ons?').waitFor()
  // The link bears the typed caption, so the typing did replace the selected one.
  await phone.getByRole('link', { name: 'Naar de dienst' }).click()
  await phone.waitForURL('**/urgente-oproep/*')

  await page.goto(app.address('/instellingen/verstuurde-berichten'))
  await page.getByText(`Snel werk voor ${first_name}`).click()
  await page.getByText('App\\Actions\\CreateShiftAlert').waitFor()
})
