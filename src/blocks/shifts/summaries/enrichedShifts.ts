import { groupBy } from 'es-toolkit'
import { useMemo } from 'react'
import type { ApiGetOptions } from '@/core/api/request'
import { useOptionalSyncResource } from '@/core/store/readers'
import type { Declaration, Shift } from '@/domain/records/shifts'
import { type EnrichedModel, useEnrichedModels } from '@/domain/store/enrichedModels'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'

const relations = {
  location: 'locations',
  client: 'clients',
  role: 'roles',
  flow_configuration: 'flowConfigurations',
  worker: 'workers',
  job: 'jobs',
  shift_type: 'shiftTypes',
  created_by_user: ['created_by_user_id', 'users'],
} as const

export type EnrichedShift = Omit<EnrichedModel<Shift, typeof relations>, 'declarations'> & {
  /** Only of declared shifts. */
  declarations: Declaration[]
}

/** Shifts from elsewhere with the store's records that belong to them, in the same order. */
export function useEnrichedShifts(shifts: readonly Shift[] | null | undefined): EnrichedShift[] {
  const declarations = useOptionalSyncResource('declarations')
  const joined = useEnrichedModels(shifts, relations, false)
  return useMemo(() => {
    const declarationsByShift = groupBy(declarations, ({ shift_id }) => shift_id)
    return joined.map((shift) => ({
      ...shift,
      declarations: shift.status === 'Declared' ? (declarationsByShift[shift.id] ?? []) : [],
    }))
  }, [joined, declarations])
}

/** Reads shifts from the API, whether or not the store holds them, and again once some have changed. */
export function useApiShifts(params: ApiGetOptions) {
  const query = useUpToDateApiQuery<Shift>('/resources/shifts', params, ['shifts'])
  return { ...query, shifts: useEnrichedShifts(query.records) }
}
