// What the cells of a spreadsheet say, as a person reads them; nothing for what can't be read.
import { addDays } from '@/core/dates/calendar'
import { toApiDate, toApiTime } from '@/core/dates/parse'
import { numberSeparators } from '@/core/numbers/format'
import { readTypedDate } from '@/ui/dates/typedDate'
import { readNumber } from '@/ui/inputs/typing/numberText'
import { completeTime, readHourOfHalf } from '@/ui/inputs/typing/typedTime'
import { isValidTime } from '@/ui/validators/time'
import type { ImportCell, ImportColumnRules } from '../importTypes'
import { isTimeOnly } from '../source/worksheet'

const isDate = (cell: ImportCell): cell is Date => cell instanceof Date && !Number.isNaN(cell.getTime())

const second = 1000
const hour = 3600 * second

/** A time is counted from the day before the first one of its sheet; some begin in 1904. */
const startsOfSheets = [Date.UTC(1904, 0, 1), Date.UTC(1899, 11, 31)]

/** From the midnight before: 24 and more on the next day. */
function countHours(time: Date): number {
  const start = startsOfSheets.find((moment) => time.getTime() >= moment) ?? 0
  return (time.getTime() - start) / hour
}

/** The days since the start of sheets that are in this century. */
const isDayNumber = (number: number) => number >= 36_526 && number < 73_051

/** "46391" and "0,354166667" are such numbers too, "0.30" is a time. */
const momentForm = /^\s*(\d{5}(?:[.,]\d+)?|0[.,]\d{3,})\s*$/

const readMomentText = (cell: ImportCell) => {
  const [, number] = (typeof cell === 'string' && momentForm.exec(cell)) || []
  return number ? Number(number.replace(',', '.')) : cell
}

/**
 * The moment that a number stands for, in a cell that has lost its format: sheets count days, and a time is a part of
 * one.
 */
function readMoment(cell: ImportCell): ImportCell {
  const number = readMomentText(cell)
  if (typeof number !== 'number' || !(isDayNumber(number) || (number > 0 && number < 1))) return cell
  return new Date(Date.UTC(1899, 11, 30) + Math.round(number * 24 * 3600) * second)
}

/** A day that sheets keep without a time. */
export function isDayOnly(cell: ImportCell): boolean {
  const moment = readMoment(cell)
  return isDate(moment) && !isTimeOnly(moment) && moment.getTime() % (24 * hour) === 0
}

export const writeDay = (day: string): string => day.split('-').reverse().join('-')

/** A cell as a text: "08:30", "04-01-2027" or "04-01-2027 08:30" for a moment. */
export function writeCell(cell: ImportCell, formatDay = writeDay): string {
  if (!isDate(cell)) return String(cell ?? '')
  const [day = '', clock = ''] = cell.toISOString().split('T')
  const time = clock.slice(0, 5)
  if (isTimeOnly(cell))
    return countHours(cell) < 24 ? time : `${Math.floor(countHours(cell))}${time.slice(2)}`
  return time === '00:00' ? formatDay(day) : `${formatDay(day)} ${time}`
}

interface Amount {
  number: number
  unit?: string
  /** It was written as a time: "0:30". */
  isInHours?: boolean
}

const euro = /€|\beur(?:o(?:['’]?s)?)?\b/i

/** Whether a text is an amount of money where something else is counted: "€ 20" for travelling isn't 20 km. */
export const isMoneyForCount = (text: string, { unit }: ImportColumnRules): boolean =>
  Boolean(unit) && unit !== 'euros' && euro.test(text) && /[1-9]/.test(text)

function readAmount(text: string): Amount | undefined {
  const [, hours, minutes] = /^(\d+)[:uh]([0-5]\d)(?::[0-5]\d)?(?:\s*\p{L}+\.?)?$/u.exec(text) ?? []
  if (hours) return { number: Number(hours) + Number(minutes) / 60, isInHours: true }

  // "€ 7,-" is a price too
  const plain = text.replace(euro, '').replace(/,-+\s*$/, '')
  const [, digits, unit] = /^\s*\+?([−-]?[\d.,'’\s]*\d)\s*(\p{L}\D*)?$/u.exec(plain) ?? []
  // sheets here have a comma before the decimals, whatever the language of their reader
  const number = digits && readNumber(digits, numberSeparators('nl'))
  return typeof number === 'number' ? { number, unit } : undefined
}

function readAmountCell(cell: ImportCell): Amount | undefined {
  if (typeof cell === 'number') return { number: cell }
  if (typeof cell === 'string') return readAmount(cell.trim())
  return cell instanceof Date && isTimeOnly(cell) ? { number: countHours(cell), isInHours: true } : undefined
}

/** Hours, but no "minuten": "uur", "u", "hours", "h", "Std.", "heures". */
const isHourUnit = (unit = '') => /^(u|h|st)/i.test(unit)

/** In hours this would be less than six minutes; as a part of a day it is up to two hours and a half. */
const isPartOfDay = (cell: ImportCell): cell is number => typeof cell === 'number' && cell > 0 && cell < 0.1

/** Whether "0.30" is a time: as a part of an hour it would be 18 minutes, and breaks are planned in fives. */
function isWrittenAsTime(hours: number): boolean {
  const minutes = Number(((hours % 1) * 100).toFixed(6))
  return minutes < 60 && minutes % 5 === 0 && Math.round(minutes * 0.6) % 5 !== 0
}

/** Whether a cell says "0.75", which is no time; "0:45" tells nothing of what stands beside it. */
export function isDecimalHours(cell: ImportCell): boolean {
  const { number, isInHours } = readAmountCell(cell) ?? { number: 0 }
  return !isInHours && !Number.isInteger(number) && !isWrittenAsTime(number)
}

function readMinutes(cell: ImportCell, column: ImportColumnRules): number | undefined {
  const { number, unit, isInHours } = readAmountCell(cell) ?? {}
  if (number === undefined) return undefined
  const partOfDay = readMomentText(cell)
  if (isPartOfDay(partOfDay)) return Math.round(partOfDay * 24 * 60)
  const inHours = Math.round(number * 60)
  if (isInHours || isHourUnit(unit)) return inHours
  const areMinutes = number <= 0 || number >= (column.hoursBelow ?? 0) || /^m/i.test(unit ?? '')
  if (areMinutes) return number
  // "3 kwartier" and "2 pauzes" are neither
  if (unit) return undefined
  const isTime = !column.hasDecimalHours && isWrittenAsTime(number)
  return isTime ? Math.round(Math.floor(number) * 60 + (number % 1) * 100) : inHours
}

/** The number that a cell says, in the unit of its column. */
export function readNumberCell(cell: ImportCell, column: ImportColumnRules): number | undefined {
  if (typeof cell === 'string' && isMoneyForCount(cell, column)) return undefined
  if (column.unit === 'minutes') return readMinutes(cell, column)
  const { number, isInHours } = readAmountCell(cell) ?? {}
  // a price of "7:50" is no seven hours and 50 minutes
  return column.unit && isInHours ? undefined : number
}

/** What someone types in a column: in one of minutes "0,5" is half an hour, as it is in the sheet. */
export const readTypedNumber = (typed: number | null, column: ImportColumnRules): number | null =>
  typed === null || Number.isInteger(typed) ? typed : (readNumberCell(typed, column) ?? null)

/** "yyyy-MM-dd" when there is such a day; nobody works in "1027". */
function toExistingDay(day: string): string | undefined {
  const date = toApiDate(day)
  return date === 'INVALID' || date < '1900' ? undefined : date
}

/** "4 januari 2027", "ma. 4 jan. 2027", "1er janvier 2027", "4 jan. '27"; in "4 januari 08:30" there is no year. */
const monthNameForm = /(?:^|\D)(\d{1,2})(?:er)?[.\s-]+(\p{L}+)[.\s-]+['’]?(\d{4}|\d\d(?![\d:.u]))/u

/** "January 4, 2027" and "January 4th, 2027" become "4 January 2027". */
const putDayFirst = (text: string) =>
  text.replace(/(\p{L}+)\.? (\d{1,2})(?:st|nd|rd|th)?,? (\d{4})/gu, '$2 $1 $3')

/** "04-01-2027", "4/1/27" */
const numbersForm = /(?:^|\D)(\d{1,2})[-/.](\d{1,2})[-/.](\d\d(?:\d\d)?)(?!\d)/

/** What a column tells of its dates: it has them as in "12/31/2026", as in "31-12-2026", or nobody can tell. */
export function findDateOrder(cells: readonly ImportCell[]): 'MonthFirst' | 'DayFirst' | undefined {
  const dates = cells.flatMap((cell) => {
    const [, first, second] = (typeof cell === 'string' && numbersForm.exec(cell)) || []
    return first ? { first: Number(first), second: Number(second) } : []
  })
  if (dates.some(({ first }) => first > 12)) return 'DayFirst'
  // few that can't be read otherwise are mistakes
  const clear = dates.filter(({ second }) => second > 12)
  return clear.length > dates.length / 3 ? 'MonthFirst' : undefined
}

function readFirstDay(text: string, isMonthFirst: boolean): string | undefined {
  const numbers = numbersForm.exec(text)
  if (numbers) {
    const [, first = '', second = '', year = ''] = numbers
    const [day, month] = isMonthFirst ? [second, first] : [first, second]
    return toExistingDay(`${year.padStart(4, '20')}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`)
  }
  const [, dayOfMonth, monthName, year = ''] = monthNameForm.exec(text) ?? []
  if (monthName) return readTypedDate(`${dayOfMonth} ${monthName} ${year.padStart(4, '20')}`, 'nl')
  // payrolls write "20270104" or "2027/01/04"
  const written = text.trim().replace(/^(20\d\d)([/.]?)(\d\d)\2(\d\d)$/, '$1-$3-$4')
  const [, isoDay, zone] = /^(\d{4}-\d\d-\d\d)(?:[T ][\d:.]+(Z|[+-]\d\d:?\d\d)?)?$/.exec(written) ?? []
  if (!isoDay) return undefined
  // only a moment with a zone may be another day in Amsterdam
  return toExistingDay(zone ? toApiDate(new Date(written.replace(' ', 'T'))) : isoDay)
}

/** "Week 1 - " and "Dag 2: " before a day say nothing of other days. */
const counted = /\b(?:week|wk|kw|sem(?:aine)?|dag|day|tag|jour)\.?\s*\d+/i

/** Other days beside the one that was found, which is "•" here: "11 t/m vr •", "25/•" and "• t/m 8-1". */
const daysBeside =
  /\d\s*(?:t\/?m|tot(?: en met)?|op|en|bis|und|to|and|au|et|[-–—/&+,])\s*(?:\p{L}+\.?\s+)?•|•\s*(?:t\/?m|bis)\b/iu

/** "• 22:00 - 5-1-2027 07:00", but not "• 08:00 - 17:00, 5-1-2027" */
const untilDay = /•\s*\d\d?:\d\d\s*[-–—]\s*\d\d?(?![\d:])/

/** "4 januari" beside "8 januari 2027" has no year of its own. */
function readDayOfYear(text: string, year: string): string | undefined {
  const named = text.matchAll(/(?:^|\D)(\d{1,2})(?:er)?[.\s-]+(\p{L}+)/gu)
  return [...named].flatMap(([, day, month]) => readTypedDate(`${day} ${month} ${year}`, 'nl') ?? [])[0]
}

/** A row is about one day: of "4-1-2027 t/m 8-1-2027" nobody may lose the others. */
function readDay(written: string, isMonthFirst = false): string | undefined {
  const text = putDayFirst(written)
  const day = readFirstDay(text, isMonthFirst)
  const [found] = numbersForm.exec(text) ?? monthNameForm.exec(text) ?? []
  if (!day || !found) return day
  const others = text.replace(found.replace(/^\D/, ''), '•')
  const nextDay = toApiDate(addDays(day, 1))
  const otherDay = readFirstDay(others, isMonthFirst) ?? readDayOfYear(others, nextDay.slice(0, 4))
  const isNight = untilDay.test(others) && otherDay === nextDay
  const hasOthers = Boolean(otherDay) || daysBeside.test(others.replace(counted, ''))
  return otherDay === day || isNight || !hasOthers ? day : undefined
}

/** Why there is no date in a text: it has more than one. */
export const hasSeveralDays = (text: string): boolean =>
  !readDay(text) && Boolean(readFirstDay(putDayFirst(text), false))

/** "yyyy-MM-dd" */
export function readDateCell(
  cell: ImportCell,
  { isMonthFirst }: Pick<ImportColumnRules, 'isMonthFirst'> = {},
): string | undefined {
  const moment = readMoment(cell)
  if (!isDate(moment)) return readDay(String(cell), isMonthFirst)
  return isTimeOnly(moment) ? undefined : moment.toISOString().slice(0, 10)
}

/** A day that stands before a time, up to its year or, in "2027-01-04", its day. */
const leadingDay = /^.*(?:\d{4}|\d[-/.]\d\d)[T,\s]+(?=\d)/

const clockForm =
  /^(\d{1,2})(?:[:;.uh]?([0-5]\d))?(?::[0-5]\d(?:[.,]\d+)?)?\s*(?:([ap])\.?m\.?|u|uur|uhr|h|hrs?|heures?)?$/i

function readClock(text: string): string | undefined {
  if (/^\d{4}-.*\d(Z|[+-]\d\d:?\d\d)$/.test(text)) {
    const time = toApiTime(new Date(text.replace(' ', 'T')))
    return time === 'INVALID' ? undefined : time.slice(0, 5)
  }
  const [, hours, minutes = '', half] = clockForm.exec(text.replace(leadingDay, '')) ?? []
  if (!hours || (half && Number(hours) > 12)) return undefined
  // of "0030" a sheet keeps 30, which may also be six in the morning after
  if (!minutes && Number(hours) > 24) return undefined
  // a night that goes on may count on: "25:15"
  const hourOfDay = half ? readHourOfHalf(hours, half) : Number(hours) % 24
  const time = completeTime(`${String(hourOfDay).padStart(2, '0')}:${minutes}`)
  return Number(hours) < 48 && isValidTime(time) ? time : undefined
}

/** Whether a time counts on after midnight, as "24:00" and "25:30" do. */
export function isOfNextDay(cell: ImportCell): boolean {
  const [, hours, minutes] = clockForm.exec(writeCell(cell).trim()) ?? []
  return Number(hours) === 24 || (Number(hours) > 24 && Boolean(minutes))
}

/** What stands behind the dot of "8.25", unless that is nothing but zeros. */
const readDecimals = (cell: ImportCell) =>
  typeof cell === 'string' ? /^\s*\d{1,2}\.(\d*[1-9]\d*)\s*$/.exec(cell)?.[1] : undefined

/** Whether the times of a sheet are hours with decimals: more are no times, as "16.75", than end on "15", "30" or "45". */
export function areDecimalTimes(cells: readonly ImportCell[]): boolean {
  const decimals = cells.flatMap((cell) => readDecimals(cell) ?? [])
  const others = decimals.filter((each) => each.length !== 2 || each > '59')
  const times = decimals.filter((each) => /^(15|30|45)$/.test(each))
  // "8.50" and "17.25" alone are rather parts of an hour
  const areQuarters = decimals.length > 0 && decimals.every((each) => /^(25|50?|75)$/.test(each))
  return areQuarters || others.length > times.length
}

/** Whether the times of a sheet have all their digits, as "1700" has: of "0015" it keeps 15, which is no afternoon. */
export const areFullTimes = (cells: readonly ImportCell[]): boolean =>
  cells.some((cell) => /^\s*\d{1,2}00\s*$/.test(String(cell)))

/** "HH:mm" */
export function readTimeCell(
  cell: ImportCell,
  { isOnDate, hasDecimalHours, hasAllDigits, hasDaysOnly }: Partial<ImportColumnRules> = {},
): string | undefined {
  if ((isOnDate && isOfNextDay(cell)) || (hasDaysOnly && isDayOnly(cell))) return undefined
  if (hasAllDigits && /^\s*[1-9]\d?\s*$/.test(String(cell))) return undefined
  const moment = readMoment(cell)
  if (isDate(moment)) return moment.toISOString().slice(11, 16)
  // 8.25 may be a quarter past eight, or 25 past
  const isUnclear = typeof cell === 'number' ? !Number.isInteger(cell) : hasDecimalHours && readDecimals(cell)
  return isUnclear ? undefined : readClock(String(cell).trim())
}

/** "15-12-2026 22:30"; "15-12-2026 00:00" is how many systems write a day. */
export const isMoment = (cell: ImportCell): boolean =>
  readDateCell(cell) !== undefined && (readTimeCell(cell) ?? '00:00') !== '00:00'
