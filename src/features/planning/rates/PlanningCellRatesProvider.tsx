import { isEqual, keyBy, omit, omitBy } from 'es-toolkit'
import { atom } from 'jotai'
import { unwrap } from 'jotai/utils'
import { atomFamily } from 'jotai-family'
import { type ReactNode, useMemo } from 'react'
import { useSyncResources } from '@/core/store/readers'
import { isSameValue } from '@/core/util/lists'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import type { PlanningWorker } from '@/domain/planning/planningWorker'
import { clientRateResourceNames, workerRateResourceNames } from '@/domain/rates/types'
import type { Shift } from '@/domain/records/shifts'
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
  /** Without shifts and workers, those of the planning board count. */
  shifts?: readonly Shift[]
  allWorkers?: readonly PlanningWorker[]
  children?: ReactNode
}

type RatesInput = Omit<Parameters<typeof requestPlanningRates>[0], 'worker'> & {
  allWorkers: readonly PlanningWorker[]
}

const calculating: PlanningCellRates = { state: 'Calculating' }

/** Atoms that each ask for all shifts of a worker at once, when one of them is first read. */
function createRatesFamily({
  allWorkers,
  ...input
}: RatesInput): PlanningCellRatesContextValue['cellSelectorFamily'] {
  const workersById = keyBy(allWorkers, ({ id }) => id)
  const ratesFamily = atomFamily((workerId: RecordId) =>
    unwrap(
      atom(async () => {
        const worker = workersById[workerId]
        if (!worker) return undefined
        try {
          return { byShift: await requestPlanningRates({ ...input, worker }) }
        } catch (error) {
          return { error }
        }
      }),
    ),
  )
  return ({ workerId, shiftId }) =>
    atom((get): PlanningCellRates => {
      const rates = get(ratesFamily(workerId))
      if (rates && 'error' in rates) return { state: 'Error', error: rates.error }
      const entry = rates?.byShift?.[shiftId]
      if (!entry) return calculating
      return entry.state === 'Error' ? entry : { ...entry, state: 'Ready' }
    })
}

/** Who is in concept, or has answered, has no influence on the price. */
const getPricedFields = (shift: Shift) =>
  omitBy(
    omit(plainRecord(shift), ['worker_ids_in_concept', 'number_of_workers', 'updated_at']),
    (value) => Array.isArray(value) && value.length === 0,
  )

const haveSamePrices = (one: readonly Shift[], other: readonly Shift[]): boolean =>
  one.length === other.length &&
  one.every((shift, index) => {
    const second = other[index]!
    return shift === second || isEqual(getPricedFields(shift), getPricedFields(second))
  })

const haveSameIds = (one: readonly PlanningWorker[], other: readonly PlanningWorker[]): boolean =>
  isSameValue(
    one.map(({ id }) => id),
    other.map(({ id }) => id),
  )

const none: never[] = []

/** Serves the rates of each worker for each shift, calculated in the background as they are looked at. */
export function PlanningCellRatesProvider({ children, ...props }: PlanningCellRatesProviderProps) {
  const planning = useOptionalPlanning()
  const source = props.shifts && props.allWorkers ? props : planning
  const shifts = useSteadyValue(source?.shifts ?? none, haveSamePrices)
  const allWorkers = useSteadyValue(source?.allWorkers ?? none, haveSameIds)
  const resources = useSyncResources(...workerRateResourceNames, ...clientRateResourceNames)
  const defaultWorkerVatRate = useDefaultWorkerHoursVatRate()

  const context = useMemo(
    () => ({
      cellSelectorFamily: createRatesFamily({ allWorkers, shifts, resources, defaultWorkerVatRate }),
      shifts,
    }),
    [allWorkers, shifts, resources, defaultWorkerVatRate],
  )
  return <PlanningCellRatesContext value={context}>{children}</PlanningCellRatesContext>
}
