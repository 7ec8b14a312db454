/*
 * Follows one custom field from the settings form to the people who may or may not see it. Staff
 * make it and drag it into a group; the stored configuration then yields its name, with which the
 * test puts it in the signup flow and gives a worker a value. After that a newcomer, staff and a
 * client each open a page of their own.
 */
import { expect, test } from 'vitest'
import { drag, setUpApp, signIn } from './app'

const app = setUpApp({ scale: 0.2 })

async function openAs(name: string, path: string) {
  const page = await app.openPage(path)
  await signIn(page, name)
  return page
}

test('a new field of workers, dragged into a group, shows in signup and to staff, but not to clients', async () => {
  const database = app.platform.databases[0]!
  // Reads anew on each call, as saving changes the groups. Gives one array of fields for each
  // group, so [0][1] is the second field of the first group.
  const listGroups = () =>
    database
      .all('attributeConfigurations')
      .filter(({ model }) => model === 'Worker')
      .flatMap(({ model_attributes }) => model_attributes)
      .flatMap((entry) => (entry.type === 'group' ? [entry.attributes] : []))

  const staff = await openAs('beheer', '/instellingen/velden')
  await staff.getByText('Kandidaat', { exact: true }).click()
  await staff.getByRole('button', { name: 'Veld toevoegen' }).last().click()
  await staff.getByRole('textbox', { name: 'Nederlands' }).last().fill('Schoenmaat')
  await staff.getByRole('combobox', { name: 'Kandidaten' }).fill('Zien en wijzigen')
  await staff.keyboard.press('Enter')
  await staff.getByRole('button', { name: 'Oké' }).click()
  const row = staff.getByRole('listitem').filter({ hasText: 'BIG-nummer' }).last()
  await drag(staff, staff.getByRole('button', { name: 'Verplaatsen: Schoenmaat' }), row)
  await staff.getByRole('button', { name: 'Opslaan' }).click()
  await staff.waitForURL('**/instellingen/velden')
  const field = listGroups()[0]?.[1]
  expect(field).toMatchObject({ label: { nl: 'Schoenmaat' }, policyWorker: 'Full', policyClient: 'None' })

  // The form never asks for this name, so it is read back from what was saved; the signup flow and
  // the worker's record both use it as their key.
  const name = field?.name ?? ''
  const flow = database.all('signupFlows').find(({ user_type }) => user_type === 'Worker')!
  database.update('signupFlows', flow.id, { model_attributes: { Worker: [{ name, isRequired: true }] } })
  const newcomer = await openAs('inschrijving-gegevens', '/')
  await newcomer.getByLabel('Schoenmaat').waitFor()

  const client = database.all('users').find(({ email }) => email === 'klant@vlot.example')
  const contact = database.all('clientContacts').find(({ user_id }) => user_id === client?.id)
  // Goes from the client's user by way of their contact to a shift with a worker, so that the
  // visitor opens a worker of their own client.
  const shift = database
    .all('shifts')
    .find(({ client_id, worker_id }) => client_id === contact?.client_id && worker_id)
  const worker = database.find('workers', shift?.worker_id)!
  database.update('workers', worker.id, { [name]: '43' })
  const workerPage = `/kandidaten/${worker.id}`
  await staff.goto(app.address(workerPage))
  await staff.getByText('Schoenmaat').waitFor()
  const visitor = await openAs('klant', workerPage)
  // Waits for a field that clients do see, since a count of 0 also holds while the page is still
  // empty.
  await visitor.getByText('Kledingmaat').waitFor()
  expect(await visitor.getByText('Schoenmaat').count()).toBe(0)
})
