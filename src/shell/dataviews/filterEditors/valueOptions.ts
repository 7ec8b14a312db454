import { type Choice, getChoiceValue } from '@/core/enums/choices'
import { type Locale, translateValue } from '@/core/i18n/translationValue'
import type { SelectOption } from '@/ui/select/option'

/** The choices of a field whose values are texts. */
export const listTextOptions = (choices: readonly Choice[], locale: Locale): SelectOption[] =>
  choices.map((choice) => ({ label: translateValue(choice, locale), value: getChoiceValue(choice) }))

/** A value that can't be chosen any more stays in sight, so that it can be taken away. */
export const nameGoneValue = (value: unknown): string => String(value)
