/*
 * Groups shifts by the field that belongs to the chosen swimlane type, and joins each group with
 * its record and its name. Within a lane the shifts are grouped once more by date, which is how
 * the rows look them up. The result is kept until the shifts, the type, the records or the names
 * change.
 */
import { groupBy } from 'es-toolkit/array'
import { useMemo } from 'react'
import { useOptionalSyncResource } from '@/core/store/readers'
import type { PlatformRecord } from '@/core/store/record'
import { compareNaturally } from '@/core/text/naturalOrder'
import type { Shift } from '@/domain/records/shifts'
import { useNamesOfIds } from '../useNamesOfIds'
import { TimetableSwimlaneType } from './swimlaneType'

/** The shifts of one location, worker, role or job; or all of them. */
export interface Lane {
  /**
   * Holds the type as well as the id, such as "Worker:12", so lanes of different types never share
   * a key.
   */
  key: string
  type: TimetableSwimlaneType
  /** Null for the shifts that have none. */
  model: PlatformRecord | null
  title: string
  shifts: readonly Shift[]
  /** By "yyyy-MM-dd". */
  shiftsByDate: Partial<Record<string, readonly Shift[]>>
}

interface TimetableLanesInput {
  shifts: readonly Shift[]
  swimlaneType: TimetableSwimlaneType
}

/** Parts the shifts into lanes, by title; those that belong to nothing come first. */
export function useTimetableLanes({ shifts, swimlaneType: type }: TimetableLanesInput): Lane[] {
  const { resource, groupBy: field } = TimetableSwimlaneType.enum[type]
  const records: readonly PlatformRecord[] = useOptionalSyncResource(resource)
  const getName = useNamesOfIds(field)
  return useMemo(() => {
    // A missing id becomes the empty text. Type None has no field, so all its shifts land in that
    // one group; without shifts there are no lanes at all.
    const groups = Object.entries(groupBy(shifts, (shift) => String((field && shift[field]) ?? '')))
    const ids = new Set(groups.map(([id]) => id))
    // Keyed by text, because Object.entries gives the group ids as text and a numeric key would
    // not match.
    const models = new Map(
      records.filter(({ id }) => field && ids.has(String(id))).map((record) => [String(record.id), record]),
    )
    const lanes = groups.map(([id, members]): Lane => {
      const model = models.get(id) ?? null
      return {
        key: `${type}:${id}`,
        type,
        model,
        title: (model && getName?.(model.id)) ?? '',
        shifts: members,
        shiftsByDate: groupBy(members, ({ date }) => date),
      }
    })
    return lanes.sort((one, other) => compareNaturally(one.title, other.title))
  }, [shifts, type, field, records, getName])
}
