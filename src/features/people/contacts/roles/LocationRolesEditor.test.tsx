// @vitest-environment jsdom
import { fireEvent, screen, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import type { Client } from '@/domain/records/people'
import { TestForm } from '@/domain/store/testForm'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { LocationRolesEditor } from './LocationRolesEditor'
import type { LocationRoles } from './locationRoles'

const user = userEvent.setup()

/** Gives what the form would send, and lets a colleague change the contact meanwhile. */
function showEditor(first: LocationRoles, names: (string | null)[]) {
  // Ids count from 1 in the order of the names: with Noord and Oost, key 1 in the expected roles
  // is Noord and key 2 is Oost. A location whose name is null goes by the client's, Bakkerij Bos.
  const locations = names.map((name, index) => ({ id: index + 1, client_id: 7, name }))
  const client: Client = { id: 7, name: 'Bakkerij Bos', locations }
  const onData = vi.fn<(data: { roles?: LocationRoles }) => void>()
  // The promise of onSubmit never settles, so a form that is submitted stays busy saving for the
  // rest of the test.
  const draw = (roles: LocationRoles) => (
    <TestForm data={{ roles }} onData={onData} onSubmit={() => new Promise(() => {})}>
      <LocationRolesEditor name="roles" client={client} stored={roles} />
    </TestForm>
  )
  const { rerender } = renderInTheme(draw(first))
  return {
    // The trip through JSON drops keys that hold undefined, as a request body would; otherwise
    // Object.values would still count them.
    readSent: () => JSON.parse(JSON.stringify(onData.mock.lastCall?.[0].roles)),
    // Changes the data of the form and the stored roles together.
    changeElsewhere: (roles: LocationRoles) => rerender(draw(roles)),
  }
}

const getSwitch = (name: string) => screen.getByRole('switch', { name })

/** In the order in which they are offered. */
const mainRoles = { none: 0, View: 1, Edit: 2 }

async function chooseMainRole(row: HTMLElement, role: keyof typeof mainRoles) {
  // The first combobox in a row is the one for the main role; those for further rights come after
  // it.
  await user.click(within(row).getAllByRole('combobox')[0]!)
  // Options are looked up on the whole screen, not within the row, and picked by their position.
  await user.click(screen.getAllByRole('option')[mainRoles[role]]!)
}

const chooseView = (row: HTMLElement) => chooseMainRole(row, 'View')

test('the same roles hold for all locations that are switched on', async () => {
  const { readSent } = showEditor({}, ['Noord', 'Oost', null, 'West', 'Zuid', 'Haven'])
  // there is nobody to give a role yet
  expect(screen.queryByRole('combobox')).toBeNull()
  await user.click(getSwitch('Oost'))
  await user.click(getSwitch('Bakkerij Bos'))
  // Nobody had a role to take over, so both start with Edit. Bakkerij Bos is location 3, the one
  // without a name.
  expect(readSent()).toEqual({ 2: ['Edit'], 3: ['Edit'] })
  await chooseView(screen.getByRole('row'))
  await user.click(getSwitch('Oost'))
  // View went to both locations, and then Oost lost its access altogether.
  expect(readSent()).toEqual({ 3: ['View'] })
  // Six locations are just enough for this button. The bracket in the pattern matters, as
  // "deselect-all" contains "select-all" too.
  await user.click(screen.getByRole('button', { name: /\[select-all/ }))
  // The locations that are added get View, which the others had, and not the Edit of a first
  // choice.
  expect(Object.values(readSent())).toEqual(Array(6).fill(['View']))
  await user.click(screen.getByRole('button', { name: /deselect-all/ }))
  expect(readSent()).toEqual({})
})

test('different roles show by location, and become those of the first one when they are made the same', async () => {
  const { readSent } = showEditor({ 1: ['Edit'], 2: ['View'] }, ['Noord', 'Oost', 'West', 'Zuid'])
  // Locations without access have a row as well, until they are hidden.
  expect(screen.getAllByRole('row')).toHaveLength(4)
  await user.click(screen.getByRole('switch', { name: /hide-unselected/ }))
  expect(screen.getAllByRole('row')).toHaveLength(2)
  const [same, apart] = screen.getAllByRole('radio')
  await user.click(same!)
  // Noord comes first, so its Edit replaces the View of Oost.
  expect(readSent()).toEqual({ 1: ['Edit'], 2: ['Edit'] })
  // a look at it gives nobody more rights
  await user.click(apart!)
  // Nothing was changed in between, so each location gets back what it had.
  expect(readSent()).toEqual({ 1: ['Edit'], 2: ['View'] })
  await user.click(same!)
  // A real change this time: with a third location the roles are no longer those that were filled
  // in, so going back restores nothing.
  await user.click(getSwitch('West'))
  await user.click(apart!)
  expect(readSent()).toEqual({ 1: ['Edit'], 2: ['Edit'], 3: ['Edit'] })
})

test('what a colleague changes at another location stays', async () => {
  const first: LocationRoles = { 1: ['Edit'], 2: ['View'] }
  const { readSent, changeElsewhere } = showEditor(first, ['Noord', 'Oost', 'West'])
  await chooseView(screen.getByRole('row', { name: /Noord/ }))
  // The new data still has Edit for Noord, as the choice made here is not saved, and adds location
  // 3.
  changeElsewhere({ ...first, 3: ['Edit', 'PrimaryContact'] })
  expect(readSent()).toEqual({ 1: ['View'], 2: ['View'], 3: ['Edit', 'PrimaryContact'] })
})

test('what is chosen while the form is saved stays', async () => {
  const { readSent, changeElsewhere } = showEditor({ 1: ['Edit'], 2: ['View'] }, ['Noord', 'Oost'])
  const [row] = screen.getAllByRole('row')
  // This is what gets submitted; the View chosen below comes after it.
  await chooseMainRole(row!, 'none')
  fireEvent.submit(row!.closest('form')!)
  await chooseView(row!)
  // The outcome of that save arrives: location 1 without roles. It must not wipe out the later
  // choice.
  changeElsewhere({ 1: [], 2: ['View'] })
  expect(readSent()).toEqual({ 1: ['View'], 2: ['View'] })
  // a colleague has given access and taken it away again
  changeElsewhere({ 1: ['Edit'], 2: ['View'] })
  changeElsewhere({ 1: [], 2: ['View'] })
  // The same stored roles as before, but now they win: the View chosen earlier no longer holds
  // once others have changed this location.
  expect(readSent()).toEqual({ 1: [], 2: ['View'] })
})

// Each case makes a choice for both locations at once, and names the roles that must be left at
// location 2.
test.each<[what: string, choose: () => Promise<void>, left: LocationRoles[string]]>([
  [
    'another right',
    async () => {
      await user.click(screen.getByRole('combobox', { name: /financial-contact/ }))
      await user.click(screen.getByRole('option', { name: /yes/ }))
    },
    ['Edit', 'FinancialContact'],
  ],
  ['another role', () => chooseView(screen.getByRole('row')), ['View']],
])(
  'who has lost rights meanwhile does not get them back by %s at the same locations',
  async (_, choose, left) => {
    // Equal roles at both locations give a single row that stands for the two.
    const roles: LocationRoles[string] = ['Edit', 'DeclarationApproval']
    const { readSent, changeElsewhere } = showEditor({ 1: roles, 2: roles }, ['Noord', 'Oost'])
    await choose()
    // Location 1 loses all access, location 2 only DeclarationApproval.
    changeElsewhere({ 1: [], 2: ['Edit'] })
    // The choice works upon what each location has left: it opens nothing at 1, and does not bring
    // DeclarationApproval back at 2.
    expect(readSent()).toEqual({ 1: [], 2: left })
  },
)

test('who only gets the invoices is seen to, and can lose that', async () => {
  const { readSent } = showEditor({ 1: ['FinancialContact'], 2: ['View'] }, ['Noord', 'Oost'])
  const row = within(screen.getByRole('row', { name: /Noord/ }))
  // Noord has no Edit, so a right for editors that is not held is not offered.
  expect(row.queryByRole('combobox', { name: /declaration-approval/ })).toBeNull()
  const choose = async (name: RegExp) => {
    await user.click(row.getByRole('combobox', { name: /financial-contact/ }))
    await user.click(screen.getByRole('option', { name }))
  }
  // chosen again, it stays
  await choose(/yes/)
  await choose(/no/)
  // The location stays in the map with an empty list.
  expect(readSent()).toEqual({ 1: [], 2: ['View'] })
})

test('a look at less access takes no rights and no locations', async () => {
  const roles: LocationRoles[string] = ['Edit', 'DeclarationApproval', 'FinancialContact']
  const { readSent } = showEditor({ 1: roles, 3: roles }, ['Noord', 'Oost', 'West'])
  const getRow = () => screen.getByRole('row')
  for (const less of ['none', 'View'] as const) {
    await chooseMainRole(getRow(), less)
    // With none there may be keys, but their lists are empty; with View both locations hold that
    // alone, without the further rights.
    expect(Object.values(readSent()).flat()).toEqual(less === 'View' ? ['View', 'View'] : [])
    await chooseMainRole(getRow(), 'Edit')
    // Edit brings back the further rights too, and location 2 still has no access.
    expect(readSent()).toEqual({ 1: roles, 3: roles })
  }
  await chooseMainRole(getRow(), 'none')
  await user.click(getSwitch('Oost'))
  // Switched on while there is no access anywhere, Oost gets all three roles that were held last.
  // Only its own key is compared.
  expect(readSent()).toMatchObject({ 2: roles })
})

test('a look at less access at one location takes no rights there', async () => {
  const first: LocationRoles = { 1: ['Edit', 'FinancialContact'], 2: ['View'] }
  const { readSent } = showEditor(first, ['Noord', 'Oost'])
  // Ends where it began, at Edit, by way of none and View.
  for (const role of ['none', 'View', 'Edit'] as const) {
    await chooseMainRole(screen.getByRole('row', { name: /Noord/ }), role)
  }
  // FinancialContact is back with Edit, though the steps in between did not have it.
  expect(readSent()).toEqual(first)
})
