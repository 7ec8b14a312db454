import { mapValues } from 'es-toolkit'
import { isTranslation } from '@/core/i18n/translationValue'
import { editData, isContainer } from './paths'

const modelMarker = '$model'

const isMarked = (value: unknown): boolean => isContainer(value) && Object.hasOwn(value, modelMarker)

const stripIfMarked = (value: unknown): unknown => (isMarked(value) ? stripModelMarkers(value) : value)

/** A copy of a record, and of the records in it, without the "$model" that the platform adds to them. */
export function stripModelMarkers<Value>(value: Value): Value {
  if (!isContainer(value)) return value
  if (Array.isArray(value)) return value.map(stripIfMarked) as Value
  const entries = Object.entries(value).filter(([key]) => key !== modelMarker)
  return Object.fromEntries(
    entries.map(([key, inner]) => [
      key,
      Array.isArray(inner) ? inner.map(stripIfMarked) : stripIfMarked(inner),
    ]),
  ) as Value
}

/** A copy that shares no object or list with the data; dates, files and the like stay the same. */
export function copyData<Value>(value: Value): Value {
  if (!isContainer(value)) return value
  if (Array.isArray(value)) return value.map(copyData) as Value
  return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, copyData(inner)])) as Value
}

/**
 * The data with the texts that a schema has trimmed. The rest of what it made of the data is left: a schema
 * knows only the fields that it checks.
 */
export function takeTrimmedTexts<Value>(value: Value, checked: unknown): Value {
  if (typeof value === 'string') return checked === value.trim() ? (checked as Value) : value
  if (!isContainer(value) || !isContainer(checked)) return value
  if (Array.isArray(value)) return value.map((item, index) => takeTrimmedTexts(item, checked[index])) as Value
  return mapValues(value as object, (inner, key) => takeTrimmedTexts(inner, checked[key])) as Value
}

const isBlank = (text: unknown): boolean => typeof text === 'string' && text !== '' && !text.trim()

/** A field's value, empty if it is a text of white space only; of a translated text each language counts. */
export function emptyIfBlank(value: unknown): unknown {
  if (isBlank(value)) return ''
  return isTranslation(value) && Object.values(value).some(isBlank) ? mapValues(value, emptyIfBlank) : value
}

export const depthOf = (path: string): number => path.split('.').length

interface FormParts {
  /** What the form started from, without markers. */
  initialData: object
  deletedPaths: readonly string[]
  /** These lists hold what their fields say and nothing else. */
  fieldArrayPaths: readonly string[]
}

/** What the form's data is before its fields are written into it. */
export function buildBaseData({ initialData, deletedPaths, fieldArrayPaths }: FormParts): object {
  const editor = editData(initialData)
  for (const path of deletedPaths) editor.remove(path)
  // a list must be emptied before the lists in its items
  for (const path of fieldArrayPaths.toSorted((a, b) => depthOf(a) - depthOf(b))) editor.set(path, [])
  return editor.data
}

/** Writes the values of the fields over the data, in their order. */
export function writeFields(data: object, fields: Iterable<readonly [path: string, value: unknown]>): object {
  const editor = editData(data)
  for (const [path, value] of fields) editor.set(path, stripModelMarkers(value))
  return editor.data
}
