import { parseDate, toApiDate } from '../dates/parse'
import { toWallClock } from '../dates/zone'
import { distanceInKilometers, type GeoLocation, geoLocationToPoint } from '../geo/distance'
import { readField } from '../util/readField'
import { type FilterCondition, type FilterEntry, type FilterQuery, isNestedQuery } from './query'

export type RecordPredicate = (record: object) => boolean

type ValueTest = (value: unknown) => boolean

const always = () => true
const never = () => false

const isAbsent = (value: unknown): value is null | undefined => value === null || value === undefined

const asText = (value: unknown): string => (isAbsent(value) ? '' : String(value))

/** In the pattern "%" stands for any run of characters; the text may hold more around it. */
function testLike(pattern: unknown): ValueTest {
  const pieces = asText(pattern).toLowerCase().split('%')
  return (value) => {
    const text = asText(value).toLowerCase()
    let end = 0
    return pieces.every((piece) => {
      const start = text.indexOf(piece, end)
      end = start + piece.length
      return start >= 0
    })
  }
}

function testText({ operator = '=', value: wanted, values }: FilterCondition): ValueTest {
  if (!wanted && !values && !operator.includes('NULL')) return never
  switch (operator) {
    case '=':
      return (value) => value === wanted
    case '!=':
      return (value) => value !== wanted
    case 'LIKE':
      return testLike(wanted)
    case 'NOT LIKE': {
      const isLike = testLike(wanted)
      return (value) => !isLike(value)
    }
    case 'IN':
      return (value) => !!values?.includes(value)
    case 'NOT IN':
      return (value) => !values?.includes(value)
    case 'IS NULL':
      return isAbsent
    case 'IS NOT NULL':
      return (value) => !isAbsent(value)
    default:
      return never
  }
}

function testNumber({ operator, value: wanted, valueMax }: FilterCondition): ValueTest {
  // 0 is a number like any other: an amount may have to be more than that
  if (!wanted && wanted !== 0) return never
  const limit = Number(wanted)
  // an absent value becomes NaN, which no comparison passes
  switch (operator) {
    case '=':
      return (value) => value === wanted
    case '!=':
      return (value) => value !== wanted
    case '<':
      return (value) => Number(value) < limit
    case '<=':
      return (value) => Number(value) <= limit
    case '>':
      return (value) => Number(value) > limit
    case '>=':
      return (value) => Number(value) >= limit
    case 'BETWEEN':
      if (isAbsent(valueMax)) return never
      return (value) => limit <= Number(value) && Number(value) <= Number(valueMax)
    default:
      return never
  }
}

function testSame({ operator, value: wanted }: FilterCondition): ValueTest {
  if (operator === '=') return (value) => value === wanted
  return operator === '!=' ? (value) => value !== wanted : never
}

/** Days are compared as "yyyy-MM-dd" texts, whatever their time; a name such as "Today" becomes its day. */
function toDay(value: unknown): string {
  if (value instanceof Date) return toApiDate(value)
  const text = asText(value)
  return /^[a-z]/i.test(text) ? toApiDate(parseDate(text)) : text.slice(0, 10)
}

/** 1 is Sunday, 7 is Saturday. */
const dayNumberOf = (day: string): number => toWallClock(parseDate(day).getTime()).getUTCDay() + 1

function testDay({ operator, value, valueMax, values }: FilterCondition): (day: string) => boolean {
  const wanted = toDay(value)
  const last = valueMax ? toDay(valueMax) : undefined
  const days = values?.map(Number)
  switch (operator) {
    case '=':
      return (day) => day === wanted
    case '!=':
      return (day) => day !== wanted
    case '<':
      return (day) => day < wanted
    case '<=':
      return (day) => day <= wanted
    case '>':
      return (day) => day > wanted
    case '>=':
      return (day) => day >= wanted
    case 'BETWEEN':
      return (day) => day >= wanted && (!last || day <= last)
    case 'DAYOFWEEK IN':
      return (day) => !!days?.includes(dayNumberOf(day))
    case 'DAYOFWEEK NOT IN':
      return (day) => !!days && !days.includes(dayNumberOf(day))
    default:
      return never
  }
}

function testDate(condition: FilterCondition): ValueTest {
  const { value: wanted, valueMax, operator } = condition
  const isOpenStart = operator === 'BETWEEN' && Boolean(valueMax)
  if (!wanted && !isOpenStart && !operator?.startsWith('DAYOFWEEK')) return always
  const test = testDay(condition)
  return (value) => !isAbsent(value) && test(toDay(value))
}

function testList({ operator, values }: FilterCondition): ValueTest {
  const isWanted: ValueTest = (value) => !!values?.includes(value)
  const isContained: ValueTest = (value) =>
    !!value && (Array.isArray(value) ? value.some(isWanted) : isWanted(value))
  return operator === 'IN' ? isContained : (value) => !isContained(value)
}

const isGeoLocation = (value: unknown): value is GeoLocation =>
  typeof value === 'object' && value !== null && 'coordinates' in value && Array.isArray(value.coordinates)

/** Within a distance, unless the condition asks for those further away. */
function testDistance({ latLng, operator, value: kilometers }: FilterCondition): ValueTest {
  if (!latLng || typeof kilometers !== 'number') return always
  return (value) => {
    if (!isGeoLocation(value)) return false
    const distance = distanceInKilometers(latLng, geoLocationToPoint(value))
    return operator === '>=' ? distance >= kilometers : distance <= kilometers
  }
}

/** For a list: what only the platform can tell hides nothing. Warns once for each time a filter is compiled. */
function passWithWarning({ type }: FilterCondition): () => boolean {
  let isReported = false
  return () => {
    if (!isReported) console.warn(`[applyFilter] Not implemented: ${type}`)
    isReported = true
    return true
  }
}

/**
 * Whether the owner has a valid document of the type in the key, "documentType:7". The type says whether it must be
 * valid on the day of the shift or today. One that staff must look at first counts once they have.
 */
function testDocument({ key, value: wanted }: FilterCondition, testUntold: () => boolean) {
  const typeId = Number(key.slice(key.lastIndexOf(':') + 1))
  const today = toDay('Today')
  return (owner: unknown, shiftDate: unknown): boolean => {
    // nobody works an open shift
    if (isAbsent(owner) && wanted !== false) return false
    const documents = readField(owner, 'documents')
    if (!Array.isArray(documents)) return testUntold()
    const types = readField(owner, 'document_types')
    const type: unknown = Array.isArray(types) && types.find((one) => readField(one, 'id') === typeId)
    const settings = readField(type, 'settings')
    const needsVerification = readField(settings, 'requiresStaffVerification') === true
    const isForShift = readField(settings, 'dateValidationType') === 'ShiftDate' && !isAbsent(shiftDate)
    const day = isForShift ? toDay(shiftDate) : today
    const isValid = (document: unknown) =>
      readField(document, 'document_type_id') === typeId &&
      !(needsVerification && isAbsent(readField(document, 'verified_at'))) &&
      toDay(readField(document, 'valid_from') ?? day) <= day &&
      toDay(readField(document, 'valid_until') ?? day) >= day
    return documents.some(isValid) === (wanted !== false)
  }
}

function testOf(condition: FilterCondition, testUntold: () => boolean): ValueTest {
  switch (condition.type) {
    case 'Text':
      return testText(condition)
    case 'Number':
      return testNumber(condition)
    case 'Boolean':
      return condition.value === undefined ? never : testSame(condition)
    case 'DateTimeFlag': {
      const isSame = testSame(condition)
      return (value) => isSame(!!value)
    }
    case 'Date':
      return testDate(condition)
    case 'Array':
    case 'ModelId':
      return testList(condition)
    case 'GeoDistance':
      return testDistance(condition)
    default:
      return testUntold
  }
}

function compile(condition: FilterCondition, testUntold: () => boolean): RecordPredicate {
  const path = condition.key.split('.')
  if (condition.type === 'Document') {
    const test = testDocument(condition, testUntold)
    // the last part names the type of the document, of whoever comes before it
    const ownerPath = path.slice(0, -1)
    return (record) => test(ownerPath.reduce(readField, record), readField(record, 'date'))
  }
  const test = testOf(condition, testUntold)
  return (record) => test(path.reduce(readField, record))
}

export const compileCondition = (condition: FilterCondition): RecordPredicate =>
  compile(condition, passWithWarning(condition))

/**
 * The test that a filter stands for, to be made once for many records.
 * A caller that understands more conditions gives its own way to compile one.
 */
export function compileFilter(entry: FilterEntry, compile = compileCondition): RecordPredicate {
  if (!isNestedQuery(entry)) return compile(entry)
  const tests = entry.q.map((part) => compileFilter(part, compile))
  const [first] = tests
  switch (entry.logic ?? 'And') {
    case 'And':
      // one condition, often wrapped in several queries, is tested for tens of thousands of records
      return first && tests.length === 1 ? first : (record) => tests.every((test) => test(record))
    case 'Or':
      return (record) => tests.some((test) => test(record))
    default:
      return always
  }
}

/** True when the record passes a condition or a whole query. */
export const applyFilter = (entry: FilterEntry, record: object): boolean => compileFilter(entry)(record)

const compileStrictly = (condition: FilterCondition): RecordPredicate => compile(condition, never)

/**
 * Whether a rule counts for a record. A condition that can't be tested here isn't met: the rule would count for
 * everybody.
 */
export const matchFilterQuery = (query: FilterQuery, record: object): boolean =>
  compileFilter(query, compileStrictly)(record)
