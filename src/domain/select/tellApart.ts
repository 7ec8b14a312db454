import { countBy } from 'es-toolkit'
import type { SelectOption } from '@/ui/select/option'

export interface NamedOption extends SelectOption {
  /** How it looks where another choice has the same label, and where it isn't among the choices. */
  inFull?: Pick<SelectOption, 'label' | 'meta'>
}

/** Options of which no two that say more about themselves have the same label. */
export function tellApart(options: readonly NamedOption[], areAllInFull = false): SelectOption[] {
  const counts = countBy(options, ({ label }) => String(label))
  return options.map(({ inFull, ...option }) =>
    inFull && (areAllInFull || (counts[String(option.label)] ?? 0) > 1) ? { ...option, ...inFull } : option,
  )
}
