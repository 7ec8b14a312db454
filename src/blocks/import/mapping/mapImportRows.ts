import { compact, isEqual, partition, uniq } from 'es-toolkit'
import { isObject } from '@/core/util/isObject'
import {
  type ImportColumnRules,
  type ImportMapping,
  type ImportRow,
  type ImportSourceRow,
  type ImportTemplateColumn,
  isUnreadCell,
  type UnreadCell,
} from '../importTypes'
import { canTakeValues } from './canTakeValues'
import { castImportValue } from './castImportValue'
import { cellText } from './cellText'
import { distinctSourceValues } from './distinctSourceValues'
import {
  areDecimalTimes,
  areFullTimes,
  findDateOrder,
  isDecimalHours,
  isMoment,
  readNumberCell,
  writeDay,
} from './readCell'
import { findTurnedDays } from './turnedDays'

type Fields = Record<string, unknown>

/** The object that holds a field, and the field's name in it; what is missing on the way is made. */
function findPlace(row: Fields, name: string): [owner: Fields, key: string] {
  const dot = name.indexOf('.')
  if (dot === -1) return [row, name]
  const group = name.slice(0, dot)
  const found = row[group]
  const inner: Fields = isObject(found) ? found : {}
  row[group] = inner
  return findPlace(inner, name.slice(dot + 1))
}

/** No break of a shift is longer. */
const mostHours = 6

/** Clocks count each minute: beside a "28" and a "31" a "3" is no three hours. */
function areExactMinutes(numbers: readonly number[]): boolean {
  const [exact, round] = partition(
    numbers.filter((number) => number > mostHours),
    (number) => Number.isInteger(number) && number % 5 !== 0,
  )
  return exact.length > round.length
}

/**
 * Where all numbers of a column can be hours, and some can't be minutes, its "5" isn't one of minutes either. Beside a
 * "0.75" its "0.30" isn't half an hour.
 */
function settleUnit(
  column: ImportTemplateColumn,
  rows: readonly ImportSourceRow[],
  index: number,
): ImportTemplateColumn {
  const { hoursBelow } = column
  if (!hoursBelow) return column
  const cells = distinctSourceValues(rows, index)
  const numbers = cells.flatMap((cell) => readNumberCell(cell, { ...column, unit: undefined }) ?? [])
  const areHours =
    numbers.every((number) => number <= mostHours) &&
    numbers.some((number) => number > 0 && number < hoursBelow)
  const leastMinutes = areExactMinutes(numbers) ? 1 : hoursBelow
  return {
    ...column,
    hasDecimalHours: cells.some(isDecimalHours),
    hoursBelow: areHours ? mostHours + 1 : leastMinutes,
  }
}

interface Target {
  mapping: ImportMapping['columns'][number]
  column: ImportTemplateColumn
}

/**
 * What all cells tell together of how each is to be read. Contracts may all begin on a first of the month: the order of
 * such dates is that of the other columns.
 */
function settleColumns(targets: readonly Target[], rows: readonly ImportSourceRow[]): Target[] {
  const orders = targets.map(({ mapping, column }) =>
    column.type === 'date' ? findDateOrder(distinctSourceValues(rows, mapping.index)) : undefined,
  )
  const known = uniq(compact(orders))
  const shared = known.length === 1 ? known[0] : undefined
  const times = targets
    .filter(({ column }) => column.type === 'time')
    .flatMap(({ mapping }) => distinctSourceValues(rows, mapping.index))
  const timeForm = { hasDecimalHours: areDecimalTimes(times), hasAllDigits: areFullTimes(times) }
  return targets.map(({ mapping, column }, place) => {
    if (column.type === 'time') {
      // beside moments of the evening before, they are midnight
      const hasDaysOnly =
        !times.some(isMoment) && !canTakeValues(column, distinctSourceValues(rows, mapping.index))
      return { mapping, column: { ...column, ...timeForm, hasDaysOnly } }
    }
    const isMonthFirst = column.type === 'date' && (orders[place] ?? shared) === 'MonthFirst'
    const settled = isMonthFirst ? { ...column, isMonthFirst } : settleUnit(column, rows, mapping.index)
    return { mapping, column: settled }
  })
}

/** Of two columns for the same day, time or break neither goes unseen. */
export const tellsWhen = ({ type, unit }: ImportColumnRules): boolean =>
  type === 'date' || type === 'time' || unit === 'minutes'

/**
 * A day that was worked in two parts is none that begins with the second, or has only the break of it: someone has to
 * make two rows of it. Nor is a night of the day on which it ends, where both have a column "Datum".
 */
const joinTimes = (...times: unknown[]): UnreadCell => ({
  unread: times.map((time) => (isUnreadCell(time) ? time.unread : writeDay(String(time)))).join(' + '),
})

/** The rows that an import makes of those of its source. */
export function mapImportRows(
  sourceRows: readonly ImportSourceRow[],
  { columns, defaultValues, namesWithoutColumn = [] }: ImportMapping,
  templateColumns: readonly ImportTemplateColumn[],
): ImportRow[] {
  const byName = new Map(templateColumns.map((column) => [column.name, column]))
  const mapped = columns.flatMap((mapping) => {
    const column = byName.get(mapping.mapTo ?? '')
    return column ? { mapping, column } : []
  })
  const targets = settleColumns(mapped, sourceRows).map((target) => ({
    ...target,
    turnedDays:
      target.column.type === 'date'
        ? findTurnedDays(distinctSourceValues(sourceRows, target.mapping.index))
        : undefined,
  }))
  // what was given for sheets without a column fills no cells of it: that is a day off, or work without a break
  const isForOtherSheets = (name: string) =>
    namesWithoutColumn.includes(name) && mapped.some(({ column }) => column.name === name)
  // a stored mapping may know columns that the template has no more
  const fixedValues = new Map(
    Object.entries(defaultValues).filter(([name]) => byName.has(name) && !isForOtherSheets(name)),
  )

  return sourceRows.map((cells, position) => {
    const row: ImportRow = { _skip: false, row_number: position + 1 }
    for (const { mapping, column, turnedDays } of targets) {
      const [owner, key] = findPlace(row, column.name)
      const hasCell = mapping.index < cells.length
      const cell = cells[mapping.index]
      const unclear = turnedDays?.size ? turnedDays.get(cellText(cell)) : undefined
      const value = hasCell ? (unclear ?? castImportValue(cell, mapping, column)) : column.defaultValue
      const earlier = owner[key]
      // of two columns for the same field an empty one says nothing: "Van" of the morning, and "Van" of the evening
      if (earlier !== undefined && (value ?? '') === '') continue
      if (tellsWhen(column) && (earlier ?? '') !== '' && !isEqual(value, earlier)) {
        owner[key] = joinTimes(earlier, value)
        continue
      }
      // an empty cell leaves room for the fixed value, unless the user chose to leave it empty
      const isFilledUp = fixedValues.has(column.name) && !mapping.valueMap
      owner[key] = isFilledUp ? (value ?? undefined) : value
    }
    for (const [name, value] of fixedValues) {
      const [owner, key] = findPlace(row, name)
      if (owner[key] === undefined) owner[key] = value
    }
    return row
  })
}
