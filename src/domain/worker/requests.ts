import { callWebWorkerFunction } from '@/core/worker/bridge'
import type { PlanningRatesEntry } from '@/domain/rates/shift/rateCalls'
import type { ShiftRatesInput } from '@/domain/rates/shift/shiftRates'
import type { PlacementResources, RateResources } from '@/domain/rates/types'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { plainRecord, plainRecords } from './plainRecord'
import type { Searchable, SearchHit } from './searchAppData'

interface PlanningRatesInput extends Pick<ShiftRatesInput, 'worker' | 'defaultWorkerVatRate'> {
  shifts: readonly Shift[]
  resources: RateResources & PlacementResources
}

type PlanningRates = Record<RecordId, PlanningRatesEntry>

function postRatesRequest({ worker, shifts, resources, defaultWorkerVatRate }: PlanningRatesInput) {
  const clientIds = new Set(shifts.map(({ client_id }) => client_id))
  return callWebWorkerFunction('calculatePlanningRatesForWorker', {
    worker: plainRecord(worker),
    shifts: shifts.map(plainRecord),
    resources: plainRecords({
      ...resources,
      workerRateAgreements: resources.workerRateAgreements.filter(({ worker_id }) => worker_id === worker.id),
      clientRateAgreements: resources.clientRateAgreements.filter(({ client_id }) =>
        clientIds.has(client_id),
      ),
      placements: resources.placements.filter(({ worker_id }) => worker_id === worker.id),
    }),
    defaultWorkerVatRate,
  })
}

let lastRequest: Promise<unknown> = Promise.resolve()

/**
 * The full price of each shift for one worker, by shift id, calculated in the background. A board asks for
 * many workers at once: each is posted when the one before is done, so that the page never waits for long.
 */
export function requestPlanningRates(input: PlanningRatesInput): Promise<PlanningRates> {
  const post = () => postRatesRequest(input)
  const request = lastRequest.then(post, post)
  lastRequest = request
  return request
}

/** Finds pages and records by a typed text, best first. Only the texts are posted; the items stay here. */
export async function requestSearch<Item extends Searchable>(
  items: readonly Item[],
  searchQuery: string,
): Promise<SearchHit<Item>[]> {
  const searchables = items.map(({ id, label, meta }) => ({
    id,
    label,
    meta: meta?.map((entry) => ({ label: entry.label })),
  }))
  const hits = await callWebWorkerFunction('searchAppData', { searchables, searchQuery })
  return hits.flatMap((hit) => {
    const item = items[hit.refIndex]
    return item ? { ...hit, item } : []
  })
}
