/*
 * Looks a key up among the tenant's additional rate types for its label; an unknown key comes back
 * as it is, and no key gives the translated word.
 */
import { useCallback } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useTenantSettings } from '@/domain/store/tenantSettings'

/** Gives what the tenant calls an additional rate. */
export function useAdditionalRateLabel(): (key: string | null | undefined) => string {
  const word = useBundleTranslator('words')
  const { additional_rate_agreement_types: types } = useTenantSettings('Salary')
  return useCallback(
    (key) => (key ? (types?.find((type) => type.key === key)?.label ?? key) : word('regular')),
    [types, word],
  )
}
