import { omit, omitBy } from 'es-toolkit'
import { simplifyText } from '@/core/text/simplifyText'
import type { ImportMapping, ResolvedImportColumn } from '../importTypes'
import { cellText } from './cellText'
import { matchNames } from './matchNames'

/** A sheet without names or days is about one person or day, and the next one about another. */
const isOfOneSheet = ({ type, resource }: ResolvedImportColumn) =>
  type === 'date' || resource === 'workers' || resource === 'shifts'

/** Of two people called Frank the next sheet may mean the other one. A number or an address is nobody else's. */
const isOfNamesake = ({ resource, options }: ResolvedImportColumn, choice: unknown, text: string) =>
  resource === 'workers' &&
  !/[\d@]/.test(text) &&
  options.some(({ value, distinctions }) => value === choice && distinctions)

const splitWords = (text: string) =>
  simplifyText(text)
    .split(/[\s,()]+/)
    .filter(Boolean)

/** Tells of "Afdeling West" whether another client may call some place so too. */
function createNamesakeFinder({ resource, options }: ResolvedImportColumn) {
  const names = (resource === 'locations' ? options : []).map(({ value, label, meta }) => ({
    value,
    words: splitWords(typeof meta?.title === 'string' ? meta.title : label),
  }))
  return (choice: unknown, text: string) => {
    // "W." and "Afd." are short for a word
    const parts = splitWords(text).map((part) => ({
      start: part.replace('.', ''),
      isShort: /^\p{L}$|\.$/u.test(part),
    }))
    const isCalledSo = (words: string[]) =>
      parts.every(({ start, isShort }) =>
        words.some((word) => (isShort ? word.startsWith(start) : word === start)),
      )
    return choice !== null && names.some(({ value, words }) => value !== choice && isCalledSo(words))
  }
}

/**
 * A mapping as the next import may use it: a name that needed nobody's choice is looked up anew, as somebody else may
 * have it too by then, and whose hours these are where the sheet doesn't say it is asked again.
 */
export function leaveNamedChoices(
  mapping: ImportMapping,
  templateColumns: readonly ResolvedImportColumn[],
): ImportMapping {
  const columns = mapping.columns.map((column) => {
    const { mapTo, valueMap } = column
    const target = templateColumns.find(({ name }) => name === mapTo)
    if (!target || !valueMap) return column
    const named = matchNames(Object.keys(valueMap), target)
    // a name may stand in the first row only
    const isOfEmptyCells = (choice: unknown, name: string) =>
      choice !== null && name === cellText(null) && isOfOneSheet(target)
    const canBeAnother = createNamesakeFinder(target)
    const isAsked = (choice: unknown, name: string) =>
      choice === named[name] ||
      isOfEmptyCells(choice, name) ||
      isOfNamesake(target, choice, name) ||
      canBeAnother(choice, name)
    return { ...column, valueMap: omitBy(valueMap, isAsked) }
  })
  const asked = templateColumns.filter(isOfOneSheet).map(({ name }) => name)
  return { ...mapping, columns, defaultValues: omit(mapping.defaultValues, asked) }
}
