import { useBundleTranslator } from '@/core/i18n/useI18n'

/** What stands in place of the times of a shift that was declared as not worked. */
export const useNotWorkedLabel = (): string =>
  useBundleTranslator('components.declarations.declare-shifts')('not-worked')
