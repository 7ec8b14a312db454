import { simplifyText } from '@/core/text/simplifyText'
import { compact } from '@/core/util/lists'
import type { SelectOption } from './option'

/** Labels that are elements can't be searched. */
export const readText = (label: unknown): string =>
  typeof label === 'string' || typeof label === 'number' ? String(label) : ''

export const listMetaTexts = ({ meta = [] }: SelectOption): string[] =>
  meta.map((item) => (item ? readText(item.label) : ''))

/** The options that hold the text as it is; those whose label begins with it first. */
export function findLiteralMatches(options: readonly SelectOption[], text: string): SelectOption[] {
  const wanted = simplifyText(text)
  const begins: SelectOption[] = []
  const holds: SelectOption[] = []
  for (const option of options) {
    const label = simplifyText(readText(option.label))
    const others = compact([option.labelForSearch, ...listMetaTexts(option)])
    if (label.startsWith(wanted)) begins.push(option)
    else if ([label, ...others].some((each) => simplifyText(each).includes(wanted))) holds.push(option)
  }
  return [...begins, ...holds]
}
