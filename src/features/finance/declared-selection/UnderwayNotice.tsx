import { useState } from 'react'
import { useAnswerBeforeAction } from '@/core/actions/vanishingRecords'
import { useThisMinute } from '@/core/dates/useToday'
import { useFeedback } from '@/core/feedback/context'
import { filterFromObject } from '@/core/filter/query'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useModelChannel } from '@/core/live/useModelChannel'
import { useChannelListener } from '@/core/realtime/useRealtimeEvent'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useChange } from '@/core/util/useChange'
import { isBatchUnderway } from '@/domain/finance/underway'
import type { InvoiceBatch, Payout } from '@/domain/records/finance'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { Callout } from '@/ui/primitives/notices/Callout'

const { invoices, payouts } = staffRoutes.administration

const kinds = {
  invoiceBatches: {
    model: 'InvoiceBatch',
    uri: '/resources/invoice_batches',
    page: 'administration>invoices>batches>index',
    linkTo: invoices.batches.index,
  },
  payouts: {
    model: 'Payout',
    uri: '/resources/payouts',
    page: 'administration>payouts>index',
    linkTo: payouts.index,
  },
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
  const feedback = useFeedback()
  const { model, uri, page, linkTo } = kinds[kind]
  // a colleague may start one while the form is open
  const [toldCount, setToldCount] = useState(0)
  useChannelListener(useModelChannel(model), 'BroadcastableModelUpdated', () =>
    setToldCount((count) => count + 1),
  )
  const { records } = useUpToDateApiQuery<InvoiceBatch | Payout>(uri, sinceYesterday, [kind], {
    moment: `${useThisMinute()} ${toldCount}`,
    isSilent: true,
  })
  // the form's own batch is no earlier one
  const isUnderway = Boolean(useAnswerBeforeAction(records)?.some(isBatchUnderway))
  useChange(isUnderway, (isStillUnderway) => {
    if (!isStillUnderway) onDone()
    // the notice may come where the form has been scrolled away
    else if (toldCount) feedback?.toast.warn(t('title'))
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
