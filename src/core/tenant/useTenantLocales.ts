import type { Locale } from '../i18n/translationValue'
import { useOptionalTenant } from './context'

const onlyDutch: readonly Locale[] = ['nl']

/** The languages in which the tenant writes its texts. */
export function useTenantLocales(): readonly Locale[] {
  const locales = useOptionalTenant()?.tenant.locales
  return locales?.length ? locales : onlyDutch
}
