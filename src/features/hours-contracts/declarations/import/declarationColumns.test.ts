/*
 * Checks the import of declarations from its columns to its refusals, without drawing anything.
 * The column tests build cost components and look at what they become; one of them passes cells
 * through the real row mapping. The last test feeds a made-up server refusal to the function that
 * adds the other row of the same day.
 */
import { expect, test } from 'vitest'
import { mapImportRows } from '@/blocks/import/mapping/mapImportRows'
import { RequestFailure } from '@/core/api/client'
import { ApiError } from '@/core/api/errors'
import type { CostComponent } from '@/domain/records/rates'
import { explainParts } from './explainParts'
import { listDeclarationColumns } from './useDeclarationImportTemplate'

/**
 * A valid expense by default, so each test states only the fields it is about.
 */
const component = (fields: Partial<CostComponent>): CostComponent => ({
  ...{ id: 1, title: 'Reiskosten', type: 'Expenses', payable_by: 'Client', expense_settings: {} },
  ...fields,
})
/**
 * The translator puts the key between angle brackets, so a label shows which word was asked for,
 * such as <units>.
 */
const list = (...components: CostComponent[]) => listDeclarationColumns(components, (key) => `<${key}>`)

test('only expenses are columns beside the nine that there always are', () => {
  expect(list(component({ type: 'SalaryBase' })).map(({ name }) => name)).toEqual([
    ...['shift_id', 'date', 'role_id', 'location_id', 'worker_id'],
    ...['start_time', 'end_time', 'minutes_breaktime', 'comments'],
  ])
})

// The cases follow the choice of unit: an own label such as km wins, then the word for the expense
// type, and without a type the word for units. Only the short title and the own label become
// expected headers.
test.each<[Partial<CostComponent>, label: string, expectedHeaders: string[]]>([
  [
    { type: 'TravelExpenses', short_title: 'Reis', expense_settings: { unit_label: 'km' } },
    'Reiskosten (km)',
    ['Reis', 'km'],
  ],
  [{ expense_settings: { expense_type: 'Amount' } }, 'Reiskosten (<amount>)', []],
  [{ expense_settings: { expense_type: 'Minutes' } }, 'Reiskosten (<minutes-short>)', []],
  [{}, 'Reiskosten (<units>)', []],
])('an expense is named with its unit: %j', (fields, label, expectedHeaders) => {
  const type = 'number'
  expect(list(component({ id: 8, ...fields })).at(-1)).toMatchObject({
    name: 'expenses.component_8',
    ...{ type, label, expectedHeaders },
  })
})

test('half an hour of travelling is no half minute', () => {
  const columns = list(component({ id: 8, expense_settings: { expense_type: 'Minutes' } }))
  const mapping = {
    ...{ templateKey: 'Declaration', connectionKey: 'excel', connectionSettings: {}, defaultValues: {} },
    columns: [{ index: 0, label: 'Reistijd', mapTo: 'expenses.component_8' }],
  }
  const rows = mapImportRows([['0,5'], [1], [1.25]], mapping, columns)
  expect(rows.map(({ expenses }) => expenses)).toEqual([30, 60, 75].map((component_8) => ({ component_8 })))
})

// Rows 1 and 2 are of one worker and day, row 3 of the next day. With 2 and 3 refused, row 2
// points to the accepted row 1 and row 3 keeps its message. Without row 1 there is nothing to
// point to, so the very same error object comes back.
test('a part of a shift that is refused tells of the other part, and of no other day', () => {
  const refusal = (row_number: number) => ({ message: 'Geen dienst.', error: { meta: { row_number } } })
  const request = { url: '/', method: 'POST', headers: new Headers(), responseType: 'json' } as const
  const error = new ApiError(new RequestFailure('Fout', request), 'Fout', {
    meta: { errors: [refusal(2), refusal(3)] },
  })
  // Row numbers start at 1, as they must match the numbers in the refusals.
  const rows = ['2027-01-04', '2027-01-04', '2027-01-05'].map((date, index) => ({
    ...{ row_number: index + 1, worker_id: 7, date },
  }))
  expect(explainParts(error, rows, (row) => `Zie ${row}.`)).toMatchObject({
    message: 'Fout',
    // whoever has gone to another tab hears of requests that failed
    requestFailure: error.requestFailure,
    error: { meta: { errors: [{ ...refusal(2), message: 'Geen dienst. Zie 1.' }, refusal(3)] } },
  })
  expect(explainParts(error, rows.slice(1), String)).toBe(error)
})
