/*
 * Answers from a declaration's own fields whether it is locked, whether a user may edit it and
 * whether it still waits for approval. The edit check builds on the lock check, while waiting is
 * judged separately, from the approval fields alone.
 */
import type { User, UserType } from '@/core/auth/user'
import type { Declaration } from '@/domain/records/shifts'

type LockFields = Pick<
  Declaration,
  'approved_at' | 'rejected_at' | 'payout_id' | 'invoiced_client_at' | 'invoiced_worker_at'
>

/** Whether a declaration has been judged, paid or invoiced. */
export const isDeclarationLocked = (declaration: Partial<LockFields>): boolean =>
  !!(
    declaration.approved_at ||
    declaration.rejected_at ||
    declaration.payout_id ||
    declaration.invoiced_client_at ||
    declaration.invoiced_worker_at
  )

/**
 * Staff pass before the lock is looked at, so they can also edit locked declarations and
 * corrections. A missing user is held to the same conditions as one of another type.
 */
export const canEditDeclaration = (
  declaration: Partial<LockFields & Pick<Declaration, 'is_correction'>>,
  user: Pick<User, 'type'> | null | undefined,
): boolean => user?.type === 'Staff' || (!isDeclarationLocked(declaration) && !declaration.is_correction)

type Approval = Pick<
  Declaration,
  'approval_required_from_user_type' | 'approved_at' | 'rejected_at' | 'approval_resolved_at'
>

/** Whether declared hours wait for someone, or for a user of the given type. */
export const isAwaitingApprovalFrom = (declaration: Approval, userType?: UserType): boolean =>
  Boolean(declaration.approval_required_from_user_type) &&
  (!userType || declaration.approval_required_from_user_type === userType) &&
  !declaration.rejected_at &&
  !declaration.approved_at &&
  !declaration.approval_resolved_at
