import { useMemo } from 'react'
import { useOptionalSyncResource, useSyncResources } from '@/core/store/readers'
import {
  type DeclaredShift,
  groupDeclarationsByShift,
  joinDeclaredShifts,
} from '@/domain/declarations/declaredShifts'
import type { Declaration, Shift } from '@/domain/records/shifts'

interface DeclaredShiftsSource {
  /** With their declarations, and these with their components. */
  shifts?: readonly Shift[]
  /** With their shifts; in place of `shifts`. */
  declarations?: readonly Declaration[]
  /** Counts what the agency charges on top of the worker's pay. */
  showClientRates?: boolean
}

/** What was declared of shifts, with the figures of each; shifts without a declaration are left out. */
export function useDeclaredShiftsWithComponents({
  shifts,
  declarations,
  showClientRates,
}: DeclaredShiftsSource): DeclaredShift[] {
  const stored = useSyncResources('workers', 'locations', 'costComponents')
  const users = useOptionalSyncResource('users')
  return useMemo(
    () =>
      joinDeclaredShifts(
        shifts ?? groupDeclarationsByShift(declarations ?? []),
        { ...stored, users },
        showClientRates,
      ),
    [shifts, declarations, stored, users, showClientRates],
  )
}
