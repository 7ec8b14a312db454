import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { useShiftsAwaitingApproval } from '../../portal/awaitingApproval'
import { HoursToApproveCard } from '../../portal/HoursToApproveCard'

/** Leads to the hours that a client has changed, as long as the worker hasn't answered. */
export const CorrectionsCard = () => (
  <HoursToApproveCard
    namespace="worker.declarations.audit-declarations"
    count={useShiftsAwaitingApproval('Worker').length}
    linkTo={workerAppRoutes.declarations.auditDeclarations}
  />
)
