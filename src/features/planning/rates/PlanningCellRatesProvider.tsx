/*
 * Supplies a context from which a cell gets an atom with the rates of one worker for one shift.
 * Reading it asks for all shifts of that worker in one request, whose result the worker's other
 * cells share. Comparisons by the fields that matter to a price keep small changes from causing
 * new requests. When the shifts, resources, store or default VAT rate do change, the context gets
 * a new, empty family, and workers are asked for again as their cells are read.
 */
import { isEqual } from 'es-toolkit'
import { type Atom, atom } from 'jotai'
import { selectAtom, unwrap } from 'jotai/utils'
import { atomFamily } from 'jotai-family'
import { type ReactNode, useMemo } from 'react'
import { useSyncContext } from '@/core/store/context'
import { useSyncResources } from '@/core/store/readers'
import type { SyncResources } from '@/core/store/resource'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import { asksFor } from '@/domain/rates/rules/priority'
import { clientRateResourceNames, type RateResources, workerRateResourceNames } from '@/domain/rates/types'
import type { Placement, PlacementType, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { useDefaultWorkerHoursVatRate } from '@/domain/store/tenantSettings'
import { plainRecord } from '@/domain/worker/plainRecord'
import { requestPlanningRates } from '@/domain/worker/requests'
import { useOptionalPlanning } from '../board/planningContext'
import {
  type PlanningCellRates,
  PlanningCellRatesContext,
  type PlanningCellRatesContextValue,
} from './planningCellRates'

interface PlanningCellRatesProviderProps {
  /** Without them, those of the planning board count. */
  shifts?: readonly Shift[]
  children?: ReactNode
}

interface RatesInput
  extends Pick<Parameters<typeof requestPlanningRates>[0], 'shifts' | 'defaultWorkerVatRate'> {
  resources: RateResources & { placementTypes: readonly PlacementType[] }
  store: SyncResources | undefined
}

const calculating: PlanningCellRates = { state: 'Calculating' }

/** What has no influence on a price: who is in concept, when that changed, and mostly how many are needed. */
const unpricedFields = ['worker_ids_in_concept', 'number_of_workers', 'updated_at']

/**
 * Empty lists are dropped, so a record with `role_ids: []` equals one without the field; null
 * values are kept and do count.
 */
const getPricedFields = (record: object) =>
  Object.fromEntries(
    Object.entries(plainRecord(record)).filter(
      ([name, value]) => !unpricedFields.includes(name) && !(Array.isArray(value) && !value.length),
    ),
  )

const haveSamePrice = (one: object | null, other: object | null): boolean =>
  one === other || (!!one && !!other && isEqual(getPricedFields(one), getPricedFields(other)))

/** A worker's own records, which change for a few workers at a time. */
function readWorker(store: SyncResources | undefined, workerId: RecordId) {
  // The selector returns the record as it is; the comparison does the work, keeping the earlier
  // record when, say, just `updated_at` differs.
  const worker = selectAtom(
    store?.workers?.state.model(workerId) ?? atom(null),
    (record) => record,
    haveSamePrice,
  )
  // Filtering gives a new array whenever the placements change; `isEqual` keeps the old one if
  // this worker's are the same, so another worker's placement causes no request here.
  const placements: Atom<Placement[]> = selectAtom(
    store?.placements?.state.all ?? atom([]),
    (all) => all.filter(({ worker_id }) => worker_id === workerId),
    isEqual,
  )
  return { worker, placements }
}

/** Atoms that each ask for all shifts of a worker at once, when one of them is first read. */
function createRatesFamily({
  store,
  resources,
  ...input
}: RatesInput): PlanningCellRatesContextValue['cellSelectorFamily'] {
  const ratesFamily = atomFamily((workerId: RecordId) => {
    const own = readWorker(store, workerId)
    // Gives undefined while the promise is pending, so that cells can show a state instead of
    // suspending.
    return unwrap(
      atom(async (get) => {
        const [worker, placements] = [get(own.worker), get(own.placements)]
        if (!worker) return undefined
        try {
          const request = { ...input, worker, resources: { ...resources, placements } }
          return { byShift: await requestPlanningRates(request) }
        } catch (error) {
          // Returned and not thrown, so that the atoms below can turn it into an Error state for
          // each shift of the worker.
          return { error }
        }
      }),
    )
  })
  // Each call makes a new atom over the worker's shared one, so a component should keep the atom
  // it got instead of asking on every render.
  return ({ workerId, shiftId }) =>
    atom((get): PlanningCellRates => {
      const rates = get(ratesFamily(workerId))
      if (rates && 'error' in rates) return { state: 'Error', error: rates.error }
      const entry = rates?.byShift?.[shiftId]
      if (!entry) return calculating
      // An entry can carry an error of its own, so one shift may fail while the worker's others
      // are ready.
      return entry.state === 'Error' ? entry : { ...entry, state: 'Ready' }
    })
}

/** Whether the price of a shift can go by how many workers it is for. */
const areGroupsPriced = ({
  marginFormulas,
  salaryHouses,
  shiftTypeSets,
  placementTypes,
}: RatesInput['resources']) =>
  [...marginFormulas, ...salaryHouses, ...shiftTypeSets, ...placementTypes].some((rule) =>
    asksFor(rule, 'number_of_workers'),
  )

const haveSamePrices =
  (hasGroupPrices: boolean) =>
  (one: readonly Shift[], other: readonly Shift[]): boolean =>
    one.length === other.length &&
    one.every((shift, index) => {
      const second = other[index]!
      // `getPricedFields` leaves out the number of workers, so it is compared here, and only if
      // some rule asks for it: going from 2 to 3 workers then counts as a change, and otherwise
      // doesn't.
      const isSameGroup = !hasGroupPrices || shift.number_of_workers === second.number_of_workers
      return isSameGroup && haveSamePrice(shift, second)
    })

/**
 * One shared array, as a new one on each render would be a different value every time.
 */
const none: never[] = []

/** Serves the rates of each worker for each shift, calculated in the background as they are looked at. */
export function PlanningCellRatesProvider({ children, ...props }: PlanningCellRatesProviderProps) {
  const planning = useOptionalPlanning()
  const store = useSyncContext()?.resources
  const resources = useSyncResources(...workerRateResourceNames, ...clientRateResourceNames, 'placementTypes')
  const hasGroupPrices = useMemo(() => areGroupsPriced(resources), [resources])
  // An empty list in `props.shifts` still goes before the board's shifts, as `??` passes over just
  // null and undefined.
  const shifts = useSteadyValue(props.shifts ?? planning?.shifts ?? none, haveSamePrices(hasGroupPrices))
  const defaultWorkerVatRate = useDefaultWorkerHoursVatRate()

  const context = useMemo(
    () => ({
      cellSelectorFamily: createRatesFamily({ store, shifts, resources, defaultWorkerVatRate }),
      shifts,
    }),
    [store, shifts, resources, defaultWorkerVatRate],
  )
  return <PlanningCellRatesContext value={context}>{children}</PlanningCellRatesContext>
}
