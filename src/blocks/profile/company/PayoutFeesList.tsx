/*
 * Turns each payout fee into a card with a title and a sentence, in the order given.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { formatNumber } from '@/core/numbers/format'
import type { PayoutFee } from '@/domain/records/paymentMethods'
import { CardList } from '@/shell/dataviews/list/CardList'
import { formatCurrency } from '@/ui/money'

/** What a worker pays for being paid, in plain words. */
export function PayoutFeesList({ fees }: { fees: readonly PayoutFee[] }) {
  const { t } = useI18n('modules.payout.payout-fees')
  // Category, unit and value type pick the sentence: SelfBilling, Hour and Percentage give
  // SelfBilling.per-hour.Percentage. Any value type but Percentage is written as an amount of
  // money.
  return (
    <CardList
      margin={0}
      items={fees.map(({ fee_category, unit, value_type, value }, index) => ({
        key: index,
        icon: 'coins',
        title: t(`${fee_category}.title`),
        body: t(`${fee_category}.per-${unit.toLowerCase()}.${value_type}`, {
          value: value_type === 'Percentage' ? `${formatNumber(value, '0.[00]')}%` : formatCurrency(value),
        }),
      }))}
    />
  )
}
