// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { CostComponentType } from '@/domain/records/enumKeys'
import type { CostComponent } from '@/domain/records/rates'
import { CostComponentForm } from './CostComponentForm'
import { PriceUsage } from './PriceUsage'

afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

const component: CostComponent = {
  ...{ id: 4, title: 'Reiskosten', type: 'TravelExpenses', payable_by: 'Client' },
  expense_settings: {},
}
const listLabels = () => [...document.querySelectorAll('label')].map(({ textContent }) => textContent)

test.each<[fields: Partial<CostComponent>, shown: string[]]>([
  [{ type: 'SalaryBase' }, []],
  [{ type: 'CostsAmount' }, ['Btw-tarief']],
  [{}, ['Geldig vanaf', 'Invoer']],
  [{ expense_settings: { expense_type: 'Amount' } }, ['Geldig vanaf', 'Invoer', 'Minimum']],
  [
    { expense_settings: { expense_type: 'Units' } },
    ['Geldig vanaf', 'Invoer', 'Eenheid', 'Minimum', 'Stapgrootte'],
  ],
])('a cost component with %j asks for %j', (fields, shown) => {
  renderForUser(<CostComponentForm costComponent={{ ...component, ...fields }} />)
  const optional = ['Btw-tarief', 'Geldig vanaf', 'Invoer', 'Eenheid', 'Minimum', 'Stapgrootte']
  const labels = listLabels()
  expect(optional.filter((text) => labels.some((label) => label?.startsWith(text)))).toEqual(shown)
})

test.each<[type: CostComponentType, offered: string[]]>([
  ['SalaryBase', ['Basisuurloon']],
  ['CostsPercentage', ['Bemiddeling (percentage)', 'Kosten (percentage)']],
  ['Expenses', ['Reiskosten', 'Onkosten']],
  // what an agreed rate leaves over the wage is booked as this, though no formula names it
  ['MediationAmount', ['Bemiddeling (vast bedrag)']],
])('of a component that prices are made of, %s, the type changes to one alike at most', (type, offered) => {
  const entry = { cost_component_id: component.id }
  const client_rate_components = type === 'CostsPercentage' ? [{ ...entry, value: 28 }] : null
  const declaration_settings = { declarable_expenses: type === 'Expenses' ? [entry] : [] }
  const formula = { id: 1, configuration: { client_rate_components, declaration_settings } }
  renderForUser(<CostComponentForm costComponent={{ ...component, type }} />, { marginFormulas: [formula] })
  fireEvent.click(screen.getByRole('combobox', { name: 'Soort' }))
  expect(screen.getAllByRole('option').map(({ textContent }) => textContent)).toEqual(offered)
})

test.each([
  [[], 3],
  [[{ cost_component_id: component.id }], 1],
])('how an expense is entered stays while %j can be declared', (declarable_expenses, count) => {
  const formula = { id: 1, configuration: { declaration_settings: { declarable_expenses } } }
  const expense = { ...component, expense_settings: { expense_type: 'Amount' } } as const
  renderForUser(<CostComponentForm costComponent={expense} />, { marginFormulas: [formula] })
  fireEvent.click(screen.getByRole('combobox', { name: 'Invoer' }))
  expect(screen.getAllByRole('option')).toHaveLength(count)
})

function catchSent() {
  const sent: unknown[] = []
  vi.stubGlobal('fetch', async (url: string, { method, body }: RequestInit) => {
    sent.push(`${method} ${url.replace(/^.*(?=\/resources)/, '')}`, JSON.parse(String(body)))
    return new Response('{}')
  })
  setTenantUrlPrefix(1)
  return sent
}

test.each([
  ['Units', 'Bedrag', null, null],
  ['Units', 'Minuten', null, null],
  ['Units', 'Aantal', 'km', 5],
  // minutes keep the step that they came with
  ['Minutes', 'Minuten', null, 5],
] as const)('of %s that become "%s" the unit is %s, the step %s', async (expense_type, next, unit, step) => {
  const sent = catchSent()
  const expense_settings = { expense_type, unit_label: 'km', amount_per_unit: 0.23, unit_step: 5 }
  renderForUser(<CostComponentForm costComponent={{ ...component, expense_settings }} />)
  fireEvent.click(screen.getByRole('combobox', { name: 'Invoer' }))
  fireEvent.click(screen.getByRole('option', { name: next }))
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: '[submit]' })))
  expect(sent[1]).toMatchObject({ expense_settings: { unit_label: unit, unit_step: step } })
})

test('settings that came as an empty list are sent as an object', async () => {
  const sent = catchSent()
  const salary = { ...component, type: 'SalaryBase', expense_settings: [], created_at: '2024-01-01' }
  renderForUser(<CostComponentForm costComponent={salary as unknown as CostComponent} />)
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: '[submit]' })))
  expect(sent).toEqual([
    'PUT /resources/cost_components/4',
    { ...component, type: 'SalaryBase', expense_settings: {} },
  ])
})

test.each<[type: CostComponentType, stepOfFormula: number, isWarned: boolean]>([
  ['SalaryBase', 9, true],
  ['CostsPercentage', component.id, true],
  ['CostsPercentage', 9, false],
])(
  'who deletes a %s beside a formula with %i is warned of prices: %s',
  (type, cost_component_id, isWarned) => {
    const formula = { id: 1, configuration: { client_rate_components: [{ cost_component_id, value: 28 }] } }
    renderForUser(<PriceUsage costComponent={{ ...component, type }} />, {
      marginFormulas: [formula],
    })
    expect(screen.queryByText('[price-usage]') !== null).toBe(isWarned)
  },
)
