/*
 * Builds the row with the total of an invoice: the amount without VAT is the title, with the VAT
 * and the amount including it beside it. The three amounts are formatted as they come from the
 * record; nothing is added up here.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import type { Invoice, WorkerInvoice } from '@/domain/records/finance'
import type { KeyValueItem } from '@/ui/lists/KeyValueList'
import { formatCurrency } from '@/ui/money'

type Amounts = Pick<Invoice | WorkerInvoice, 'total_amount' | 'vat_amount' | 'total_amount_including_vat'>

/** What an invoice comes to, without VAT and with it. */
export function useTotalAmountRow(invoice: Amounts): KeyValueItem {
  const word = useBundleTranslator('words')
  return {
    key: 'total_amount',
    title: `${formatCurrency(invoice.total_amount)} ${word('excluding-vat')}`,
    meta: [
      { key: 'vat', label: labelled(word('vat'), formatCurrency(invoice.vat_amount)) },
      {
        key: 'including-vat',
        label: labelled(word('including-vat'), formatCurrency(invoice.total_amount_including_vat)),
      },
    ],
  }
}
