import { filterFromObject } from '@/core/filter/query'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useChange } from '@/core/util/useChange'
import { isBatchUnderway } from '@/domain/finance/underway'
import type { InvoiceBatch, Payout } from '@/domain/records/finance'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { Callout } from '@/ui/primitives/notices/Callout'

const { invoices, payouts } = staffRoutes.administration

const kinds = {
  invoiceBatches: {
    uri: '/resources/invoice_batches',
    page: 'administration>invoices>batches>index',
    linkTo: invoices.batches.index,
  },
  payouts: { uri: '/resources/payouts', page: 'administration>payouts>index', linkTo: payouts.index },
}

/** One that got stuck before would warn for ever. */
const sinceYesterday = {
  filter: filterFromObject({ created_at: { type: 'Date', operator: '>=', value: 'Yesterday' } }),
  sort: ['-created_at'],
}

interface UnderwayNoticeProps {
  kind: keyof typeof kinds
  /** The namespace of the form's texts. */
  texts: string
  /** Reads the proposal again. */
  onDone: () => unknown
}

/** Until a batch has been processed, the work that it holds is proposed again. */
export function UnderwayNotice({ kind, texts, onDone }: UnderwayNoticeProps) {
  const { t } = useI18n(`${texts}.underway`)
  const pageTitle = useBundleTranslator('staff.page-titles')
  const { uri, page, linkTo } = kinds[kind]
  const { records = [] } = useUpToDateApiQuery<InvoiceBatch | Payout>(uri, sinceYesterday, [kind], {
    isSilent: true,
  })
  const isUnderway = records.some(isBatchUnderway)
  useChange(isUnderway, (isStillUnderway) => {
    if (!isStillUnderway) onDone()
  })
  if (!isUnderway) return null
  return (
    <Callout
      icon="hourglass-half"
      variant="warning"
      title={t('title')}
      message={t('message')}
      actions={[{ key: 'batches', label: pageTitle(page), uri: linkTo, openLinkInNewTab: true }]}
    />
  )
}
