import { uniq } from 'es-toolkit'
import { isTranslation } from '@/core/i18n/translationValue'
import { joinPhoneNumber } from '@/core/text/joinPhoneNumber'
import { simplifyText } from '@/core/text/simplifyText'
import { toArray } from '@/core/util/lists'
import { readPath } from './sortRecords'
import { countTypingErrors } from './typingErrors'

export interface RecordSearch {
  /** Reads the records, so that the first search needn't. */
  prepare: () => void
  /** The records that match a text, which may be typed wrongly; best first. */
  find: (text: string) => readonly object[]
}

/** The part of what is typed that may be wrong. */
const threshold = 0.2

/** A single character says nothing. */
const leastLength = 2

interface SearchedField {
  text: string
  /** A word says more in a short field than in a long one. */
  weight: number
}

interface SearchedRecord {
  record: object
  fields: SearchedField[]
}

const simplifySearched = (text: string) => joinPhoneNumber(simplifyText(text))

function readField(value: unknown): SearchedField[] {
  // whoever reads one language may know the name in another
  if (isTranslation(value)) return Object.values(value).flatMap(readField)
  if (typeof value !== 'string' && typeof value !== 'number') return []
  // a telephone number is also found by a part of it as it is stored, such as "3161"
  const texts = uniq([simplifySearched(String(value)), simplifyText(String(value))])
  return texts.map((text) => ({ text, weight: 1 / Math.sqrt(text.split(' ').length) }))
}

/** The lower the better; undefined for a field that doesn't match. */
function scoreField({ text, weight }: SearchedField, typed: string): number | undefined {
  const errors = countTypingErrors(text, typed, Math.floor(typed.length * threshold))
  if (errors === undefined) return undefined
  const distance = errors ? errors / typed.length : text === typed ? Number.EPSILON : 0.001
  return Math.log(distance) * weight
}

/** Each field that matches makes the record a better find. */
function scoreRecord({ fields }: SearchedRecord, typed: string): number | undefined {
  let total: number | undefined
  for (const field of fields) {
    const score = scoreField(field, typed)
    if (score !== undefined) total = (total ?? 0) + score
  }
  return total
}

/** By its words, which may stand in several fields: a first and a last name. */
function scoreWords(searched: SearchedRecord, words: readonly string[]): number | undefined {
  let total = 0
  for (const word of words) {
    const score = scoreRecord(searched, word)
    if (score === undefined) return undefined
    total += score
  }
  return total / words.length
}

/** As typed or by its words, whichever fits better: an e-mail address is nearly the name of a namesake too. */
function scoreText(searched: SearchedRecord, typed: string, words: readonly string[]): number | undefined {
  const whole = scoreRecord(searched, typed)
  const byWords = words.length > 1 ? scoreWords(searched, words) : undefined
  return whole === undefined || byWords === undefined ? (whole ?? byWords) : Math.min(whole, byWords)
}

export function createRecordSearch(records: readonly object[], attributes: readonly string[]): RecordSearch {
  let index: SearchedRecord[] | undefined
  const getIndex = () => {
    index ??= records.map((record) => ({
      record,
      fields: attributes.flatMap((path) => toArray(readPath(record, path)).flatMap(readField)),
    }))
    return index
  }
  return {
    prepare: getIndex,
    find(text) {
      if (text.trim().length < leastLength) return []
      const typed = simplifySearched(text)
      // "Bos, Jan" and "J. Bos" are a name
      const words = typed.split(/[.,-]*(?:\s+|$)/).filter(Boolean)
      return getIndex()
        .flatMap((searched) => {
          const score = scoreText(searched, typed, words)
          return score === undefined ? [] : { record: searched.record, score }
        })
        .sort((one, other) => one.score - other.score)
        .map(({ record }) => record)
    },
  }
}
