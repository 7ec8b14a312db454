import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { localeKeys } from '@/core/i18n/translationValue'

/** The languages that a text can be translated into. */
export const Locale = registerEnum('Locale', localeKeys)
export type Locale = KeyOf<typeof Locale>
