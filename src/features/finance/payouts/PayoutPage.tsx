/*
 * Shows one payout with its invoices and lets staff process it again. The payout that was handed
 * in is the starting point of a live model, and its invoices are a live collection of their own,
 * found by the payout's id. Both go to BatchPage, together with the payout method's row, a notice
 * about pro forma invoices and the retry action. Once the batch has completed, the invoices are
 * fetched again.
 */
import { sumBy } from 'es-toolkit'
import { WorkerInvoicesList } from '@/blocks/invoices/WorkerInvoicesList'
import { useServerAction } from '@/core/actions/useServerAction'
import { filterFromObject } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useLiveCollection } from '@/core/live/useLiveCollection'
import { useLiveModel } from '@/core/live/useLiveModel'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel } from '@/core/store/readers'
import { PayoutAdapter } from '@/domain/enums/adapters'
import { PayoutStatus } from '@/domain/finance/enums'
import { isBatchUnderway } from '@/domain/finance/underway'
import type { Payout, WorkerInvoice } from '@/domain/records/finance'
import { toIconName } from '@/ui/icons/toIconName'
import type { KeyValueItem } from '@/ui/lists/KeyValueList'
import { formatCurrency } from '@/ui/money'
import { Callout } from '@/ui/primitives/notices/Callout'
import { BatchPage } from '../declared-selection/BatchPage'

/**
 * Also the stem of the notice's texts, which are found under pro-forma below it.
 */
const texts = 'staff.payout.index'

/** A payout while it is being processed, and once it is. */
export function PayoutPage({ payout: given }: { payout: Payout }) {
  const { t } = useI18n(texts)
  const { id } = given
  // From here on this live payout counts and not the given one: its status picks the toast and its
  // method fills the row. Only the id is taken from the given one.
  const payout = useLiveModel(given, 'Payout', `/resources/payouts/${id}`, isBatchUnderway)
  // One page of at most 5000 is asked for, and the list and the sum in the notice both come from
  // these same records.
  const invoices = useLiveCollection<WorkerInvoice>('WorkerInvoice', {
    filter: filterFromObject({ payout_id: id }),
    include: ['client', 'worker.user'],
    pageSize: 5000,
  })
  // A null redirect keeps staff on this page. The toast follows the status at the time of
  // rendering: a Failed payout is said to be retried, one of another status to be regenerated.
  const process = useServerAction({
    action: 'process_payout',
    // of one that went well only the report is made anew
    toastMessage: t(payout.status === 'Failed' ? 'retried' : 'regenerated'),
    redirectTo: null,
    refetch: true,
  })
  return (
    <BatchPage
      batch={payout}
      texts={texts}
      statuses={PayoutStatus}
      method={useMethodRow(payout)}
      notice={<UnpaidNotice invoices={invoices.records} />}
      foldsLog
      onRetry={() => process({ payout_id: id, force: true })}
      onCompleted={invoices.refetch}
      invoices={invoices.records}
      error={invoices.error}
      renderInvoices={(list) => <WorkerInvoicesList {...list} invoices={invoices.records} />}
    />
  )
}

/** Why a payout comes to less than its invoices, or to nothing. */
function UnpaidNotice({ invoices }: { invoices: readonly WorkerInvoice[] }) {
  const { t } = useI18n(`${texts}.pro-forma`)
  // A total of zero or null is left out too, so such a pro forma invoice doesn't raise the count.
  // With pro forma totals of 100, 50 and 0 and an ordinary invoice of 80, the title tells of 2
  // invoices and an amount of 150.
  const examples = invoices.filter((one) => one.is_pro_forma_invoice && one.total_amount)
  if (!examples.length) return null
  const amount = formatCurrency(sumBy(examples, ({ total_amount }) => total_amount))
  return (
    <Callout
      margin={3}
      icon="hourglass-clock"
      title={t('title', { count: examples.length, amount })}
      message={t('message')}
    />
  )
}

/**
 * Calls hooks, so PayoutPage has to call it at each render, without a condition, though the call
 * stands among the props.
 */
function useMethodRow({ payout_method_id }: Payout): KeyValueItem {
  const translateEnum = useTranslateEnum()
  const method = useSyncModel('payoutMethods', payout_method_id)
  // While the store has no such method, title and adapter stay undefined and the row has no badge.
  // The link needs just the id, so it is there regardless.
  const adapter = method && PayoutAdapter.enum[method.adapter]
  return {
    key: 'payout_method_id',
    title: method?.title,
    linkTo: staffRoutes.settings('payoutMethods').edit(payout_method_id),
    meta: [
      adapter && {
        key: 'adapter',
        icon: toIconName(adapter.icon),
        color: adapter.color,
        label: translateEnum(PayoutAdapter, method.adapter),
      },
    ],
  }
}
