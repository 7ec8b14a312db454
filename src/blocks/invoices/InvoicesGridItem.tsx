/*
 * Reads the invoices of one model through useInvoicesForModel and spreads them over up to three
 * cards: worker invoices, pro forma worker invoices and client invoices. The first two share one
 * read, which is split on is_pro_forma_invoice. The enabled flags of that hook decide whether a
 * card exists; within it, found data comes before an error, and the same refetch serves a retry
 * and a finished upload. Who looks decides the titles, the explanations and the extra buttons.
 * Users other than staff get a closing card when neither kind is enabled.
 */
import { partition } from 'es-toolkit'
import { type ReactNode, useState } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useIsSelfBilled } from '@/domain/finance/useSelfBillingSettings'
import type { Worker } from '@/domain/records/people'
import { useHasWorkToInvoice } from '@/domain/workers/useHasWorkToInvoice'
import { ReadFailure } from '@/shell/dataviews/ReadFailure'
import { Button } from '@/ui/buttons/Button'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Flex } from '@/ui/primitives/layout/Flex'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { UploadWorkerInvoiceModal } from '../worker-invoices/UploadWorkerInvoiceModal'
import { ClientInvoicesList } from './ClientInvoicesList'
import { type InvoicedModel, useInvoicesForModel } from './useInvoicesForModel'
import { WorkerInvoicesList } from './WorkerInvoicesList'

const namespace = 'modules.invoices.grid-item'
/**
 * Spread first into each list, so that a prop written after it wins.
 */
const list = { margin: 0, showYearFilter: true, newestFirst: true }

/** Cards with the invoices of a client, a location or a worker, of each kind that they get. */
export function InvoicesGridItem(model: InvoicedModel) {
  const { t } = useI18n(namespace)
  // Either may be absent, depending on the model. A worker brings the upload button and hides the
  // worker's name on each row; a location brings the link to all invoices of its client. Both
  // buttons are for staff only.
  const { location, worker } = model
  const user = useAuthContext()?.user
  const isStaff = isStaffUser(user)
  const isSelfBilled = useIsSelfBilled(worker)
  const hasWorkToInvoice = useHasWorkToInvoice(worker)
  // The rest keeps both lists, their errors and their enabled flags together as found; isFetching
  // and refetch cover both reads.
  const { isFetching, refetch, ...found } = useInvoicesForModel(model)
  // Used only by the closing card, where no other card can show a failure. If both reads failed,
  // the error of the client invoices is the one shown.
  const error = found.invoicesError ?? found.workerInvoicesError
  // Pro forma invoices come first in the pair, as the predicate holds for them. An unread list
  // counts as empty here, so the checks on amounts and length work while loading. Whether anything
  // was read must therefore still be asked of found.workerInvoices, or a failure would look like
  // an empty list.
  const [proForma, workerInvoices] = partition(
    found.workerInvoices ?? [],
    ({ is_pro_forma_invoice }) => is_pro_forma_invoice,
  )
  // With work to invoice and no self-billing the card shows even while empty. Otherwise it takes
  // at least one pro forma invoice: a self-billed worker with none gets no card, one with a single
  // older pro forma invoice does.
  const showsProForma = (hasWorkToInvoice && !isSelfBilled) || proForma.length > 0
  return (
    <>
      {found.workerInvoicesEnabled && (
        <InvoicesCard kind="worker-invoices" icon={modelIcons.workerInvoice.icon} isLoading={isFetching}>
          {user?.type === 'Worker' && workerInvoices.some(({ total_amount }) => total_amount < 0) && (
            <Markdown source={t('worker-invoices.credits')} fontSize={2} />
          )}
          {isStaff && worker && <UploadButton worker={worker} onUploaded={refetch} />}
          {found.workerInvoices ? (
            <WorkerInvoicesList
              {...list}
              kind="worker-invoices"
              invoices={workerInvoices}
              hideWorker={Boolean(worker)}
              noContentMessage={t('no-worker-invoices')}
            />
          ) : (
            found.workerInvoicesError && <ReadFailure error={found.workerInvoicesError} onRetry={refetch} />
          )}
        </InvoicesCard>
      )}
      {found.workerInvoicesEnabled && showsProForma && (
        <InvoicesCard
          kind="worker-pro-forma-invoices"
          // it may come after the next card
          index={1}
          icon={modelIcons.proFormaWorkerInvoice.icon}
          isLoading={isFetching}
        >
          {found.workerInvoices ? (
            <WorkerInvoicesList
              {...list}
              kind="worker-pro-forma-invoices"
              invoices={proForma}
              hideWorker={Boolean(worker)}
              noContentMessage={t('no-pro-forma-worker-invoices')}
            />
          ) : (
            found.workerInvoicesError && <ReadFailure error={found.workerInvoicesError} onRetry={refetch} />
          )}
        </InvoicesCard>
      )}
      {found.invoicesEnabled && (
        <InvoicesCard kind="invoices" icon={modelIcons.invoice.icon} isLoading={isFetching}>
          {found.invoices ? (
            <ClientInvoicesList
              {...list}
              kind="invoices"
              invoices={found.invoices}
              hidePayableBy
              noContentMessage={t('no-tenant-invoices')}
            />
          ) : (
            found.invoicesError && <ReadFailure error={found.invoicesError} onRetry={refetch} />
          )}
          {isStaff && location && (
            <Button
              plain
              icon={modelIcons.client.icon}
              label={t('view-all-client-invoices')}
              linkTo={staffRoutes.clients.show(location.client_id).invoices}
            />
          )}
        </InvoicesCard>
      )}
      {/* a client of an agency that invoices elsewhere would have an empty page */}
      {!isStaff && !isFetching && !found.workerInvoicesEnabled && !found.invoicesEnabled && (
        <DashboardGridItem>
          {error ? (
            <ReadFailure error={error} onRetry={refetch} />
          ) : (
            <NoContent message={t('no-tenant-invoices')} />
          )}
        </DashboardGridItem>
      )}
    </>
  )
}

/**
 * The kind also forms the translation keys, so a new one needs a title for each user type and an
 * explanation for workers.
 */
interface InvoicesCardProps {
  kind: 'worker-invoices' | 'worker-pro-forma-invoices' | 'invoices'
  icon: IconName
  isLoading: boolean
  index?: number
  children: ReactNode
}

/** Its name depends on who looks; workers also learn what these invoices are. */
function InvoicesCard({ kind, children, ...card }: InvoicesCardProps) {
  const { t } = useI18n(namespace)
  // The type ends the title key: 'worker-invoices' seen by staff becomes 'worker-invoices.Staff'.
  const userType = useAuthContext()?.user?.type
  return (
    <DashboardGridItem {...card} title={t(`${kind}.${userType}`)}>
      <Flex vertical gap={2}>
        {userType === 'Worker' && <Markdown source={t(`${kind}.explanation`)} fontSize={2} />}
        {children}
      </Flex>
    </DashboardGridItem>
  )
}

/**
 * The modal is mounted only while open, so what it keeps in its own state is gone at the next
 * opening. Completing an upload calls onUploaded, here the refetch of the cards, while closing is
 * a separate callback.
 */
function UploadButton({ worker, onUploaded }: { worker: Worker; onUploaded: () => Promise<void> }) {
  const { t } = useI18n(namespace)
  const [isOpen, setIsOpen] = useState(false)
  const close = useOwnClose(isOpen, () => setIsOpen(false))
  return (
    <>
      <Button plain icon="file-upload" label={t('upload-worker-invoice')} onClick={() => setIsOpen(true)} />
      {isOpen && <UploadWorkerInvoiceModal worker={worker} onComplete={onUploaded} onClose={close} />}
    </>
  )
}
