import type { UserType } from '@/core/auth/user'
import type { GroupShiftsWithApprovableDeclarationsBy } from '@/domain/declarations/groupApprovableShifts'

interface AuditSituation {
  userType: UserType
  /** What the screen is about, if anything. */
  hasClientOrLocation: boolean
  hasWorker: boolean
  /** The signed-in user deals with more than one location. */
  hasSeveralLocations: boolean
}

/** How the shifts can be grouped; the first is the usual way. */
export function listAuditGroupings({
  userType,
  hasClientOrLocation,
  hasWorker,
  hasSeveralLocations,
}: AuditSituation): GroupShiftsWithApprovableDeclarationsBy[] {
  if (userType === 'Client' && hasSeveralLocations) return ['Location']
  if (hasWorker) return ['Location']
  if (hasClientOrLocation) return ['Worker']
  if (userType === 'Staff') return ['Location', 'Worker', 'WorkerAndLocation']
  return ['WorkerAndLocation']
}
