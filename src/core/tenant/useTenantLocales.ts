import { useMemo } from 'react'
import type { Locale } from '../i18n/translationValue'
import { useOptionalTenant } from './context'

/** The languages in which the tenant writes its texts. Dutch is always one of them: no title is accepted without. */
export function useTenantLocales(): readonly Locale[] {
  const locales = useOptionalTenant()?.tenant.locales
  return useMemo(() => {
    const chosen = locales ?? []
    return chosen.includes('nl') ? chosen : [...chosen, 'nl']
  }, [locales])
}
