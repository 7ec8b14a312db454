/*
 * Stacks the cards from which a worker reaches their hours: placements and planned shifts first,
 * then the declared shifts, corrections and invoices. The page reads the signed-in worker once and
 * hands them to the cards that need them. Apart from the fixed card for declared shifts, the cards
 * look up their own data, and the one for invoices takes itself away when it has nothing to offer.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { useIsSelfBilled, useSelfBillingSettings } from '@/domain/finance/useSelfBillingSettings'
import type { Worker } from '@/domain/records/people'
import { useAuthenticatedWorker } from '@/domain/workers/useAuthenticatedWorker'
import { useHasWorkToInvoice } from '@/domain/workers/useHasWorkToInvoice'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { Page } from '@/shell/page/Page'
import { modelIcons } from '@/ui/icons/modelIcons'
import { PortalCards } from '../../portal/PortalCards'
import { useSyncOnMount } from '../../portal/useSyncOnMount'
import { CorrectionsCard } from './CorrectionsCard'
import { WorkerPlacementCards } from './WorkerPlacementCards'

const { declarations, administration } = workerAppRoutes

/** All that a worker can do with hours. */
export function WorkerDeclarationsIndexPage() {
  const { t } = useI18n('worker.declarations.declared-shifts')
  const worker = useAuthenticatedWorker()
  useSyncOnMount()
  return (
    <Page type="Bare" scroll>
      <PortalCards>
        <WorkerPlacementCards worker={worker} />
        <CardListItem
          icon="calendar-clock"
          title={t('title')}
          body={t('body')}
          linkTo={declarations.declaredShifts}
        />
        <CorrectionsCard />
        <InvoicesCard worker={worker} />
      </PortalCards>
    </Page>
  )
}

/** Where the agency draws up the invoices, or what a worker needs to write their own. */
function InvoicesCard({ worker }: { worker: Worker }) {
  // All hooks come before the early return, since React needs them in the same order on every
  // render.
  const { t } = useI18n('worker.declarations')
  const isSelfBilled = useIsSelfBilled(worker)
  const hasWorkToInvoice = useHasWorkToInvoice(worker)
  const { isEnabled } = useSelfBillingSettings()
  // Self-billing has to be enabled in the settings even for workers who write their own invoices;
  // without it, or without work to invoice, there is no card.
  if (!isEnabled || !hasWorkToInvoice) return null
  // The kind selects both texts, and "as const" keeps it a literal so that the translation keys
  // stay exact. Either kind leads to the same index of invoices.
  const [kind, { icon }] = isSelfBilled
    ? (['invoices', modelIcons.invoice] as const)
    : (['pro-forma-invoices', modelIcons.proFormaWorkerInvoice] as const)
  return (
    <CardListItem
      icon={icon}
      title={t(`${kind}.title`)}
      body={t(`${kind}.body`)}
      linkTo={administration.invoices.index}
    />
  )
}
