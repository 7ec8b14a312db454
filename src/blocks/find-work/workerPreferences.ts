import { isNumber } from 'es-toolkit'
import { useCallback, useState } from 'react'
import { toModelId } from '@/blocks/shifts/cells/recordHelpers'
import { getStorageKey } from '@/core/auth/session'
import { useLocalStorageValue } from '@/core/device/useLocalStorageValue'
import { useOptionalTenant } from '@/core/tenant/context'
import { readStored, writeStored } from '@/core/util/persistentValue'
import type { FindWorkContextValue } from '@/domain/find-work/context'
import type { RecordId } from '@/domain/records/values'

function addIds(known: RecordId[], ids: readonly RecordId[]): RecordId[] {
  const all = new Set([...known, ...ids])
  return all.size === known.length ? known : [...all]
}

const isIdList = (value: unknown): value is RecordId[] => Array.isArray(value) && value.every(isNumber)

const readViewedShiftIds = (key: string): RecordId[] => readStored(key, isIdList) ?? []

/** The app for every agency may know other workers by the same number. */
function useWorkerKey(name: 'viewed-shifts' | 'max-distance', workerId: RecordId): string {
  const selected = useOptionalTenant()
  const key = `FindWorkProvider:${name}:${workerId}`
  return selected?.unsetTenant ? getStorageKey(selected.tenant.id, key) : key
}

/** The shifts that a worker has seen on this device. */
export function useViewedShifts(
  workerId: RecordId,
): Pick<FindWorkContextValue, 'viewedShiftIds' | 'registerViewedShifts'> {
  const key = useWorkerKey('viewed-shifts', workerId)
  const [viewedShiftIds, setViewedShiftIds] = useState(() => readViewedShiftIds(key))
  const registerViewedShifts = useCallback<FindWorkContextValue['registerViewedShifts']>(
    (shifts) => {
      const ids = shifts.map(toModelId)
      setViewedShiftIds((known) => addIds(known, ids))
      // another window may have added some in the meantime
      const stored = readViewedShiftIds(key)
      const all = addIds(stored, ids)
      if (all !== stored) writeStored(key, all)
    },
    [key],
  )
  return { viewedShiftIds, registerViewedShifts }
}

export const standardMaxDistance = 50

/** Gives what reads the distance that was last chosen on this device, if any. */
export function useChosenDistance(workerId: RecordId): () => number | undefined {
  const key = useWorkerKey('max-distance', workerId)
  return () => readStored(key, isNumber)
}

/** How far a worker wants to travel, in kilometres, as last chosen on this device. */
export function useMaxDistance(workerId: RecordId, preferred: number | null | undefined) {
  const [chosen, setMaxDistance] = useLocalStorageValue(useWorkerKey('max-distance', workerId), isNumber)
  return { maxDistance: chosen ?? preferred ?? standardMaxDistance, setMaxDistance }
}
