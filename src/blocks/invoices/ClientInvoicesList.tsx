/*
 * Prepares invoices with `useInvoicesWithPayer` and hands them to `InvoiceCards`, which does the
 * filtering, sorting and drawing. What differs for these invoices comes from the `describe`
 * callback: a title with the number, a link, and entries for payer, location and role. The
 * remaining list props pass through untouched.
 */
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { getRecordTitle } from '@/core/titles/recordTitle'
import { getLocationName } from '@/domain/labels/locationName'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import type { Invoice } from '@/domain/records/finance'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { InvoiceCards, type InvoiceListProps } from './InvoiceCards'
import { useClientInvoiceLink } from './invoiceLinks'
import { useInvoicesWithPayer } from './useInvoicesWithPayer'

interface ClientInvoicesListProps extends InvoiceListProps {
  invoices: readonly Invoice[]
  /** Where all are paid by the same client or worker. */
  hidePayableBy?: boolean
}

/** Invoices to clients, and to workers who have to pay something. */
export function ClientInvoicesList({ invoices, hidePayableBy, ...list }: ClientInvoicesListProps) {
  const { t } = useI18n('modules.invoices')
  const { locale } = useLocale()
  const titleOfRole = useTitleOfRole()
  // Gives a function, because hooks can't be called in `describe`, which runs once per card.
  const linkTo = useClientInvoiceLink()
  return (
    <InvoiceCards
      {...list}
      invoices={useInvoicesWithPayer(invoices)}
      describe={(invoice) => {
        // A payer with a `name` property is shown as a client, one without as a worker. Whatever
        // the invoice lacks leaves a falsy entry in `after`, as does a payer hidden by
        // `hidePayableBy`.
        const { payable_by: payer, location, role } = invoice
        return {
          title: t('invoice-title', { number: invoice.invoice_number }),
          linkTo: linkTo(invoice),
          after: [
            !hidePayableBy &&
              payer && {
                key: 'payer',
                icon: ('name' in payer ? modelIcons.client : modelIcons.worker).icon,
                color: 'secondary',
                label: getRecordTitle(payer, locale),
              },
            location && { key: 'location', icon: modelIcons.location.icon, label: getLocationName(location) },
            role && { key: 'role', icon: toIconName(role.icon || 'tag'), label: titleOfRole(role) },
          ],
        }
      }}
    />
  )
}
