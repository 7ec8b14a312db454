import { sortBy } from 'es-toolkit'
import { useMemo } from 'react'
import { useThisMinute } from '@/core/dates/useToday'
import { parseIdList } from '@/core/routes/paths'
import { useSyncResource } from '@/core/store/readers'
import { isSameValue } from '@/core/util/lists'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import type { Shift } from '@/domain/records/shifts'
import { needsWorkers } from '@/domain/shifts/alertableShifts'

/** Those of some shifts that workers are still looked for, by time: what ends while staff write drops out. */
export function useShiftsToFill(ids: string): readonly Shift[] {
  const stored = useSyncResource('shifts')
  const now = useThisMinute()
  const given = useMemo(() => {
    const wanted = new Set(parseIdList(ids))
    return sortBy(
      stored.filter(({ id }) => wanted.has(id)),
      [({ starts_at, ends_at }) => `${starts_at}-${ends_at}`],
    )
  }, [stored, ids])
  return useSteadyValue(
    given.filter((shift) => needsWorkers(shift, now)),
    isSameValue,
  )
}
