/*
 * Builds the demo agencies in memory: two filled with generated records and one that awaits its
 * setup. `createAgencies` turns the scale into a size and the time into a clock, and
 * `createAgency` makes an empty agency whose stores `fillAgency` then fills. The steps of
 * `fillAgency` hand their results to later ones, so their order is largely fixed. They also share
 * one seeded random source, so moving or adding a step that draws from it can change the data made
 * after it.
 */
import { toApiDateTime } from '@/core/dates/parse'
import { localeKeys } from '@/core/i18n/translationValue'
import type { Tenant } from '@/core/tenant/tenant'
import { attributeModelKeys, tenantSettingTypeKeys } from '@/domain/records/enumKeys'
import type { Agency } from '../agency'
import { Database } from '../database'
import { type BrandName, buildTenantTheme } from './catalogue/themes'
import type { Demo, DemoSize } from './demo'
import { addCostComponents, addPaymentMethods } from './finance/costs'
import { addDeclarations } from './finance/declarations'
import { addFinance } from './finance/invoicing'
import { addSalaryHouses } from './finance/salaryHouses'
import { addContracts } from './paperwork/contracts'
import { addDocuments, addDocumentTypes } from './paperwork/documents'
import { addMessages, addShiftAlerts } from './paperwork/messages'
import {
  addAiChats,
  addNotes,
  addReports,
  addScheduledActions,
  addShiftHistory,
  addViews,
} from './paperwork/office'
import { addClients, type DemoClient } from './people/clients'
import { addDoubleClient } from './people/doubleClient'
import { addAvailabilityRequests, addClientPools, addPlanningPools } from './people/pools'
import { addPeopleInSignup, addSignupFlows, addWorkerInSignup } from './people/signup'
import { addStaff } from './people/staff'
import { addWorkers } from './people/workers'
import { createRandom } from './random'
import { addAttributeConfigurations } from './settings/attributes'
import { addContractTypes } from './settings/contractTypes'
import { addMessageConfigurations } from './settings/messageConfigurations'
import { addRoles, addShiftTypes } from './settings/roles'
import { addRules } from './settings/rules'
import { addTenantSettings } from './settings/tenantSettings'
import { addFreePlacement } from './shifts/freePlacement'
import { addJobs } from './shifts/jobs'
import { addOptations, addRelationships } from './shifts/reactions'
import { addShifts } from './shifts/shifts'

/**
 * What `createAgency` needs to know of one agency: the picked fields go on to the `Demo`, the
 * others describe the tenant or seed the random source.
 */
interface Profile extends Pick<Demo, 'name' | 'mailDomain' | 'regions' | 'industries' | 'size'> {
  id: number
  domain: string
  brand: BrandName
}

/** Fills one agency, from what everything else refers to down to the paperwork. */
function fillAgency(demo: Demo, brand: BrandName): void {
  // Staff come first, because the planner is passed on as the maker of contract types, workers,
  // clients, jobs and pools.
  const staff = addStaff(demo)
  const { planner } = staff
  const roles = addRoles(demo)
  const shiftTypes = addShiftTypes(demo, roles)
  const costs = addCostComponents(demo)
  const methods = addPaymentMethods(demo)
  const houses = addSalaryHouses(demo, roles)
  const contractTypes = addContractTypes(demo, planner)
  const documentTypes = addDocumentTypes(demo)
  // Rules refer to roles, costs and contract types, and are themselves needed by `addShifts`.
  const rules = addRules(demo, { roles, costs, contractTypes })
  addAttributeConfigurations(
    demo,
    roles.map(({ template }) => template.title),
  )
  addTenantSettings(demo, staff, brand)

  // Shared by the three steps that make workers or people in signup, the last of which runs near
  // the end.
  const workerSetup = { roles, houses, methods, createdBy: planner }
  const workers = addWorkers(demo, workerSetup)
  addWorkerInSignup(demo, workerSetup, addSignupFlows(demo, documentTypes, contractTypes))
  const locations = addClients(demo, { roles, shiftTypes, methods, costs, workers, createdBy: planner })
  // Locations carry their client, so a client with several comes up several times. The set keeps
  // each object once, in order of first appearance: locations of A, A and B give A and B.
  const clients: DemoClient[] = [...new Set(locations.map(({ client }) => client))]

  const jobs = addJobs(demo, locations, roles, planner)
  const pools = addPlanningPools(demo, clients, workers, roles, planner)
  // Needs nearly all that was made before. Its shifts lead to the declarations, and those to the
  // finance records, so these three can't change places.
  const shifts = addShifts(demo, {
    roles,
    shiftTypes,
    methods,
    rules,
    staff,
    workers,
    locations,
    jobs,
    pools,
  })
  const declarations = addDeclarations(demo, { costs, staff }, shifts)
  addFinance(demo, { methods, staff }, declarations)
  addOptations(demo, shifts, workers)
  addRelationships(demo, shifts)
  addClientPools(demo, clients, workers, planner)
  addAvailabilityRequests(demo, pools, workers, planner)
  addContracts(demo, { types: contractTypes, staff }, clients, workers)
  addDocuments(demo, documentTypes, { workers, locations, staff })

  // Falls back on the planner when there are no workers.
  const configurations = addMessageConfigurations(demo, workers[0]?.user ?? planner)
  addShiftAlerts(demo, configurations, shifts, workers, staff)
  addMessages(demo, configurations, workers, clients, staff)
  addViews(demo, staff)
  addReports(demo)
  addNotes(demo, staff, workers, clients)
  addAiChats(demo, staff)
  addScheduledActions(demo)
  addShiftHistory(demo, staff, shifts)
  addPeopleInSignup(demo, workerSetup)
  // Needs a second client and is skipped without one.
  if (clients[1]) addDoubleClient(demo, clients[1])
  addFreePlacement(demo, costs, workers[0])
}

/**
 * Describes an agency that is ready for use; the unfinished one overrides `initialization_state`.
 * The locales are copied, so that tenants don't share one list.
 */
const describeTenant = ({
  id,
  name,
  domain,
  brand,
}: Pick<Profile, 'id' | 'name' | 'domain' | 'brand'>): Tenant => ({
  id,
  name,
  app_id: null,
  app_store_url: null,
  theme: buildTenantTheme(brand),
  domains: [{ domain }],
  initialization_state: 'SetupComplete',
  privacy_statement_url: null,
  social_sign_on_enabled: false,
  social_sign_on_providers: [],
  locales: [...localeKeys],
})

function createAgency({ id, domain, brand, ...profile }: Profile, clock: () => string): Agency {
  // Read once, so that `now` and `today` of the demo belong to the same instant even around
  // midnight. The database gets the clock itself and can ask again later.
  const now = clock()
  const agency: Agency = {
    tenant: describeTenant({ id, domain, brand, name: profile.name }),
    database: new Database(clock),
    accounts: new Map(),
    contents: new Map(),
  }
  // The spread copies references, not contents: the demo writes to the same database, accounts and
  // files as `agency`, which is why `agency` can be returned once the demo is filled. The seed
  // depends only on the id, so each agency has its own series and repeats it at every start.
  const demo: Demo = {
    ...profile,
    ...agency,
    emailNames: new Map(),
    random: createRandom(id * 7919),
    now,
    today: now.slice(0, 10),
  }
  fillAgency(demo, brand)
  return agency
}

/** Has only the records that staff can change but not add. */
function createUnfinishedAgency(clock: () => string): Agency {
  // One configuration without attributes for each model and one setting for each type. No users or
  // accounts are made; `setup` holds what the installation starts from.
  const database = new Database(clock)
  for (const model of attributeModelKeys) {
    database.insert('attributeConfigurations', { model, model_attributes: [] })
  }
  for (const type of tenantSettingTypeKeys) database.insert('tenantSettings', { type })
  return {
    tenant: {
      ...describeTenant({ id: 3, name: 'Nieuw Uitzendbureau', domain: 'nieuw.localhost', brand: 'vlot' }),
      initialization_state: 'PendingSetup',
    },
    database,
    accounts: new Map(),
    contents: new Map(),
    setup: {
      installKey: process.env.DEMO_INSTALL_KEY ?? 'demo-installatie',
      signupEmail: 'eigenaar@nieuw.example',
    },
  }
}

/** "small" is for quick tests, "large" for measurements; a number multiplies the usual size. */
export type DemoScale = 'small' | 'demo' | 'large' | number

const sizes: Record<Exclude<DemoScale, number>, DemoSize> = {
  small: { clients: 3, workers: 12, shifts: 90 },
  demo: { clients: 40, workers: 250, shifts: 2000 },
  large: { clients: 200, workers: 5000, shifts: 10_000 },
}

function sizeOf(scale: DemoScale): DemoSize {
  // A named scale is looked up as it is; only a number is calculated from the usual size.
  if (typeof scale !== 'number') return sizes[scale]
  const { clients, workers, shifts } = sizes.demo
  // The lower bounds keep a tiny scale usable. With 0.1 this gives 4 clients, 25 workers and 200
  // shifts; with 0.01 the bounds decide, and it becomes 2, 8 and 60.
  return {
    clients: Math.max(2, Math.round(clients * scale)),
    workers: Math.max(8, Math.round(workers * scale)),
    shifts: Math.max(60, Math.round(shifts * scale)),
  }
}

/**
 * The agencies of the demo: a large one, a small one and one that is still to be set up.
 * With the same clock they are the same at every start.
 */
export function createAgencies({ scale, now }: { scale: DemoScale; now: () => number }): Agency[] {
  // Formats the time anew at each call, so a `now` that moves on is followed by all agencies, and
  // one that stands still gives the same data again.
  const clock = () => toApiDateTime(new Date(now()))
  const size = sizeOf(scale)
  // Judged by the number of workers, so that numeric scales count too: 0.1 gives 25 workers and is
  // small, 0.2 gives 50 and is not.
  const isSmall = size.workers < 50
  const vlot = createAgency(
    {
      id: 1,
      name: 'Vlot Uitzendbureau',
      domain: 'vlot.localhost',
      mailDomain: 'vlot.example',
      brand: 'vlot',
      regions: isSmall ? ['Midden'] : ['Midden', 'West', 'Oost', 'Zuid'],
      industries: isSmall ? ['care', 'events'] : ['care', 'kitchen', 'care', 'warehouse', 'care', 'events'],
      size,
    },
    clock,
  )
  // Hardly follows the scale: clients and workers are fixed, and only the shifts differ, 60 when
  // the first agency is small and otherwise 120.
  const noorderlicht = createAgency(
    {
      id: 2,
      name: 'Noorderlicht Zorgflex',
      domain: 'noorderlicht.localhost',
      mailDomain: 'noorderlicht.example',
      brand: 'noorderlicht',
      regions: ['Noord'],
      industries: ['care'],
      size: { clients: 3, workers: 10, shifts: isSmall ? 60 : 120 },
    },
    clock,
  )
  // The order is relied on: the tests take the first as the main agency.
  return [vlot, noorderlicht, createUnfinishedAgency(clock)]
}
