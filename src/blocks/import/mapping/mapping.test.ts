import { expect, test } from 'vitest'
import { registerEnum } from '@/core/enums/registry'
import type { ImportCell, ImportMapping, ImportTemplateColumn, ResolvedImportColumn } from '../importTypes'
import { autoMapImportColumns } from './autoMapImportColumns'
import { castImportValue } from './castImportValue'
import { distinctSourceValues } from './distinctSourceValues'
import { mapImportRows } from './mapImportRows'
import { checkMapping } from './readiness'

const Audience = registerEnum('TestAudience', ['Everyone', 'Pool'])
const workerCount = { minValue: 1, maxValue: 30 }
const june = { minDate: '2024-06-01', maxDate: '2024-06-30' }
const at = (time: string) => new Date(`2024-03-07T${time}Z`)

test.each<[ImportTemplateColumn['type'], ImportCell, unknown, Partial<ImportTemplateColumn>?]>([
  ['text', 12.5, '12.5'],
  ['text', null, null],
  ['number', '12,5', 12.5],
  ['number', '1.234,50', 1234.5],
  ['number', '1,234.50', 1234.5],
  ['number', '1\u202f234,50', 1234.5],
  ['number', '1.234.567', 1_234_567],
  ['number', '-2.25 uur', -2.25],
  ['number', '0:45', 0.75],
  ['number', 'geen', null],
  ['number', '', null],
  ['number', at('10:00'), null],
  ['number', 45, 30, workerCount],
  ['number', 0, 1, workerCount],
  ['number', '-3', 0, { minValue: 0 }],
  ['number', null, null, workerCount],
  ['date', '07/03/2024 10:00', '2024-03-07'],
  ['date', 'do 07-03-2024', '2024-03-07'],
  ['date', '7-3-2024', '2024-03-07'],
  ['date', '07-03-24', '2024-03-07'],
  ['date', '2024-03-07', '2024-03-07'],
  ['date', '2024-03-07T23:30:00Z', '2024-03-08'],
  ['date', '31-02-2024', undefined],
  ['date', '2024-13-01', undefined],
  ['date', null, undefined],
  ['date', at('00:00'), '2024-03-07'],
  ['date', at('23:59'), '2024-03-07'],
  ['date', '01-05-2024', '2024-06-01', june],
  ['date', '01-07-2024', '2024-06-30', june],
  ['time', at('08:05'), '08:05'],
  ['time', ' 25.15', '01:15'],
  ['time', '12:75', '12:75'],
  ['time', '8:30', undefined],
  ['modelId', 'Jan', 'Jan'],
  [Audience, 'Everyone', 'Everyone'],
])('as %s the cell %j gives %j', (type, cell, expected, limits) => {
  expect(castImportValue(cell, {}, { name: 'field', type, ...limits })).toBe(expected)
})

test.each<[ImportCell, unknown]>([
  ['Keuken', 4],
  [12, 5],
  [null, 6],
  ['Bar', null],
  ['anders', undefined],
  ['constructor', undefined],
])('a value map turns %j into %j, whatever the type', (cell, expected) => {
  const valueMap = { Keuken: 4, 12: 5, null: 6, Bar: null }
  expect(castImportValue(cell, { valueMap }, { name: 'role_id', type: 'number' })).toBe(expected)
})

const target = (name: string, label: string, ...expectedHeaders: string[]) => ({
  name,
  label,
  expectedHeaders: [...expectedHeaders, label, name],
})

test.each([
  ['Starttijd', 'start_time'],
  ['END_TIME', 'end_time'],
  ['Datum', 'date'],
  ['Begin', 'start_time'],
  ['Schoenmaat', undefined],
])('the header %s means %s', (label, mapTo) => {
  const targetColumns = [
    target('until', 'Datum tot'),
    target('date', 'Datum'),
    target('start_time', 'Begintijd', 'starttijd'),
    target('end_time', 'Eindtijd'),
  ]
  expect(autoMapImportColumns({ sourceColumns: [{ index: 3, label }], targetColumns })).toEqual([
    { index: 3, label, mapTo, autoMappedBy: 'fuzzy-match' },
  ])
})

const mapping = (columns: ImportMapping['columns'], defaultValues = {}): ImportMapping => ({
  templateKey: 'Shift',
  connectionKey: 'excel',
  connectionSettings: {},
  columns,
  defaultValues,
})

test('makes rows of what is mapped, and fills what stays absent with the fixed values', () => {
  const columns = [
    { index: 0, label: 'Datum', mapTo: 'date' },
    { index: 1, label: 'Aantal', mapTo: 'number_of_workers' },
    { index: 2, label: 'Reiskosten', mapTo: 'expenses.component_2' },
    { index: 3, label: 'Km', mapTo: 'expenses.component_2' },
    { index: 4, label: 'Weg', mapTo: 'gone' },
  ]
  const template: ImportTemplateColumn[] = [
    { name: 'date', type: 'date' },
    { name: 'number_of_workers', type: 'number', defaultValue: 1 },
    { name: 'expenses.component_2', type: 'number' },
    { name: 'expenses.component_3', type: 'number' },
  ]
  const source = [['07-03-2024', 2, 10, '7,5', 'x'], [null]]
  const fixed = { date: '2024-06-10', 'expenses.component_3': 9 }
  expect(mapImportRows(source, mapping(columns, fixed), template)).toEqual([
    {
      _skip: false,
      row_number: 1,
      date: '2024-03-07',
      number_of_workers: 2,
      expenses: { component_2: 7.5, component_3: 9 },
    },
    { _skip: false, row_number: 2, date: '2024-06-10', number_of_workers: 1, expenses: { component_3: 9 } },
  ])
})

test('lists the different values in order, an empty one last', () => {
  const rows = [['b'], [null], [10], ['B'], [], [9], ['b'], [at('10:00')], [at('10:00')]]
  expect(distinctSourceValues(rows, 0)).toEqual([9, 10, at('10:00'), 'B', 'b', null])
})

test('is ready once every required column and every value of a choice is known', () => {
  const column = (name: string, rest: Partial<ResolvedImportColumn>): ResolvedImportColumn => ({
    ...target(name, name),
    type: 'text',
    options: [],
    ...rest,
  })
  const check = (valueMap?: Record<string, unknown>, defaultValues = {}) =>
    checkMapping({
      templateColumns: [
        column('date', { type: 'date', isRequired: true }),
        column('role_id', { type: 'modelId', isRequired: true }),
      ],
      mappings: [{ index: 0, label: 'Functie', mapTo: 'role_id', valueMap }],
      defaultValues,
      rows: [['Kok'], [3], [null], ['Kok'], ['constructor']],
    })

  expect(check()).toMatchObject({
    missingColumns: [{ name: 'date' }],
    valueMapColumns: [{ index: 0, label: 'role_id', mappedValueCount: 0, totalValueCount: 4 }],
    progress: { value: 1, max: 6 },
    isReady: false,
  })
  const date = { date: '2024-06-10' }
  expect(check({ Kok: 1, 3: 2, constructor: 4 }, date).isReady).toBe(false)
  expect(check({ Kok: 1, 3: 2, null: null, constructor: 4 }, date).isReady).toBe(true)
  expect(check({ Kok: 1, 3: 2, null: null, constructor: 4 }, { date: '' }).isReady).toBe(false)
})
