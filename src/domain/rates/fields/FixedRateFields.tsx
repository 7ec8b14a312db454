/*
 * Shows the input for a fixed hourly rate, followed by one for each additional rate type of the
 * tenant where the surcharge settings allow it. The prefix goes before both names, so by default
 * they are fixed_rate and fixed_additional_rates with the key of the type. The roles set the
 * lowest and highest value of the main rate and the hint beside it; the additional rates can't be
 * bounded by them and start at 0.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { Role } from '@/domain/records/settings'
import { useTenantSettings } from '@/domain/store/tenantSettings'
import { toPathPart } from '@/ui/forms/engine/paths'
import { FormField } from '@/ui/forms/FormField'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { formatCurrency } from '@/ui/money'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { findRateBounds } from './rateChoices'
import { useRateSurchargeSettings } from './surchargeSettings'

interface FixedRateFieldsProps {
  /** Before the names of the fields. */
  namePrefix?: string
  /** Their rules bound the rate. */
  roles: readonly Role[]
}

/** An hourly rate, and those that the tenant has besides it. */
export function FixedRateFields({ namePrefix = 'fixed_', roles }: FixedRateFieldsProps) {
  const t = useBundleTranslator('modules.rates.agreement-form.rate.fixed')
  const { additional_rate_agreement_types: types = [] } = useTenantSettings('Salary')
  // Outside a provider of these settings there is nothing to read, and the additional rates stay
  // hidden.
  const shownTypes = useRateSurchargeSettings()?.showAdditionalRates ? types : []
  const bounds = findRateBounds(roles)
  return (
    <FieldRow>
      <FormField
        name={`${namePrefix}rate`}
        label={t(types.length ? 'default-rate' : 'rate')}
        info={useBoundsText(bounds)}
      >
        <CurrencyInput min={bounds.min ?? 0} max={bounds.max} />
      </FormField>
      {shownTypes.map(({ key, label }) => (
        <FormField
          key={key}
          name={`${namePrefix}additional_rates.${toPathPart(key)}`}
          label={`${t('rate')} (${label})`}
          optional
        >
          <CurrencyInput min={0} />
        </FormField>
      ))}
    </FieldRow>
  )
}

function useBoundsText({ min, max }: ReturnType<typeof findRateBounds>): string | undefined {
  const word = useBundleTranslator('words')
  const [lowest, highest] = [formatCurrency(min), formatCurrency(max)]
  // Compares with undefined because a bound of 0 is a real one. Bounds of 14 and 20 give the text
  // for between, one bound gives that for a minimum or maximum, and none gives no hint.
  if (min !== undefined && max !== undefined) return word('between-x-and-y', { x: lowest, y: highest })
  if (min !== undefined) return word('min-x', { x: lowest })
  return max === undefined ? undefined : word('max-x', { x: highest })
}
