import { compact } from '@/core/util/lists'
import type { SelectOption } from './option'

/** Labels that are elements can't be searched. */
export const readText = (label: unknown): string =>
  typeof label === 'string' || typeof label === 'number' ? String(label) : ''

export const listMetaTexts = ({ meta = [] }: SelectOption): string[] =>
  meta.map((item) => (item ? readText(item.label) : ''))

/** The options that hold the text as it is; those whose label begins with it first. */
export function findLiteralMatches(options: readonly SelectOption[], text: string): SelectOption[] {
  const wanted = text.toLowerCase()
  const begins: SelectOption[] = []
  const holds: SelectOption[] = []
  for (const option of options) {
    const label = readText(option.label).toLowerCase()
    const others = compact([option.labelForSearch, ...listMetaTexts(option)])
    if (label.startsWith(wanted)) begins.push(option)
    else if ([label, ...others].some((each) => each.toLowerCase().includes(wanted))) holds.push(option)
  }
  return [...begins, ...holds]
}
