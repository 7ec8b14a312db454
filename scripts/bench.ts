/*
 * Times the heavy computations of the app and prints each beside its target; one that is too slow
 * is marked and stops nothing. All data is made while the module loads, before the first timing:
 * an engine filled with made-up records, resources for prices, and two demo agencies. The engine
 * and the agencies share one Jotai store. The measurements in this process run first, one by one,
 * and those in a browser follow.
 */
import { createAgencies, type DemoScale } from '@platform/data/agencies'
import { syncedTables } from '@platform/tables'
import { median, omit } from 'es-toolkit'
import { atom, createStore } from 'jotai'
import { fromWallClock, toWallClock } from '@/core/dates/zone'
import { createSyncResourceAtom, createSyncResources } from '@/core/store/resource'
import { createSyncEngine, type SyncResponse } from '@/core/store/syncEngine'
import { getPlanningWorkers } from '@/domain/planning/candidates'
import type { PlanningSearch } from '@/domain/planning/search'
import {
  joinPlanningWorkers,
  pickCandidateResources,
  pickPlannedShift,
} from '@/domain/planning/searchRecords'
import {
  buildClientAgreement,
  buildMarginFormula,
  buildResources,
  buildSalaryHouse,
  buildShift,
  buildWorkerAgreement,
  christmas,
  evening,
  formulaLine,
  night,
  saturday,
  worker,
} from '@/domain/rates/fixtures'
import { calculatePlanningRatesForWorker } from '@/domain/rates/shift/rateCalls'
import { buildBookingResources, buildPlacement, shiftOn } from '@/features/planning/booking/fixtures'
import { prepareBookings } from '@/features/planning/booking/preparation/prepareBookings'
import { createRecordSearch } from '@/shell/dataviews/quickSearch'
import { measureAudit } from './benchAudit'
import { measureInBrowser } from './benchBrowser'
import { measureLargeAgency } from './benchLargeAgency'
import { measureLists } from './benchLists'
import { measurePlanning } from './benchPlanning'
import { measureRoster } from './benchRoster'
import { measureWaiting } from './benchWaiting'

/** The records of a large agency by resource: 50,000 in all. */
const sizes = {
  addresses: 6000,
  cancellations: 2000,
  clientContacts: 1000,
  clientRateAgreements: 300,
  clients: 500,
  communicationPreferences: 2000,
  declarations: 8000,
  flowConfigurations: 10,
  jobs: 500,
  locations: 1500,
  optations: 6200,
  payoutMethods: 10,
  pools: 50,
  relationships: 1300,
  roles: 30,
  shiftTypes: 50,
  shifts: 10_000,
  users: 5500,
  workers: 5000,
  workerRateAgreements: 50,
}

/**
 * Every record gets all of these keys, whatever its resource. The names on the right have to occur
 * in sizes, which sets the range of the ids.
 */
const foreignKeys = {
  address_id: 'addresses',
  client_id: 'clients',
  created_by_user_id: 'users',
  flow_configuration_id: 'flowConfigurations',
  job_id: 'jobs',
  location_id: 'locations',
  payout_method_id: 'payoutMethods',
  role_id: 'roles',
  shift_id: 'shifts',
  shift_type_id: 'shiftTypes',
  user_id: 'users',
  worker_id: 'workers',
} as const

/** A record of the usual size, spread evenly over those it belongs to. */
function buildRecord(id: number) {
  // Stays within 1 to 28: id 27 gives '28' and id 28 starts again at '01'.
  const day = String((id % 28) + 1).padStart(2, '0')
  // The fields repeat at different rates: field_0 has 7 different texts and field_14 has 21.
  const texts = Array.from({ length: 15 }, (_, index) => [`field_${index}`, `text ${id % (index + 7)}`])
  // Multiplying by a prime that divides none of the sizes scatters neighbours and still reaches
  // each id from 1 up to the size. For clients, of which there are 500, record 1 belongs to 7919 %
  // 500 + 1 = 420 and record 2 to 339.
  const links = Object.entries(foreignKeys).map(([key, name]) => [key, ((id * 7919) % sizes[name]) + 1])
  return {
    id,
    ...Object.fromEntries([...texts, ...links]),
    role_ids: [(id % 30) + 1, ((id + 1) % 30) + 1],
    rate: { salary_house_id: 1, worker_ids: [id, id + 1] },
    status: id % 3 ? 'Open' : 'Booked',
    date: `2026-01-${day}`,
    starts_at: `2026-01-${day} 08:00:00`,
    deleted_at: null,
  }
}

const buildRecords = (size: number) => Array.from({ length: size }, (_, index) => buildRecord(index + 1))

/**
 * Going through JSON gives new plain objects, as an answer from the network would, so the store
 * shares none with the code that built them.
 */
function answer(resources: object, since: string | null, at: string): SyncResponse {
  return JSON.parse(JSON.stringify({ resources, meta: { since, queried_at: at } }))
}

const everything = answer(
  Object.fromEntries(Object.entries(sizes).map(([name, size]) => [name, buildRecords(size)])),
  null,
  'start',
)
/**
 * These ids occur in the first answer too, so the sync replaces 60 + 30 + 10 = 100 records and
 * adds none.
 */
const changes = answer(
  { shifts: buildRecords(60), workers: buildRecords(30), jobs: buildRecords(10) },
  'start',
  'later',
)

const store = createStore()
/**
 * The device copy has nothing to read and ignores what is written, which leaves storage out of the
 * timings.
 */
const engine = createSyncEngine({
  store,
  isSyncingAtom: atom(false),
  deviceCopy: { read: async () => undefined, replace: () => {}, update: () => {}, close: () => {} },
  // Without a since, the answer is the whole agency; with one, it is the same hundred changes each
  // time.
  request: async (since) => (since ? changes : everything),
})
// The state has no resources to read until this is done.
await engine.start()
const shifts = store.get(engine.stateAtom).resources?.shifts
if (!shifts) throw new Error('The store did not start')

/**
 * Each worker from 1 to 5,000 and each client from 1 to 300 has one agreement of its own, so
 * pricing has to find the right one among thousands.
 */
const rateResources = buildResources({
  salaryHouses: [buildSalaryHouse([evening, night, saturday], { holiday_surcharges: [christmas] })],
  workerRateAgreements: Array.from({ length: 5000 }, (_, index) =>
    buildWorkerAgreement({ type: 'Fixed', fixed_rate: 15 }, { id: index + 1, worker_id: index + 1 }),
  ),
  clientRateAgreements: Array.from({ length: 300 }, (_, index) =>
    buildClientAgreement({ type: 'Fixed', fixed_rate: 25 }, { id: index + 1, client_id: index + 1 }),
  ),
  marginFormulas: [
    buildMarginFormula('ClientRate', [formulaLine('SalaryBase'), formulaLine('MediationPercentage', 10)]),
  ],
})

/** A planning board: the shifts of some weeks, each priced for every worker. */
function priceBoard(workers: number, shiftsPerWorker: number): void {
  // The workers share one list of shifts. With 100 workers and 200 shifts that makes 20,000 pairs
  // to price.
  const shifts = Array.from({ length: shiftsPerWorker }, (_, index) => buildShift({ id: index + 1 }))
  for (let id = 1; id <= workers; id++) {
    calculatePlanningRatesForWorker({
      shifts,
      worker: { ...worker, id },
      resources: rateResources,
      defaultWorkerVatRate: 'High',
    })
  }
}

/** A worker on each of so many shifts, in an agency with thousands of workers and placements. */
async function prepareManyBookings(count: number): Promise<void> {
  const ids = Array.from({ length: count }, (_, index) => index + 1)
  // Worker 1 takes shift 1, worker 2 takes shift 2, and so on, all on the same day. The 10,000
  // placements go round the 5,000 workers, two for each: those with id 1 and 5,001 are both of
  // worker 1.
  const result = await prepareBookings(
    ids.map((id) => ({ workerId: id, shiftIds: [id] })),
    {
      defaultWorkerVatRate: 'High',
      resources: buildBookingResources({
        ...omit(rateResources, ['placementTypes']),
        shifts: ids.map((id) => shiftOn(id, '2026-03-06')),
        workers: ids.map((id) => ({ ...worker, id })),
        placements: Array.from({ length: 10_000 }, (_, index) =>
          buildPlacement({ id: index + 1, worker_id: (index % 5000) + 1 }),
        ),
      }),
    },
  )
  // A preparation that ends in an error may be quick, and would otherwise pass as a good time.
  if (result.state === 'Error') throw new Error('The bookings can not be prepared')
}

/** The store of a demo agency, with the next hundred shifts to plan. */
function openPlanning(scale: DemoScale) {
  const [agency] = createAgencies({ scale, now: Date.now })
  if (!agency) throw new Error('There is no agency')
  const { database } = agency
  // Each synced table gets an atom with the records straight from the database, so no sync engine
  // takes part here.
  const atoms = Object.fromEntries(
    syncedTables.map((name) => [name, createSyncResourceAtom(database.all(name), name)]),
  )
  const resources = createSyncResources(atoms)
  const read = <Name extends keyof typeof resources>(name: Name) => store.get(resources[name]!.state.enriched)
  const records = {
    workers: read('workers'),
    availabilityCalendars: read('availabilityCalendars'),
    optations: read('optations'),
    locations: read('locations'),
    shifts: read('shifts'),
    shiftAlerts: read('shiftAlerts'),
    pools: read('pools'),
    relationships: read('relationships'),
    messageConfigurations: read('messageConfigurations'),
  }
  // An agency with fewer than a hundred open shifts gives a shorter list.
  const shifts = records.shifts.filter(({ status }) => status === 'Open').slice(0, 100)
  // A function, since building the search is part of what one of the measurements times.
  const buildSearch = (): PlanningSearch => ({
    shifts: shifts.map(pickPlannedShift),
    tenantMatchingSettings: {},
    resources: pickCandidateResources(records, shifts),
  })
  return { records, buildSearch }
}

const largeAgency = openPlanning('large')
/**
 * Built ahead, so that the measurement of 5,000 workers times the planning alone.
 */
const largePlanning = largeAgency.buildSearch()
const searchedShifts = createRecordSearch(largeAgency.records.shifts, [
  'location.name',
  'location.client.name',
  'worker.user.first_name',
  'worker.user.last_name',
  'date',
])
// a search box does that when it gets the focus
searchedShifts.prepare()
const demoPlanning = openPlanning('demo')
/**
 * The answer is ready beforehand; the page's measurement covers copying it and joining it with the
 * records.
 */
const demoCandidates = getPlanningWorkers(demoPlanning.buildSearch())

interface Measurement {
  name: string
  /** Milliseconds. */
  target: number
  /**
   * May return a value or a promise, as measure awaits either.
   */
  run: () => unknown
}

/** In this order: a later measurement finds what the earlier ones left. */
const measurements: Measurement[] = [
  {
    name: 'first enriched read of 10,000 shifts',
    target: 500,
    // Has to be the first to read this atom: a Jotai store keeps what it computed, so a later read
    // costs less.
    run: () => store.get(shifts.state.enriched),
  },
  { name: 'incremental sync of 100 changes', target: 50, run: () => engine.syncNow() },
  { name: 'enriched read after that sync', target: 200, run: () => store.get(shifts.state.enriched) },
  {
    name: 'filter over all shifts',
    target: 50,
    // The second condition follows two links, from the shift to its location and on to the client.
    run: () =>
      store.get(
        shifts.state.filter({
          q: [
            { key: 'status', type: 'Array', operator: 'IN', values: ['Open'] },
            { key: 'location.client.id', type: 'ModelId', operator: 'IN', values: [1, 2, 3] },
            { key: 'date', type: 'Date', operator: '>=', value: '2026-01-10' },
          ],
        }),
      ),
  },
  { name: '20,000 worker and client prices', target: 2000, run: () => priceBoard(100, 200) },
  { name: '500 bookings prepared with prices', target: 1000, run: () => prepareManyBookings(500) },
  {
    name: '100 shifts planned among 5,000 workers',
    target: 500,
    run: () => getPlanningWorkers(largePlanning),
  },
  {
    name: 'quick search through 10,000 shifts',
    target: 100,
    run: () => searchedShifts.find('magazijn'),
  },
  // what the page itself does of it; a copy is what posting costs
  {
    name: 'planning search posted by the page',
    target: 50,
    run: () => structuredClone(demoPlanning.buildSearch()),
  },
  {
    name: 'planning answer read by the page',
    target: 50,
    run: () => joinPlanningWorkers(structuredClone(demoCandidates), demoPlanning.records),
  },
  {
    name: '100,000 Europe/Amsterdam computations',
    target: 200,
    run: () => {
      const start = Date.UTC(2026, 0, 1)
      // A step is ten minutes, whatever the name of the counter says. 50,000 steps cover some 347
      // days of 2026, with both changes of the clock, and each step converts there and back:
      // 100,000 computations.
      for (let minute = 0; minute < 50_000; minute++) {
        fromWallClock(toWallClock(start + minute * 600_000).getTime())
      }
    },
  },
]

/** Other programs lengthen the time on the clock, the helper threads of the engine that of the processor. */
async function measure(run: () => unknown): Promise<number> {
  const start = performance.now()
  const startUsage = process.cpuUsage()
  await run()
  const { user, system } = process.cpuUsage(startUsage)
  // The lower of the two counts, and cpuUsage gives microseconds: 300 ms on the clock with 250,000
  // µs of processor time gives 250. Time spent only waiting hardly counts, so run has to do its
  // work in this process.
  return Math.min(performance.now() - start, (user + system) / 1000)
}

function print(name: string, duration: number, target: number): void {
  // Compares before rounding: with a target of 50, a duration of 50.4 is printed as 50 ms and
  // still is too slow.
  const verdict = duration <= target ? '' : '  too slow'
  console.log(`${name.padEnd(44)}${duration.toFixed(0).padStart(6)} ms  (target ${target})${verdict}`)
}

// Awaits each one before the next starts, so that they don't take processor time from each other.
for (const { name, target, run } of measurements) print(name, await measure(run), target)
for await (const { name, target, durations } of measureInBrowser(
  measureWaiting,
  measureLargeAgency,
  measureLists,
  measurePlanning,
  measureRoster,
  measureAudit,
)) {
  // The median keeps one run that was disturbed from deciding the outcome.
  print(name, median(durations), target)
}
