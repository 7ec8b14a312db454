import type { UserType } from '@/core/auth/user'
import type { Declaration, Shift } from '@/domain/records/shifts'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'

type Approval = Pick<
  Declaration,
  'approval_required_from_user_type' | 'approved_at' | 'rejected_at' | 'approval_resolved_at'
>

/** Whether declared hours wait for someone, or for a user of the given type. */
const isAwaitingApprovalFrom = (declaration: Approval, userType?: UserType): boolean =>
  Boolean(declaration.approval_required_from_user_type) &&
  (!userType || declaration.approval_required_from_user_type === userType) &&
  !declaration.rejected_at &&
  !declaration.approved_at &&
  !declaration.approval_resolved_at

/** The declared shifts with hours that wait for a user of the given type. */
export const useShiftsAwaitingApproval = (userType: UserType, filter: Partial<Shift> = {}): Shift[] =>
  useSyncFilteredModels('shifts', { ...filter, status: 'Declared' }).filter(({ declarations }) =>
    declarations?.some((declaration) => isAwaitingApprovalFrom(declaration, userType)),
  )
