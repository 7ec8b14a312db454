/*
 * Checks the layout of columns and the paging in plain numbers. The helper layOut builds the
 * columns first and then computes their widths, pairing each key with its width.
 */
import { sumBy } from 'es-toolkit'
import { expect, test } from 'vitest'
import type { DataTableOptions, TableColumn } from '../columns'
import { buildTableColumns } from './buildTableColumns'
import { computeColumnWidths } from './columnWidths'
import { findRange, listPages } from './pageEntries'

const edit = { icon: 'pencil' } as const
/**
 * One column each with an accessor, a header text and a key, the sources from which a key is
 * found.
 */
const columns: TableColumn[] = [
  { accessor: 'name' },
  { header: 'Uren', accessor: () => 0, width: 3 },
  { key: 'note' },
]

function layOut(totalWidth: number, options: DataTableOptions, given = columns) {
  const placed = buildTableColumns({ columns: given, options })
  const widths = computeColumnWidths(placed, totalWidth)
  return placed.map(({ key }, position) => [key, widths[position]])
}

test('columns share what the fixed ones leave, down to their least width', () => {
  const options = { enableSelection: true, hideColumns: ['note'] }
  const wide = [
    ['::select-checkbox', 40],
    ['name/0', 240],
    ['Uren/1', 720],
  ]
  // The checkbox leaves 960, shared by weights 1 and 3.
  expect(layOut(1000, options)).toEqual(wide)
  // Of the 160 left, the first share would be 40, so it is raised to 120. That leaves 40 for the
  // second, which is raised as well.
  expect(layOut(200, options).map(([, width]) => width)).toEqual([40, 120, 120])
  expect(layOut(200, {}, [{ minWidth: 60 }, { fixedWidth: 90 }])).toEqual([
    ['column/0', 110],
    ['column/1', 90],
  ])
  // all that there is room for fits, whichever column is at its least
  const uneven = [{ minWidth: 200 }, { minWidth: 100 }, { minWidth: 100, width: 2 }]
  // The first column settles at 200, then the second at 100, and the third gets the remaining 120.
  expect(layOut(420, {}, uneven).map(([, width]) => width)).toEqual([200, 100, 120])
  // for a few pixels no table scrolls sideways
  const sumAt = (room: number) => sumBy(layOut(room, options), ([, width]) => Number(width))
  // The columns need 280. Room for 275 is about 98% of that and they are squeezed; 270 is about
  // 96%, below the limit of 97%, and they keep their widths.
  expect([sumAt(275), sumAt(270)]).toEqual([expect.closeTo(275), 280])
})

// Without maxActions the width is open, so both columns get half of 960.
test.each<[DataTableOptions, number]>([
  [{ actions: Array(6).fill(edit) }, 267],
  [{ actions: () => [edit], maxActions: 2 }, 107],
  [{ actions: () => [edit] }, 480],
])('the column of %j is %i wide', (options, width) => {
  expect(layOut(960, options, [{ accessor: 'name' }]).at(-1)).toEqual(['~~actions~~', width])
})

test('the added columns stand around the page’s own', () => {
  const options = { enableSelection: true, enableReordering: true, actions: [edit] }
  const keys = layOut(900, options, [{ accessor: 'name' }]).map(([key]) => key)
  expect(keys).toEqual(['::select-checkbox', '::dragger', 'name/0', '~~actions~~'])
})

test.each([
  [6, 10, '1 … 4 5 6 7 8 … 10'],
  [1, 10, '1 2 3 4 … 10'],
  [10, 10, '1 … 8 9 10'],
  [4, 7, '1 2 3 4 5 6 7'],
  [2, 2, '1 2'],
  [1, 1, '1'],
])('from page %i of %i one can go to %s', (current, total, pages) => {
  expect(listPages(current, total).join(' ')).toBe(pages)
})

test('the last page may be shorter', () => {
  // Page 3 starts after 2 * 25 records, and its end is capped at 60 instead of 75.
  expect(findRange({ currentPage: 3, perPage: 25, totalPages: 3, totalRecords: 60 })).toEqual({
    from: 51,
    through: 60,
    total: 60,
  })
})
