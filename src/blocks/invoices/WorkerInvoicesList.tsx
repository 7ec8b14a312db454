/*
 * Turns worker invoices into cards: it completes them with their locations, then gives
 * InvoiceCards a describe function that builds the title, link and details of each one. The title
 * and the details depend on whether the invoice is pro forma, and some details on who looks. Other
 * list options pass through untouched.
 */
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { useTenant } from '@/core/tenant/context'
import { labelled } from '@/core/text/labelled'
import { getWorkerName } from '@/core/titles/personName'
import { getLocationName } from '@/domain/labels/locationName'
import type { WorkerInvoice } from '@/domain/records/finance'
import { useEnrichedModels } from '@/domain/store/enrichedModels'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { MetaItem } from '@/ui/lists/MetaList'
import { InvoiceCards, type InvoiceListProps } from './InvoiceCards'
import { useWorkerInvoiceLink } from './invoiceLinks'

interface WorkerInvoicesListProps extends InvoiceListProps {
  invoices: readonly WorkerInvoice[]
  /** Where all are of the same worker. */
  hideWorker?: boolean
}

/**
 * Tells useEnrichedModels to fill location from the locations collection. It stands outside the
 * component so that each render passes the same object.
 */
const relations = { location: 'locations' } as const

/** Invoices of self-employed workers. */
export function WorkerInvoicesList({ invoices, hideWorker, ...list }: WorkerInvoicesListProps) {
  const { t, word } = useI18n('modules.invoices')
  const { tenant } = useTenant()
  const user = useAuthContext()?.user
  const isStaff = isStaffUser(user)
  // A hook that returns a function: it is called once per render here, and its result once per
  // invoice below.
  const linkTo = useWorkerInvoiceLink()

  // An invoice without a client is paid by the tenant itself, so its name is shown instead.
  const describePayer = ({ client }: Pick<WorkerInvoice, 'client'>): MetaItem =>
    client
      ? { key: 'payer', icon: modelIcons.client.icon, color: 'secondary', label: client.name }
      : { key: 'payer', icon: 'dovrania', color: 'secondary', label: tenant.name }

  // Only the presence of paid_at counts, not its date: null gives a muted 'ban' icon and "no".
  const describePayment = ({ paid_at }: Pick<WorkerInvoice, 'paid_at'>): MetaItem => ({
    key: 'paid',
    icon: paid_at ? 'check-circle' : 'ban',
    color: paid_at ? 'success' : 'muted',
    label: labelled(word('paid'), word(paid_at ? 'yes' : 'no')),
  })

  return (
    <InvoiceCards
      {...list}
      invoices={useEnrichedModels(invoices, relations, false)}
      describe={(invoice) => {
        // A pro forma invoice gets no payer and no payment status; payment status is for staff
        // only. Conditions that fail leave a falsy entry in before or after in place of an item.
        const { is_pro_forma_invoice: isProForma, invoice_number: number, location } = invoice
        const title = t(isProForma ? 'pro-forma-title' : 'invoice-title', { number })
        return {
          title: hideWorker ? title : [getWorkerName(invoice.worker), title],
          linkTo: linkTo(invoice),
          before: [
            isProForma && {
              key: 'pro-forma',
              ...modelIcons.proFormaWorkerInvoice,
              label: word('pro-forma-worker-invoice'),
            },
            invoice.is_manual_upload && {
              key: 'upload',
              icon: 'file-upload',
              color: 'attention',
              label: user?.type === 'Worker' ? t('sent-by-you') : word('received-from-worker'),
            },
          ],
          after: [
            !isProForma && describePayer(invoice),
            !isProForma && isStaff && describePayment(invoice),
            location && { key: 'location', icon: modelIcons.location.icon, label: getLocationName(location) },
          ],
        }
      }}
    />
  )
}
