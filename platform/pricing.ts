/*
 * Works out what a shift costs and pays by joining database records into the shape that the shared
 * rate rules expect. createPricing reads the rate tables up front and groups agreements and
 * placements by worker. Each call of price then joins the shift and the worker afresh, picks a
 * placement and hands everything to calculateShiftRates. Because the grouped lists are built once,
 * an agreement or placement inserted later is not seen by a Pricing that already exists; create a
 * new one after such a change.
 */
import { groupBy } from 'es-toolkit'
import { findPlacementToBook } from '@/domain/planning/placements'
import { type RateFields, toRateFields } from '@/domain/rates/shift/shiftRateFields'
import { calculateShiftRates, type ShiftRates } from '@/domain/rates/shift/shiftRates'
import type { RateResources } from '@/domain/rates/types'
import type { LaborRelation, VatRate } from '@/domain/records/enumKeys'
import type { Location, Worker, WorkerRateAgreement } from '@/domain/records/people'
import type { Placement, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import type { Database } from './database'
import { modelClassOf } from './tables'
import { settingsOf } from './tenantSettings'

/** They go before those of the worker's agreements and of the agency's cost components. */
interface KnownVatRates {
  /**
   * Replaces rate.vat_rate on the worker's agreements in price.
   */
  worker?: VatRate
  /**
   * Set as default_vat_rate on the cost components in price.
   */
  agency?: VatRate
}

export interface Pricing {
  /** Throws the coded errors of the rate rules; a shift that is booked keeps the rates that it has. */
  price(shift: Shift, worker: Worker, shiftIsAlreadyBooked?: boolean, vatRates?: KnownVatRates): ShiftRates
}

/** With their payout methods, by worker. */
function groupAgreements(database: Database): Record<RecordId, WorkerRateAgreement[]> {
  // Each agreement is copied with its payout method joined in, so the stored rows are left as they
  // are.
  const agreements = database.all('workerRateAgreements').map((agreement) => ({
    ...agreement,
    payout_method: database.find('payoutMethods', agreement.payout_method_id),
  }))
  // A worker without agreements gets no key here, which is why price falls back to an empty list.
  return groupBy(agreements, ({ worker_id }) => worker_id)
}

function joinLocation(database: Database, id: RecordId): Location | undefined {
  // When the location is not found, the falsy result is passed on and no address is looked up.
  const location = database.find('locations', id)
  return location && { ...location, address: database.find('addresses', location.address_id) }
}

/**
 * Ids are numbered per table, so model_id alone can also match a document of another kind of
 * record. The filter on model_type keeps those out.
 */
const joinWorker = (database: Database, worker: Worker): Worker => ({
  ...worker,
  address: database.find('addresses', worker.address_id),
  user: database.find('users', worker.user_id),
  documents: database
    .allWith('documents', 'model_id', worker.id)
    .filter(({ model_type }) => model_type === modelClassOf('workers')),
  document_types: database.all('documentTypes'),
})

/**
 * The partial fields let a caller join a shift that has no job, shift type or flow yet. A
 * flow_configuration that is already on the shift wins over the lookup by id.
 */
type JoinableShift = Pick<Shift, 'client_id' | 'location_id' | 'role_id'> &
  Partial<Pick<Shift, 'job_id' | 'shift_type_id' | 'flow_configuration_id' | 'flow_configuration'>>

/** With the records that rate rules look at. */
export const joinShift = <Joined extends JoinableShift>(database: Database, shift: Joined) => ({
  ...shift,
  client: database.find('clients', shift.client_id),
  location: joinLocation(database, shift.location_id),
  role: database.find('roles', shift.role_id),
  job: database.find('jobs', shift.job_id),
  shift_type: database.find('shiftTypes', shift.shift_type_id),
  flow_configuration:
    shift.flow_configuration ?? database.find('flowConfigurations', shift.flow_configuration_id),
})

/** Also with who is booked: invoices may depend on that. */
export function joinBookedShift<Joined extends JoinableShift & Partial<Pick<Shift, 'worker_id'>>>(
  database: Database,
  shift: Joined,
) {
  // For a shift with nobody booked, the worker stays empty and joinWorker is not called.
  const worker = database.find('workers', shift.worker_id)
  return { ...joinShift(database, shift), worker: worker && joinWorker(database, worker) }
}

/** The placement of the worker that the shift belongs to. */
function findPlacement(database: Database, shift: Shift, worker: Worker): Placement | undefined {
  // A shift can be priced for someone other than the worker it was placed with. That other
  // worker's placement must not count, so a mismatch gives undefined, as does a shift without a
  // placement.
  const placement = database.find('placements', shift.placement_id)
  return placement?.worker_id === worker.id ? placement : undefined
}

/** Prices shifts by the agency's rate rules as they are now, just as the app does. */
export function createPricing(database: Database): Pricing {
  const agreements = groupAgreements(database)
  // workerRateAgreements is an empty placeholder here: price puts in those of the one worker it is
  // asked about.
  const resources: RateResources = {
    clientRateAgreements: database.all('clientRateAgreements'),
    costComponents: database.all('costComponents'),
    marginFormulas: database.all('marginFormulas'),
    payoutMethods: database.all('payoutMethods'),
    salaryHouses: database.all('salaryHouses'),
    shiftTypes: database.all('shiftTypes'),
    shiftTypeSets: database.all('shiftTypeSets'),
    workerRateAgreements: [],
  }
  const defaultWorkerVatRate = settingsOf(database, 'Invoices').default_vat_rate_for_worker_hours
  const placements = groupBy(database.all('placements'), ({ worker_id }) => worker_id)
  const placementTypes = database.all('placementTypes')
  return {
    // The two rates are renamed to the field names they end up in, so that the shorthand
    // properties below set vat_rate and default_vat_rate.
    price: (shift, worker, shiftIsAlreadyBooked, { worker: vat_rate, agency: default_vat_rate } = {}) => {
      const ownAgreements = agreements[worker.id] ?? []
      // The grouped agreements are shared by later calls, so a known VAT rate goes onto copies.
      // Changing them in place would carry one call's rate over to the next.
      const workerRateAgreements = vat_rate
        ? ownAgreements.map((one) => ({ ...one, rate: { ...one.rate, vat_rate } }))
        : ownAgreements
      // Later spreads win. The worker's agreements replace the empty placeholder, and the cost
      // components are replaced when an agency rate is known; without one, the spread adds
      // nothing.
      const input = {
        shift: joinShift(database, shift),
        worker: joinWorker(database, worker),
        resources: {
          ...{ ...resources, workerRateAgreements },
          ...(default_vat_rate && {
            costComponents: resources.costComponents.map((one) => ({ ...one, default_vat_rate })),
          }),
          ...{ placements: placements[worker.id] ?? [], placementTypes },
        },
      }
      // The shift's own placement goes first. Failing that, a shift still to be booked gets the
      // placement that booking would choose, while one already booked goes without, so that it is
      // not priced by a placement it was never booked on.
      const placement =
        findPlacement(database, shift, worker) ??
        (shiftIsAlreadyBooked ? undefined : findPlacementToBook(input))
      return calculateShiftRates({ ...input, placement, shiftIsAlreadyBooked, defaultWorkerVatRate })
    },
  }
}

/** What a shift holds of its price once someone is booked on it. */
export const toBookedRates = (rates: ShiftRates): RateFields & { labor_relation: LaborRelation } => ({
  ...toRateFields(rates),
  labor_relation: rates.laborRelation,
})
