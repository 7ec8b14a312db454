// @vitest-environment jsdom
import { fireEvent, screen, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { pick } from 'es-toolkit'
import { expect, test, vi } from 'vitest'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import type { SurchargeRule } from '@/domain/records/rates'
import { TestForm } from '@/domain/store/testForm'
import { createTestStore } from '@/domain/store/testStore'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { CopySurchargesModal } from './CopySurchargesModal'
import { SurchargesEditor } from './SurchargesEditor'

const user = userEvent.setup()

/**
 * With a day and hours that end at midnight it fits the week grid, where the tests find it as a
 * button.
 */
const evening: SurchargeRule = {
  key: 'evening',
  title: 'Avond',
  is_cumulative: false,
  days_of_week: [1],
  from_time: '18:00:00',
  until_time: '24:00:00',
  percentage: 130,
}

/**
 * Without days it doesn't fit the week grid, so it shows in the list below. Its standby rate has a
 * key but no value of its own.
 */
const overtime: SurchargeRule = {
  key: 'overtime',
  title: 'Overwerk',
  is_cumulative: true,
  minimum_shift_duration: 8,
  amount: 3,
  on_call_additional_rate_key: 'night',
}

/**
 * The version without surcharges is there to be left out when copying.
 */
const house = { id: 1, title: 'Horeca', versions: [{ surcharges: [] }, { surcharges: [evening] }] }
const ownHouse = { id: 2, title: 'Zorg', versions: [{ surcharges: [overtime] }] }

const selectedTenant = { tenant: { id: 1 } } as SelectedTenant

/**
 * The surcharges refer to the additional rate by its key, 'night'.
 */
const { wrapper: Store } = createTestStore({
  salaryHouses: [house, ownHouse],
  tenantSettings: [
    {
      id: 1,
      type: 'Salary',
      settings: { additional_rate_agreement_types: [{ key: 'night', label: 'Nachttarief' }] },
    },
  ],
})

/**
 * Renders the children in a form and returns a function, not a value: it reads the surcharges last
 * reported, so call it after the steps of a test.
 */
function show(
  surcharges: SurchargeRule[],
  children = <SurchargesEditor name="surcharges" allowAdditionalRates />,
) {
  const onData = vi.fn()
  renderInTheme(
    <TenantContext value={selectedTenant}>
      <Store>
        <TestForm data={{ surcharges }} onData={onData}>
          {children}
        </TestForm>
      </Store>
    </TenantContext>,
  )
  return (): SurchargeRule[] => onData.mock.lastCall?.[0].surcharges
}

/**
 * Looked up anew at each call, since the dialog opens and changes during a test.
 */
const dialog = () => within(screen.getByRole('dialog'))
const press = (name: string | RegExp) => user.click(dialog().getByRole('button', { name }))

/**
 * The first match is taken because a label can belong to several elements. Options are sought on
 * the whole screen, so they needn't be inside the dialog.
 */
async function choose(field: string | RegExp, option: string) {
  await user.click(dialog().getAllByLabelText(field)[0]!)
  await user.click(screen.getByRole('option', { name: option }))
}

// The percentage of 130 has to go once an amount is chosen, and '2,5' with a decimal comma is read
// as 2.5.
test('a surcharge keeps the value that was chosen, and loses the other', async () => {
  const read = show([evening])
  await user.click(screen.getByRole('button', { name: /Avond/ }))
  await choose('[fields.mode]', '[mode.amount]')
  await user.type(dialog().getByLabelText('[fields.amount]'), '2,5')
  await press('[buttons.edit]')
  expect(read()).toEqual([{ ...evening, amount: 2.5, percentage: undefined }])
})

test('over another rate, too, a surcharge can take the place of others', async () => {
  const read = show([{ ...evening, is_cumulative: true, additional_rate_key: 'night' }])
  await user.click(screen.getByRole('button', { name: /Avond/ }))
  await choose('[is-cumulative.label]', '[is-cumulative.false]')
  // a percentage is of that rate too
  dialog().getByText(/percentage.over-other/)
  await press('[buttons.edit]')
  expect(read()).toMatchObject([{ is_cumulative: false, additional_rate_key: 'night' }])
})

// Both rows lack `allowAdditionalRates`. Without a percentage the surcharge counts as 100% and is
// reported; 150% still makes a difference.
test.each([
  [{ percentage: undefined }, true],
  [{ percentage: 150 }, false],
])('where there is no other rate, a surcharge of it with %j pays nothing: %j', (value, isTold) => {
  show([{ ...evening, additional_rate_key: 'night', ...value }], <SurchargesEditor name="surcharges" />)
  expect(screen.queryByText('[no-effect]') !== null).toBe(isTold)
})

// The standby rate here is only a key. `readValueModes` turns that into the mode 'percentage';
// with null, `keepChosenValues` would drop the key. The trip through JSON leaves out the fields
// that are undefined.
test('opening and saving a surcharge changes nothing in what it pays', async () => {
  const read = show([overtime])
  await user.click(screen.getByText('Overwerk'))
  await press('[buttons.edit]')
  expect(JSON.parse(JSON.stringify(read()))).toEqual([overtime])
})

// The overlap check doesn't look at `is_global`, so hours left behind on Monday evening would
// still clash with others. `toEqual` accepts undefined fields here, but not null ones.
test('a surcharge for whole shifts leaves no hours behind that others would overlap', async () => {
  const read = show([evening])
  await user.click(screen.getByRole('button', { name: /Avond/ }))
  await press(/advanced.title/)
  await user.click(dialog().getByLabelText('[is-global.label]'))
  await press('[buttons.edit]')
  expect(read()).toEqual([
    { ...pick(evening, ['key', 'title', 'is_cumulative', 'percentage']), is_global: true },
  ])
})

/**
 * Writes the field from outside the editor, as a change that arrives while the dialog is open.
 */
function Colleague({ saved }: { saved: SurchargeRule[] }) {
  const [, setSurcharges] = useFieldValue<SurchargeRule[]>('surcharges')
  return (
    <button type="button" onClick={() => setSurcharges(saved)}>
      Sla op
    </button>
  )
}

// The typed title stays, while the untouched percentage goes from 130 to the 150 that was saved
// meanwhile.
test('an open surcharge takes over what a colleague saves of it', async () => {
  const read = show(
    [evening],
    <>
      <SurchargesEditor name="surcharges" />
      <Colleague saved={[{ ...evening, percentage: 150 }]} />
    </>,
  )
  await user.click(screen.getByRole('button', { name: /Avond/ }))
  await user.type(dialog().getByLabelText('[title]'), 'Late avond')
  // The button is outside the open dialog; `fireEvent` clicks it without the pointer checks that
  // `user` makes.
  fireEvent.click(screen.getByText('Sla op'))
  await press('[buttons.edit]')
  expect(read()).toMatchObject([{ title: 'Late avond', percentage: 150 }])
})

// Each press on the add button meets the next problem and leaves the dialog open, so the steps
// build on each other and their order matters.
test('a surcharge needs a title, hours of its own and an amount', async () => {
  const read = show([evening])
  await user.click(screen.getByRole('button', { name: '[add-surcharge]' }))
  // of the base rate, until another one is chosen
  expect(dialog().getByText('[rate-key.default]')).toBeTruthy()
  await press('[buttons.add]')
  expect(dialog().getAllByText('[error.missing-title]').length).toBeGreaterThan(0)

  await user.type(dialog().getByLabelText('[title]'), 'Nacht')
  await user.click(dialog().getByLabelText('maandag'))
  // From 22:00 to 06:00 runs past midnight, which a single surcharge can't do.
  await user.type(dialog().getByLabelText('[fields.from]'), '22:00')
  await user.type(dialog().getByLabelText('[fields.until]'), '06:00')
  await press('[buttons.add]')
  expect(dialog().getAllByText('[error.time-order]').length).toBeGreaterThan(0)

  await user.clear(dialog().getByLabelText('[fields.until]'))
  // Midnight as an end becomes '24:00:00', which comes after 22:00, so the order of the times is
  // right now.
  await user.type(dialog().getByLabelText('[fields.until]'), '00:00')
  await press('[buttons.add]')
  expect(dialog().getAllByText('[error.missing-percentage]').length).toBeGreaterThan(0)
  const percentage = dialog().getByLabelText('[fields.percentage]')
  // The percentage is of the whole wage and not what comes on top: 45 brings up a hint that 145
  // doesn't.
  await user.type(percentage, '45')
  expect(dialog().getByText(/percentage.less/)).toBeTruthy()
  await user.clear(percentage)
  await user.type(percentage, '145')
  expect(dialog().queryByText(/percentage.less/)).toBeNull()

  await press('[buttons.add]')
  // Monday from 22:00 to 24:00 lies within 'Avond', Monday from 18:00 to 24:00. The field still
  // holds that one alone.
  expect(dialog().getAllByText('[error.intervals-overlap]').length).toBeGreaterThan(0)
  expect(read()).toEqual([evening])

  // A second click takes Monday off again. Overlaps need a weekday that both name, so without days
  // it passes.
  await user.click(dialog().getByLabelText('maandag'))
  await press('[buttons.add]')
  // without a day it is for every day
  expect(read()[1]).toMatchObject({ title: 'Nacht', days_of_week: null, until_time: '24:00:00' })
  // The key comes from `randomKey(16)`, made when the draft was opened.
  expect(read()[1]?.key).toHaveLength(16)
})

// The copy replaces 'Overwerk' instead of joining it, which the dialog announces beforehand.
test('surcharges are copied from a version of another house', async () => {
  const handleClose = vi.fn()
  const read = show(
    [overtime],
    <CopySurchargesModal name="surcharges" currentSalaryHouse={ownHouse as never} onClose={handleClose} />,
  )
  expect(dialog().getByText('[will-overwrite]')).toBeTruthy()
  await user.click(dialog().getByLabelText('[source]'))
  // Of three versions one remains: the first of 'Horeca' has no surcharges, and 'Zorg' is the
  // current house.
  expect(screen.getAllByRole('option')).toHaveLength(1)
  // The end of the day is stored as '24:00:00' but reads 00:00 in the option.
  await user.click(screen.getByRole('option', { name: /18:00 - 00:00 \(ma\)/ }))
  await press('[submit]')
  expect(read()).toEqual([evening])
  expect(handleClose).toHaveBeenCalled()
})
