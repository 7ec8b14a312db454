/*
 * Defines the orders that the workers on the board can be put in, each with an icon, the value to
 * compare and, if needed, a reversal. The value is sorted from low to high by sortWorkers, which
 * reverses the whole list afterwards where an order asks for it. The keys are registered as an
 * enum, and the type of the same name is derived from it.
 */
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { getWorkerName } from '@/core/titles/personName'
import type { PlanningWorker } from '@/domain/planning/planningWorker'
import { modelIcons } from '@/ui/icons/modelIcons'

export type WorkerSortValue = number | string | null | undefined

interface WorkerOrder {
  getValue: (worker: PlanningWorker) => WorkerSortValue
  /** From high to low. */
  reverse?: boolean
}

/**
 * Larger than any distance on earth in kilometres, so that workers without a known distance end up
 * behind the others.
 */
const farAway = 10 ** 7

const orders = {
  Availability: {
    icon: modelIcons.workerAvailability.icon,
    getValue: ({ availability_score }) => availability_score,
    reverse: true,
  },
  OptationDate: {
    icon: modelIcons.optation.icon,
    // The oldest date comes first; workers without one are put last by the comparison in
    // sortWorkers.
    getValue: ({ last_optation_at }) => last_optation_at,
  },
  Distance: {
    icon: 'street-view',
    getValue: ({ distance_to_location }) => distance_to_location ?? farAway,
  },
  NumberOfShiftsWorkedForTenant: {
    icon: 'history',
    getValue: ({ number_of_worked_shifts_for_tenant }) => number_of_worked_shifts_for_tenant,
    reverse: true,
  },
  NumberOfShiftsInConcept: {
    icon: modelIcons.conceptBooking.icon,
    getValue: ({ number_of_shifts_in_concept }) => number_of_shifts_in_concept,
    reverse: true,
  },
  LaborRelation: {
    icon: 'handshake',
    // An empty list joins to an empty string, which would sort first; the fallback moves it behind
    // names such as Salaried. It takes || for this, as ?? would let the empty string through.
    getValue: ({ labor_relations }) => labor_relations?.join('+') || 'ZZZZZZZZZZ',
  },
  Name: { icon: modelIcons.worker.icon, getValue: getWorkerName },
} satisfies Record<string, WorkerOrder & { icon: string }>

/** The order of the workers on the board. */
export const PlanningSortWorkersBy = registerEnum(
  'PlanningSortWorkersBy',
  [
    'Availability',
    'OptationDate',
    'Distance',
    'NumberOfShiftsWorkedForTenant',
    'NumberOfShiftsInConcept',
    'LaborRelation',
    'Name',
  ],
  orders,
)
export type PlanningSortWorkersBy = KeyOf<typeof PlanningSortWorkersBy>
