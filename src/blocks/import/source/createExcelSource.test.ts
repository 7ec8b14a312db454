import { expect, test, vi } from 'vitest'
import type { ExcelSourceSettings, ImportSourceRow } from '../importTypes'
import { createExcelSource, spreadsheetColumnLetters } from './createExcelSource'

const createSource = (rows: ImportSourceRow[], settings: ExcelSourceSettings = {}) =>
  createExcelSource({ name: 'Blad1', lastRow: rows.length, rows }, settings)

test.each([
  [0, ''],
  [1, 'A'],
  [26, 'Z'],
  [27, 'AA'],
  [52, 'AZ'],
  [53, 'BA'],
  [702, 'ZZ'],
  [703, 'AAA'],
])('column %i has the letters "%s"', (number, letters) => {
  expect(spreadsheetColumnLetters(number)).toBe(letters)
})

test('columns are called by their header, or else by their letters', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  const source = createSource([
    ['Naam', null, 'Unnamed: 2', new Date('2026-03-29T00:00Z'), 2026, '', null],
    ['Zoë', null, null, null, null, 0],
  ])
  const columns = await source.getColumns()
  expect(columns.map(({ label, valueCount }) => [label, valueCount])).toEqual([
    ['Naam', 2],
    ['Kolom B', 0],
    ['Kolom C', 1],
    ['29 maart 2026', 1],
    ['Kolom E', 1],
    ['Kolom F', 1],
  ])
  expect(columns[1]).toMatchObject({ index: 1, key: '2' })
  expect(warn).toHaveBeenCalledExactlyOnceWith('Unknown label type:', 2026, 'number')
  expect(await source.getRowCount()).toBe(2)
  expect([...source.rows()]).toEqual([['Zoë', null, null, null, null, 0]])
})

test('a repeated header starts a block with values of its own', () => {
  const [monday, tuesday] = [new Date('2026-03-30T00:00Z'), new Date('2026-03-31T00:00Z')]
  const source = createSource([['Naam', monday], ['Zoë', 'x'], ['Naam', tuesday], ['Jan']])
  expect([...source.rows()]).toHaveLength(3)
  source.updateSettings({ hasRepeatingHeaderRows: true, useHeaderAsValueForColumns: [1] })
  expect([...source.rows()]).toEqual([
    ['Zoë', monday],
    ['Jan', tuesday],
  ])
})
