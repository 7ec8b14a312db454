import { sortBy } from 'es-toolkit'
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { getWorkerName } from '@/core/titles/personName'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { RosterRow } from './rosterRow'

interface SortedRow {
  worker: RosterRow
  showConceptBookings: boolean
}

interface RosterOrder {
  icon: string
  getValue: (row: SortedRow) => number | string
  /** From high to low. */
  reverse?: boolean
}

const farAway = 10 ** 7

const orders = {
  Availability: {
    icon: modelIcons.workerAvailability.icon,
    getValue: ({ worker }) => worker.availability_score,
    reverse: true,
  },
  AvailableHours: { icon: 'clock', getValue: ({ worker }) => worker.available_hours, reverse: true },
  NumberOfShifts: {
    icon: 'calendar',
    getValue: ({ worker: { shifts }, showConceptBookings }) =>
      shifts.booked.length + (showConceptBookings ? shifts.concept.length : 0),
    reverse: true,
  },
  Distance: { icon: 'street-view', getValue: ({ worker }) => worker.distance_to_location ?? farAway },
  Name: { icon: modelIcons.worker.icon, getValue: ({ worker }) => getWorkerName(worker) },
} satisfies Record<string, RosterOrder>

/** The order of the workers in the roster. */
export const RosterSortWorkersBy = registerEnum(
  'RosterSortWorkersBy',
  ['Availability', 'AvailableHours', 'NumberOfShifts', 'Distance', 'Name'],
  orders,
)
export type RosterSortWorkersBy = KeyOf<typeof RosterSortWorkersBy>

export function sortRosterRows(
  rows: readonly RosterRow[],
  sortKey: RosterSortWorkersBy,
  showConceptBookings: boolean,
): RosterRow[] {
  const { getValue, reverse } = RosterSortWorkersBy.enum[sortKey]
  const sorted = sortBy(rows, [(worker) => getValue({ worker, showConceptBookings })])
  return reverse ? sorted.reverse() : sorted
}
