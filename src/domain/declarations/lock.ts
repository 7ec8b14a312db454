import type { User } from '@/core/auth/user'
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

export const canEditDeclaration = (
  declaration: Partial<LockFields & Pick<Declaration, 'is_correction'>>,
  user: Pick<User, 'type'> | null | undefined,
): boolean => user?.type === 'Staff' || (!isDeclarationLocked(declaration) && !declaration.is_correction)
