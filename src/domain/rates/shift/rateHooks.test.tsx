// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react'
import { getDefaultStore } from 'jotai'
import { type ReactNode, StrictMode } from 'react'
import { expect, test } from 'vitest'
import { filterFromObject } from '@/core/filter/query'
import { keyRecords } from '@/core/store/resource'
import type { LaborRelation } from '@/domain/records/enumKeys'
import type { MarginFormula } from '@/domain/records/rates'
import { createTestStore } from '@/domain/store/testStore'
import { FormProvider } from '@/ui/forms/engine/context'
import { useForm } from '@/ui/forms/engine/useForm'
import {
  buildMarginFormula,
  buildResources,
  buildShift,
  buildWorkerAgreement,
  client,
  formulaLine,
  payoutMethod,
  worker,
} from '../fixtures'
import type { RateResources } from '../types'
import type { ShiftRateFieldsData } from './shiftRateFields'
import { useShiftRateFields } from './useShiftRateFields'

/**
 * Adds 2 to the worker rate and then 10 percent, so 10 gives (10 + 2) × 1.1 = 13.2 for the client.
 * Backwards, 26.4 / 1.1 − 2 gives 22 for the worker. The expected rates below follow from this.
 */
const linked = buildMarginFormula('WorkerRate', [
  formulaLine('SalaryBase'),
  formulaLine('MediationAmount', 2),
  formulaLine('MediationPercentage', 10),
])

/**
 * The hook works on a field of a surrounding form, so the shift is put in a list of one row, which
 * the name 'shifts.0' points to.
 */
function RowForm({ shiftData, children }: { shiftData: ShiftRateFieldsData; children: ReactNode }) {
  const form = useForm({ initialData: { shifts: [shiftData] }, onSubmit: () => {} })
  return <FormProvider {...form}>{children}</FormProvider>
}

/**
 * Sets up a store, a form and the hook for one row. What a test passes to rerender reaches the
 * shiftData of the hook alone; the form keeps the row that it began with, as when a record changes
 * while somebody is editing it.
 */
function renderRow(fields: Partial<ShiftRateFieldsData> = {}, resources: Partial<RateResources> = {}) {
  const { wrapper: Store, atoms } = createTestStore({
    ...buildResources({ marginFormulas: [linked], ...resources }),
    clients: [client],
    tenantSettings: [],
  })
  const { placement, ...shift } = buildShift({ worker })
  const shiftData: ShiftRateFieldsData = { ...shift, exists: true, ...fields }
  // StrictMode makes React repeat renders and effects in development, so an effect that can't bear
  // to run twice shows up here.
  const wrapper = ({ children }: { children: ReactNode }) => (
    <StrictMode>
      <Store>
        <RowForm shiftData={shiftData}>{children}</RowForm>
      </Store>
    </StrictMode>
  )
  const row = renderHook(
    (changes: Partial<ShiftRateFieldsData>) =>
      useShiftRateFields({ name: 'shifts.0', shiftData: { ...shiftData, ...changes } }),
    { wrapper, initialProps: {} },
  )
  // Replaces the margin formulas in the store by this one. It runs in act, so the hook has
  // rendered again before the test reads its result.
  const changeFormula = (formula: MarginFormula) =>
    act(() => getDefaultStore().set(atoms.marginFormulas!, keyRecords([formula])))
  return { ...row, changeFormula }
}

/**
 * For tests that neither rerender nor change a formula. They should read current anew after each
 * act, as it is replaced on every render.
 */
const showRow = (...row: Parameters<typeof renderRow>) => renderRow(...row).result

test('rates that are linked follow each other, and come back to what was calculated', () => {
  const row = showRow()
  expect(row.current).toMatchObject({ ratesAreLinked: true, workerRate: undefined, workerVatRate: 'High' })
  // Nothing has been calculated yet, so there is no rate to differ from and the typed one isn't
  // dirty.
  act(() => row.current.setWorkerRate(10))
  expect(row.current).toMatchObject({ workerRate: 10, clientRate: 13.2, workerRateIsDirty: false })
  act(() => row.current.setClientRate(26.4))
  expect(row.current).toMatchObject({ workerRate: 22, clientRate: 26.4 })
  // Clearing a rate with null is not passed on: the client rate stays at 26.4.
  act(() => row.current.setWorkerRate(null))
  expect(row.current).toMatchObject({ workerRate: null, clientRate: 26.4 })

  act(() => void row.current.recalculate?.())
  expect(row.current).toMatchObject({ workerRate: 15, workerVatRate: 'None', clientRateIsDirty: false })
  act(() => row.current.setWorkerRate(20))
  expect(row.current.workerRateIsDirty).toBe(true)
  // Without an argument the rate goes back to the calculated 15, whereas null above empties it.
  act(() => row.current.setWorkerRate())
  expect(row.current).toMatchObject({ workerRate: 15, workerRateIsDirty: false })
})

test('a shift that is booked is priced as if it were not, and keeps its rates when that fails', () => {
  const booked = {
    status: 'Booked' as const,
    worker_rate: 18,
    client_rate: 30,
    worker_additional_rates: { weekend: 20 },
  }
  // This formula has no lines, so the rates aren't linked and a worker rate of 19 leaves the
  // client rate at 30. The shift has no additional rate called 'other', so setting that one
  // changes nothing.
  const row = showRow(booked, { marginFormulas: [buildMarginFormula('ClientRate', null)] })
  act(() => row.current.setWorkerAdditionalRate('weekend', 25))
  act(() => row.current.setWorkerAdditionalRate('other', 25))
  act(() => row.current.setWorkerRate(19))
  expect(row.current).toMatchObject({
    ...{ ratesAreLinked: false, workerRate: 19, clientRate: 30, error: undefined },
    workerAdditionalRates: { weekend: 25 },
  })
  // The missing client agreement comes to light when the rates are calculated again, not before.
  // The call then returns false and the typed 19 stays.
  act(() => expect(row.current.recalculate?.()).toBe(false))
  expect(row.current).toMatchObject({
    workerRate: 19,
    error: 'ClientRate:MissingClientRateAgreement',
  })
})

test('what agreements decide on a booked shift can only be looked at', () => {
  const withCosts = buildMarginFormula('ClientRate', [
    formulaLine('SalaryBase'),
    formulaLine('CostsAmount', 1),
  ])
  const agreement = buildWorkerAgreement({ type: 'Fixed', fixed_rate: 15, vat_rate: 'None' })
  // The first row has a formula with lines and a worker agreement, the second has neither. Both
  // hold a VAT rate of 'High', so 'None' in the first result must come from the agreement.
  const rows = [
    [withCosts, agreement.id],
    [buildMarginFormula('ClientRate', null), null],
  ] as const
  const fixed = rows.map(([formula, worker_rate_agreement_id]) => {
    const ids = { margin_formula_id: formula.id, worker_rate_agreement_id }
    const lists = { marginFormulas: [formula], workerRateAgreements: [agreement] }
    const row = showRow({ status: 'Booked', worker_vat_rate: 'High', ...ids }, lists).current
    return [row.clientRateIsFixed, row.workerVatRateIsFixed, row.workerVatRate]
  })
  expect(fixed).toEqual([
    [true, true, 'None'],
    [false, false, 'High'],
  ])
})

test('a new shift without a fitting margin formula says so, and keeps none of another place', () => {
  // Keeps the id that the shift refers to but asks for role 9, so the formula can still be found
  // by id and yet doesn't fit.
  const ofOtherRole = { ...linked, shift_filter: filterFromObject({ role_id: 9 }) }
  const row = showRow({ exists: false, margin_formula_id: linked.id }, { marginFormulas: [ofOtherRole] })
  expect(row.current).toMatchObject({
    ratesAreLinked: false,
    error: 'NoMarginFormulaFound',
    recalculate: undefined,
  })
  // nor has one that nobody is booked on anything to go by
  expect(showRow({ worker: undefined }).current.recalculate).toBeUndefined()
})

test('the labour relation that is chosen for a shift decides on its margin formula, and that on its rates', () => {
  // The two formulas differ in more than their relation: the first links the rates and the second
  // doesn't, so ratesAreLinked tells which one is in use.
  const marginFormulas = [
    { ...linked, labor_relation: 'Salaried' as const },
    buildMarginFormula('ClientRate', null, { id: 2, labor_relation: 'SelfEmployed' }),
  ]
  const { result: row, rerender } = renderRow({ exists: false }, { marginFormulas })
  expect(row.current.ratesAreLinked).toBe(true)
  rerender({ labor_relation: 'SelfEmployed' })
  // While the rates aren't linked, both can be typed separately, and 30 is not what the other
  // formula would make of 10.
  act(() => row.current.setWorkerRate(10))
  act(() => row.current.setClientRate(30))
  expect(row.current).toMatchObject({ ratesAreLinked: false, workerRate: 10, clientRate: 30 })
  // the client will pay what follows from the worker's rate
  rerender({ labor_relation: 'Salaried' })
  expect(row.current).toMatchObject({ ratesAreLinked: true, workerRate: 10, clientRate: 13.2 })
  // on second thoughts nothing has changed
  rerender({ labor_relation: 'SelfEmployed' })
  // The typed 30 is back, so the 13.2 that was shown in between has not overwritten it.
  expect(row.current).toMatchObject({ ratesAreLinked: false, workerRate: 10, clientRate: 30 })
})

test('a shift that is repeated on a day with another margin formula has the price of that day', () => {
  const inWeekends = {
    ...buildMarginFormula('WorkerRate', [formulaLine('SalaryBase'), formulaLine('MediationAmount', 10)]),
    id: 2,
  }
  // The copied shift still refers to the first formula and has its client rate, but the list holds
  // just the one that adds 10. A new shift therefore goes from 13.2 to 10 + 10 = 20.
  const copied = { margin_formula_id: linked.id, worker_rate: 10, client_rate: 13.2 }
  const showOpen = (exists: boolean) =>
    showRow({ ...copied, exists, status: 'Open' }, { marginFormulas: [inWeekends] }).current
  expect(showOpen(false)).toMatchObject({ workerRate: 10, clientRate: 20 })
  // what is stored stays as it was agreed
  expect(showOpen(true)).toMatchObject({ workerRate: 10, clientRate: 13.2 })
})

test('a price that isn’t stored yet follows a margin that a colleague changes', () => {
  // Adds 10 to the worker rate and takes the place of the linked formula in the store.
  const dearer = { ...linked, ...buildMarginFormula('WorkerRate', [formulaLine('MediationAmount', 10)]) }
  const priced = { status: 'Open' as const, worker_rate: 10, client_rate: 13.2 }
  // Gives the client rate after the dearer formula and again after the first one has been put
  // back, optionally with a worker rate typed beforehand.
  const followMargin = (exists: boolean, typed?: number) => {
    const { result: row, changeFormula } = renderRow({ ...priced, exists })
    if (typed) act(() => row.current.setWorkerRate(typed))
    return [dearer, linked].map((formula) => {
      changeFormula(formula)
      return row.current.clientRate
    })
  }
  expect(followMargin(false)).toEqual([20, 13.2])
  expect(followMargin(true)).toEqual([13.2, 13.2])
  // Typing a rate makes a stored shift follow the margin as well: 20 + 10 = 30, and then (20 + 2)
  // × 1.1 = 24.2.
  expect(followMargin(true, 20)).toEqual([30, 24.2])

  // nor is a price that comes along with the margin taken for one that was typed
  const { result: row, rerender, changeFormula } = renderRow({ ...priced, exists: true })
  // Both changes are made in one act, so the new formula and the new stored price arrive together.
  // The row keeps the 10 and 13.2 of its form, not the 12 and 22 that came in.
  act(() => {
    changeFormula(dearer)
    rerender({ worker_rate: 12, client_rate: 22 })
  })
  expect(row.current).toMatchObject({ workerRate: 10, clientRate: 13.2 })
})

// With method 1 the new relation rules out the payout method itself. With null there is no method
// to rule out, yet the VAT rate has to change in the same way.
test.each([1, null])(
  'an open shift that is for employees from now on isn’t taxed as one for the self-employed, with payout method %s',
  (payout_method_id) => {
    const { result: row, rerender } = renderRow(
      { status: 'Open', payout_method_id, worker_vat_rate: 'Low', labor_relation: 'SelfEmployed' },
      { payoutMethods: [{ ...payoutMethod, labor_relation: 'SelfEmployed' }] },
    )
    expect(row.current.workerVatRate).toBe('Low')
    rerender({ labor_relation: 'Salaried' })
    expect(row.current.workerVatRate).toBe('None')
    // on second thoughts nothing has changed
    rerender({ labor_relation: 'SelfEmployed' })
    // 'None' was derived for the other relation and didn't replace the 'Low' of the form, which
    // therefore returns.
    expect(row.current.workerVatRate).toBe('Low')
  },
)

// The counterpart of the test above: the payout method already belongs to the chosen relation, so
// nothing is ruled out and 'Low' stays, even though the relation was null before.
test('an open shift that is paid out as to employees keeps its VAT when it is said to be for them', () => {
  const { result: row, rerender } = renderRow(
    { status: 'Open', payout_method_id: 1, worker_vat_rate: 'Low', labor_relation: null },
    { payoutMethods: [{ ...payoutMethod, labor_relation: 'Salaried' }] },
  )
  rerender({ labor_relation: 'Salaried' })
  expect(row.current.workerVatRate).toBe('Low')
})

test('a row that is added after the labour relation was chosen isn’t paid as its flow says for another', () => {
  const selfBilling = { ...payoutMethod, labor_relation: 'SelfEmployed' as const }
  const start = { exists: false, payout_method_id: 1, worker_vat_rate: 'Low' as const }
  // The relation is there from the first render, so the VAT rate can't depend on seeing it change.
  // The same row gives 'None' where its payout method is ruled out and 'Low' where it fits.
  const showFor = (labor_relation: LaborRelation) =>
    showRow({ ...start, labor_relation }, { payoutMethods: [selfBilling] }).current.workerVatRate
  expect([showFor('Salaried'), showFor('SelfEmployed')]).toEqual(['None', 'Low'])
})
