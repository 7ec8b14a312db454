import { isChosenValue, isSameValue, listValues, type OptionFinder } from './choice'
import type { SelectOption } from './option'

export interface MenuRows {
  rows: readonly SelectOption[]
  /** The row that Enter takes while the arrows have marked none. */
  enterIndex: number
}

interface MenuInput {
  options: readonly SelectOption[]
  findOption: OptionFinder
  value: unknown
  multiple?: boolean
  combo?: boolean
  searchText: string
  /** The matching options, best first. */
  search: (text: string) => readonly SelectOption[]
  customTexts: { selected: string; add: string }
}

const customRow = (value: unknown, text: string): SelectOption => ({
  value,
  label: String(value),
  icon: 'pencil',
  meta: [{ icon: 'info-circle', label: text }],
})

/** The rows of a select's menu: what can be chosen, and with `combo` also what was typed. */
export function listMenuRows({
  options,
  findOption,
  value,
  searchText,
  search,
  ...input
}: MenuInput): MenuRows {
  const { multiple, combo, customTexts } = input
  const typed = searchText.trim()
  const current = listValues(value)
  const found = typed ? search(typed) : options
  const offered = multiple && current.length ? withoutValues(found, current) : found
  if (!combo) return { rows: offered, enterIndex: findEnterIndex(offered, 0) }

  const custom = current.filter((each) => !findOption(each))
  const canAdd = typed && !findOption(typed) && !current.includes(typed)
  const rows = [
    ...custom.map((each) => customRow(each, customTexts.selected)),
    ...(canAdd ? [customRow(searchText, customTexts.add)] : []),
    ...offered,
  ]
  return { rows, enterIndex: findEnterIndex(rows, custom.length) }

  // Enter on a menu that was only opened keeps the value; after typing it takes what was typed, not what
  // was chosen before
  function findEnterIndex(rows: readonly SelectOption[], first: number): number {
    const chosen = multiple || typed ? -1 : rows.findIndex((row) => isSameValue(row.value, value))
    return chosen >= 0 ? chosen : Math.max(0, Math.min(first, rows.length - 1))
  }
}

function withoutValues(options: readonly SelectOption[], values: readonly unknown[]) {
  const simple = new Set(values)
  const objects = values.filter((value) => typeof value === 'object')
  return options.filter(
    ({ value }) => !simple.has(value) && !objects.some((object) => isSameValue(object, value)),
  )
}

/** The marked row after an arrow key; the first key marks the first row, whichever it is. */
export function moveMark(marked: number | null, step: 1 | -1, rowCount: number): number | null {
  if (!rowCount) return null
  return marked === null ? 0 : Math.min(Math.max(marked + step, 0), rowCount - 1)
}

/** Where the arrow keys have come to. */
export interface RowMark {
  index: number
  /** Unknown while the rows wait for a search. */
  row?: SelectOption
}

/**
 * The place of the marked row by now: others may have come before it. One that was just chosen leaves its place to
 * the next, and one that is no longer offered leaves none.
 */
export function findMark(rows: readonly SelectOption[], mark: RowMark | null, value: unknown): number | null {
  if (!mark || !rows.length) return null
  const { index, row } = mark
  const last = Math.min(index, rows.length - 1)
  if (!row) return last
  const isMarked = (other: SelectOption | undefined) =>
    other !== undefined && isSameValue(other.value, row.value)
  const place = isMarked(rows[index]) ? index : rows.findIndex(isMarked)
  if (place >= 0) return place
  return isChosenValue(value, row.value) ? last : null
}
