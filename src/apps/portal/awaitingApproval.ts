import type { UserType } from '@/core/auth/user'
import { isAwaitingApprovalFrom } from '@/domain/declarations/lock'
import type { Shift } from '@/domain/records/shifts'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'

/** The declared shifts with hours that wait for a user of the given type. */
export const useShiftsAwaitingApproval = (userType: UserType, filter: Partial<Shift> = {}): Shift[] =>
  useSyncFilteredModels('shifts', { ...filter, status: 'Declared' }).filter(({ declarations }) =>
    declarations?.some((declaration) => isAwaitingApprovalFrom(declaration, userType)),
  )
