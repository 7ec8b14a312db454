/*
 * Writes a worker's rate as one run of text: the amount, then the unit and the VAT rate in its
 * short form, each only when asked for.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { VatRate } from '@/domain/finance/enums'
import type { Money } from '@/domain/records/values'
import { formatCurrency } from '@/ui/money'

interface WorkerRateLabelProps {
  /**
   * The amount is shown as given: the VAT rate is named beside it, not added to it.
   */
  rate: { baseRate: Money; vatRate: VatRate }
  showPerHour?: boolean
  showVatRate?: boolean
}

/** What a worker earns, for those who may see it. */
export function WorkerRateLabel({ rate, showPerHour, showVatRate }: WorkerRateLabelProps) {
  const { word } = useI18n()
  const translateEnum = useTranslateEnum()
  return (
    <>
      {formatCurrency(rate.baseRate)}
      {showPerHour && ` ${word('per-hour-short')}`}
      {showVatRate && ` (${translateEnum(VatRate, rate.vatRate, undefined, 'short')})`}
    </>
  )
}
