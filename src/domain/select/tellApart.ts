import { countBy } from 'es-toolkit'
import type { SelectOption } from '@/ui/select/option'

export interface NamedOption extends SelectOption {
  /** How it looks where another choice has the same label, and where it isn't among the choices. */
  inFull?: Pick<SelectOption, 'label' | 'meta'>
  /** Its label where another choice looks the same even in full. */
  labelInDetail?: string
}

/** Options of which no two that say more about themselves have the same label. */
export function tellApart(options: readonly NamedOption[], areAllInFull = false): SelectOption[] {
  const counts = countBy(options, ({ label }) => String(label))
  const countsInFull = countBy(options, ({ label, inFull }) => String(inFull ? inFull.label : label))
  return options.map(({ inFull, labelInDetail, ...option }) => {
    if (!inFull || !(areAllInFull || (counts[String(option.label)] ?? 0) > 1)) return option
    const isClear = !labelInDetail || countsInFull[String(inFull.label)] === 1
    return { ...option, ...inFull, label: isClear ? inFull.label : labelInDetail }
  })
}
