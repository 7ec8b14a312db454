/*
 * Adds up what the worker gets for the selected declarations and compares it with the invoice
 * amount, showing a success or a danger callout with both amounts and their difference.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { sumLineAmounts } from '@/domain/declarations/declarationAmounts'
import type { Declaration } from '@/domain/records/shifts'
import type { Money } from '@/domain/records/values'
import { useSelection } from '@/shell/dataviews/table/useSelection'
import { formatCurrency } from '@/ui/money'
import { Callout } from '@/ui/primitives/notices/Callout'

interface SelfBillingMatchNoticeProps {
  declarations: readonly Declaration[]
  invoiceAmount: Money
}

/** Tells whether the selected declarations come to what the worker invoices. */
export function SelfBillingMatchNotice({ declarations, invoiceAmount }: SelfBillingMatchNoticeProps) {
  const { t } = useI18n('modules.self-billing.match-declarations')
  const { selection } = useSelection({ optional: true })
  // Selected ids that aren't among the declarations are ignored. With nothing selected there is no
  // notice, rather than one about a mismatch.
  const selected = declarations.filter(({ id }) => selection.includes(id))
  if (!selected.length) return null
  const total = sumLineAmounts(
    selected.flatMap(({ components }) => components.filter(({ payable_to_worker }) => payable_to_worker)),
  )
  // Compared as text in cents, because sums of fractions are inexact: 0.1 + 0.2 isn't 0.3, but
  // both give "0.30".
  const isMatching = total.toFixed(2) === invoiceAmount.toFixed(2)
  const state = isMatching ? 'is-matching' : 'is-not-matching'
  return (
    <Callout
      variant={isMatching ? 'success' : 'danger'}
      icon={isMatching ? 'check-circle' : 'exclamation-triangle'}
      title={t(`${state}.title`)}
      message={t(`${state}.description`, {
        invoice: formatCurrency(invoiceAmount),
        selection: formatCurrency(total),
        difference: formatCurrency(total - invoiceAmount),
      })}
    />
  )
}
