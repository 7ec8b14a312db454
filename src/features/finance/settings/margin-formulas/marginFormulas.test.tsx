// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { getDefaultStore } from 'jotai'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { keyRecords } from '@/core/store/resource'
import { renderForUser } from '@/domain/display/testSurroundings'
import { buildMarginFormula } from '@/domain/rates/fixtures'
import type { CostComponentType, MarginFormulaSourceRate } from '@/domain/records/enumKeys'
import type { ClientRateComponent, CostComponent, MarginFormula } from '@/domain/records/rates'
import { createTestStore } from '@/domain/store/testStore'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { useFormData } from '@/ui/forms/useFormData'
import { MarginFormulaForm } from './MarginFormulaForm'
import { MarginFormulaMediationEditor } from './MarginFormulaMediationEditor'

// Undoes what the saving tests set globally, so that a test without a fetch of its own doesn't get
// an earlier one.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * The cast lets a component do without the remaining fields of its type.
 */
const buildComponent = (id: number, type: CostComponentType, title: string) =>
  ({ id, type, title, payable_by: 'Client', expense_settings: {} }) as CostComponent

/**
 * Deliberately not in the order of a formula: the margin comes before the salary, so a test on the
 * order can't pass by copying this list. The ids come back in the tests below: 1 is the base, 2
 * the surcharge, 4 a percentage, 5 an amount, and 3 an expense that gets no card.
 */
const costComponents = [
  buildComponent(5, 'MediationAmount', 'Marge'),
  buildComponent(1, 'SalaryBase', 'Basis'),
  buildComponent(2, 'SalarySurcharge', 'Toeslag'),
  buildComponent(4, 'CostsPercentage', 'Lasten'),
  buildComponent(3, 'Expenses', 'Parkeren'),
]

/**
 * Holds the form value as of the last render, for the tests to read from outside the form.
 */
let stored: unknown

function Stored() {
  // Works only as a child of the form, whose data it reads.
  stored = useFormData('components')
  return null
}

function Editor({ components, sourceRate }: EditorProps) {
  const form = useForm({ initialData: { components }, onSubmit: () => {} })
  return (
    <Form form={form}>
      <MarginFormulaMediationEditor name="components" sourceRate={sourceRate} />
      <Stored />
    </Form>
  )
}

interface EditorProps {
  components?: ClientRateComponent[]
  sourceRate?: MarginFormulaSourceRate
}

const show = (props: EditorProps) => renderForUser(<Editor {...props} />, { costComponents })
/**
 * Finds a card by its switch, so it can't press the base salary, which has none.
 */
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('switch', { name })))
const listCards = () =>
  screen.getAllByRole('listitem').map((card) => card.querySelector('.row-title')?.textContent)
/**
 * Places count from 0, and the card at that place changes with the one above it.
 */
const moveUp = (place: number) =>
  act(async () => {
    const handle = document.querySelector(`[data-handle="${place}"]`)!
    fireEvent.keyDown(handle, { key: 'ArrowUp' })
  })

test('a new formula starts with the salary, and is stored in the order of the cards', async () => {
  show({})
  expect(listCards()).toEqual(['Basis', 'Toeslag', 'Lasten', 'Marge'])
  // Showing the salary as part of the formula must not change the form by itself.
  expect(stored).toBeUndefined()
  await press('Marge')
  await press('Lasten')
  // The margin was pressed first but comes last, as the cards decide the order. Steps 1 and 2 were
  // never pressed and are stored along with the others.
  expect(stored).toEqual([1, 2, 4, 5].map((cost_component_id) => ({ cost_component_id })))
})

test('a step that comes back has its amount again; an emptied one is 0', async () => {
  show({ components: [{ cost_component_id: 5, value: 2, vat_rate: 'Low' }, { cost_component_id: 1 }] })
  await press('Marge')
  expect(stored).toEqual([{ cost_component_id: 1 }])
  // The value 2 and the low VAT rate come from what the card remembered, and the step is back in
  // front of the salary because the editor kept its place.
  await press('Marge')
  await act(
    async () =>
      void fireEvent.change(screen.getByRole('textbox', { name: 'Bedrag' }), { target: { value: '' } }),
  )
  expect(stored).toEqual([{ cost_component_id: 5, value: 0, vat_rate: 'Low' }, { cost_component_id: 1 }])
})

/** The steps that a formula has once it was opened, changed and saved. */
async function listSavedSteps(
  model: MarginFormula | null,
  change?: (addComponents: () => Promise<void>) => Promise<void>,
  known: readonly CostComponent[] = costComponents,
) {
  const sent: MarginFormula[] = []
  // A mock function, so that a test can also check that nothing was sent yet.
  const answer = vi.fn(async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    return new Response('{}')
  })
  vi.stubGlobal('fetch', answer)
  setTenantUrlPrefix(1)
  const lists = { attributeConfigurations: [], documentTypes: [], tenantSettings: [] }
  // Starts with the known components only; the full list can be put in later, through the callback
  // that the change gets.
  const { atoms, wrapper: Store } = createTestStore({ ...lists, costComponents: known }, { type: 'Staff' })
  renderForUser(
    <Store>
      <MarginFormulaForm model={model} />
    </Store>,
  )
  // Runs between opening and saving. Adding components goes through the store, as it would when
  // they arrive while the form is open.
  await change?.(async () =>
    act(async () => getDefaultStore().set(atoms.costComponents!, keyRecords(costComponents))),
  )
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: '[submit]' })))
  // Fails when nothing was sent, so a form that refuses to save can't pass unnoticed.
  const { source_rate, configuration } = sent[0]!
  // Gives undefined instead of a list when the formula was stored with null for its steps.
  return [source_rate, configuration.client_rate_components?.map(({ cost_component_id: id }) => id)]
}

/**
 * Goes by position: 0 is the worker's rate and 1 the client's.
 */
const chooseSource = (place: number) =>
  act(async () => void fireEvent.click(screen.getAllByRole('radio')[place]!))
const buildSteps = (ids: number[]) => ids.map((cost_component_id) => ({ cost_component_id }))

// The first list is what the formula has when it is opened, the last what is sent when it is saved
// without a change.
test.each([
  [[], 'WorkerRate' as const, [1, 2]],
  [[], 'ClientRate' as const, [1]],
  [[1, 4, 2], 'ClientRate' as const, [1, 4]],
  // a margin that was entered before there was a component for wages is over the surcharges too
  [[4, 99], 'WorkerRate' as const, [1, 2, 4]],
])('of a formula with %j for the %s, %j is stored', async (ids, sourceRate, expected) => {
  const model = buildMarginFormula(sourceRate, buildSteps(ids))
  expect(await listSavedSteps(model)).toEqual([sourceRate, expected])
})

test('a formula that is to start from the rate of the worker has the surcharges too', async () => {
  const model = buildMarginFormula('ClientRate', buildSteps([1, 4]))
  // The surcharge goes directly behind the base and before the percentage, because the agreed rate
  // included it when the percentage was taken.
  expect(await listSavedSteps(model, () => chooseSource(0))).toEqual(['WorkerRate', [1, 2, 4]])
})

test('a margin that is entered before there are components for wages is over all of them', async () => {
  const enterMargin = async (addComponents: () => Promise<void>) => {
    // Without a title the form wouldn't pass its validation and nothing would be sent.
    fireEvent.change(screen.getByRole('textbox', { name: 'Titel' }), { target: { value: 'Iedereen' } })
    await press('Lasten')
    await addComponents()
  }
  // Only the percentage exists at first, so its step is entered alone; the salary components
  // arrive afterwards and still end up before it.
  const known = costComponents.filter(({ title }) => title === 'Lasten')
  expect(await listSavedSteps(null, enterMargin, known)).toEqual(['WorkerRate', [1, 2, 4]])
})

test('surcharges without a margin stay so when the rate of the client was chosen for a moment', async () => {
  // Here the surcharge comes after the percentage, so no margin is taken over it. It has no card
  // while the client's rate is chosen, but has to survive the press on the amount.
  const steps = await listSavedSteps(buildMarginFormula('WorkerRate', buildSteps([1, 4, 2])), async () => {
    await chooseSource(1)
    await press('Marge')
    await chooseSource(0)
  })
  // Step 2 is still behind 4. Treating it as missing and adding it again would have put it
  // directly behind the base.
  expect(steps).toEqual(['WorkerRate', [1, 4, 2, 5]])
})

test('Enter takes over the amount of a step: booked shifts would get a price before the other steps are right', async () => {
  const user = userEvent.setup()
  const steps = await listSavedSteps(buildMarginFormula('WorkerRate', buildSteps([1, 4, 5])), async () => {
    const percentage = screen.getByRole('textbox', { name: 'Percentage' })
    await user.type(percentage, '28{Enter}')
    // This is the mock that was put in place before the form was shown. The one request comes
    // later, from the submit button.
    expect(fetch).not.toHaveBeenCalled()
  })
  expect(steps).toEqual(['WorkerRate', [1, 4, 5]])
})

test('moving a card moves its step; a card without one changes nothing', async () => {
  const components = [{ cost_component_id: 1 }, { cost_component_id: 5, value: 2 }]
  show({ components })
  // The steps in use come first, in their stored order, and the cards that are off follow.
  expect(listCards()).toEqual(['Basis', 'Marge', 'Toeslag', 'Lasten'])
  await moveUp(3)
  await moveUp(2)
  expect(listCards()).toEqual(['Basis', 'Lasten', 'Marge', 'Toeslag'])
  // The percentage has passed two cards, but it has no step, so the entries are still 1 and 5.
  expect(stored).toEqual(components)
  await moveUp(2)
  await moveUp(1)
  // Now the amount itself has gone above the base, which turns the two entries around.
  expect(stored).toEqual(components.toReversed())
})

test('what a colleague has arranged in another way meanwhile stays so', async () => {
  const [base, costs, margin] = [{ cost_component_id: 1 }, { cost_component_id: 4 }, { cost_component_id: 5 }]
  const { rerender } = show({ components: [base, costs, margin] })
  // Stands for new data coming in under an open editor, whose own order is still 1, 4, 5.
  rerender(<Editor components={[base, margin, costs]} />)
  expect(listCards()).toEqual(['Basis', 'Marge', 'Lasten', 'Toeslag'])
  await press('Marge')
  await press('Marge')
  // Switching the amount off and on puts it back between 1 and 4, so the new order has replaced
  // the one the editor began with.
  expect(stored).toEqual([base, margin, costs])
})

test('a rate of the client has its surcharges in it', async () => {
  show({
    sourceRate: 'ClientRate',
    components: [{ cost_component_id: 1 }, { cost_component_id: 2 }, { cost_component_id: 5, value: 2 }],
  })
  // The base goes by the name of the client's rate, and the surcharge has no card although its
  // step is in the value.
  expect(listCards()).toEqual(['Tarief van de klant', 'Marge', 'Lasten'])
  expect(screen.getByText(/exclusief btw/)).toBeTruthy()
  await press('Marge')
  // The notice needs more than one step. With the amount gone only the base counts, as the hidden
  // surcharge isn't among the entries shown.
  expect(screen.queryByText(/exclusief btw/)).toBeNull()
  // the surcharge has its place when the rate of the worker is chosen again
  expect(stored).toEqual([{ cost_component_id: 1 }, { cost_component_id: 2 }])
})

// Each row has the salary components 1 and 2, so the rows differ only in whether there is
// something to book a margin on.
test.each([
  [[1, 2, 3], 'WorkerRate' as const, 1],
  [[1, 2, 5], 'WorkerRate' as const, 0],
  // what the worker leaves of the client's rate is an amount
  [[1, 2, 4], 'ClientRate' as const, 1],
  [[1, 2, 5], 'ClientRate' as const, 0],
])('with the components %j, a formula for the %s asks %i times for one to add', (ids, sourceRate, times) => {
  const known = costComponents.filter(({ id }) => ids.includes(id))
  renderForUser(<Editor sourceRate={sourceRate} />, { costComponents: known })
  // Counts with a query that accepts none, since half of the rows expect no button at all.
  expect(screen.queryAllByRole('button', { name: '[add]' })).toHaveLength(times)
})
