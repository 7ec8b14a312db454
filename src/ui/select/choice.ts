// what a select makes of its value; a list stands for several chosen values

import type { ReactNode } from 'react'
import { isObject } from '@/core/util/isObject'
import { compact } from '@/core/util/lists'
import type { SelectOption } from './option'

/** Whether two values hold the same, however deep. */
export function isSameValue(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true
  if (!isObject(a) || !isObject(b) || Array.isArray(a) !== Array.isArray(b)) return false
  if (a instanceof Date || b instanceof Date) return String(a) === String(b)
  const entries = Object.entries(a)
  const others = new Map<string, unknown>(Object.entries(b))
  return (
    entries.length === others.size &&
    entries.every(([key, value]) => others.has(key) && isSameValue(value, others.get(key)))
  )
}

const isSet = (value: unknown): boolean => value !== null && value !== undefined && value !== ''

/** The chosen values: false and 0 are values, an empty text is none. */
export function listValues(value: unknown): readonly unknown[] {
  if (Array.isArray(value)) return value
  return isSet(value) ? [value] : []
}

export const isChosenValue = (value: unknown, each: unknown): boolean =>
  Array.isArray(value) ? value.some((one) => isSameValue(one, each)) : isSameValue(value, each)

export type OptionFinder = (value: unknown) => SelectOption | undefined

/** The selects of a table choose from one list. */
const finders = new WeakMap<readonly SelectOption[], OptionFinder>()

/** Finds options by their value, at once also among thousands. */
export function createOptionFinder(options: readonly SelectOption[]): OptionFinder {
  const known = finders.get(options)
  if (known) return known
  const byValue = new Map<unknown, SelectOption>()
  for (const option of options) if (!byValue.has(option.value)) byValue.set(option.value, option)
  const find: OptionFinder = (value) =>
    byValue.get(value) ??
    (isObject(value) ? options.find((option) => isSameValue(option.value, value)) : undefined)
  finders.set(options, find)
  return find
}

/**
 * The options of a menu that is open, as others change them: each keeps the place in which it was offered, also one
 * that is gone, and new ones come last. Whoever is about to press one presses no other.
 */
export function keepPlaces(
  offered: readonly SelectOption[],
  options: readonly SelectOption[],
): readonly SelectOption[] {
  if (offered.every(({ value }, place) => isSameValue(options[place]?.value, value))) return options
  const [findNow, findOffered] = [createOptionFinder(options), createOptionFinder(offered)]
  return [
    ...offered.map((option) => findNow(option.value) ?? option),
    ...options.filter(({ value }) => !findOffered(value)),
  ]
}

interface Selection {
  value: unknown
  findOption: OptionFinder
  /** Values without an option are shown as they are. */
  combo?: boolean
  /** Names a value that has no option. */
  getDisplayValue?(value: unknown): ReactNode
}

/** The options that a select shows as chosen. */
export function findSelectedOptions({
  value,
  findOption,
  combo,
  getDisplayValue,
}: Selection): SelectOption[] {
  function find(each: unknown): SelectOption | undefined {
    const option = findOption(each)
    if (option || !isSet(each)) return option
    const label = combo ? String(each) : getDisplayValue?.(each)
    return label === undefined || label === null ? undefined : { value: each, label }
  }
  return compact(Array.isArray(value) ? value.map(find) : [find(value)])
}

/** The value after an option was chosen; the very same one when nothing changes. */
export function addChoice(
  value: unknown,
  chosen: unknown,
  { multiple, maxItems }: { multiple?: boolean; maxItems?: number },
): unknown {
  if (!multiple) return chosen
  const list: readonly unknown[] = Array.isArray(value) ? value : []
  if (list.some((each) => isSameValue(each, chosen))) return value
  const longer = [...list, chosen]
  return maxItems ? longer.slice(-maxItems) : longer
}

/** The value after a chip was removed. */
export function removeChoice(value: unknown, removed: unknown, nullable?: boolean): unknown[] | null {
  const rest = listValues(value).filter((each) => !isSameValue(each, removed))
  return nullable && !rest.length ? null : rest
}
