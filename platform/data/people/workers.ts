/*
 * Fills the demo with workers and what planning and pay need to know about them. For each worker
 * addWorkers first creates a user and chooses the options, then addWorker stores the address, the
 * worker, the rate agreements and the availability. The DemoWorker that comes back sums this up,
 * so that later steps needn't query the database for pay or days off. Everything draws from one
 * shared random sequence, so the order of the calls is part of the outcome.
 */
import type { User } from '@/core/auth/user'
import { formatPersonName } from '@/core/titles/personName'
import type { LaborRelation, VatRate } from '@/domain/records/enumKeys'
import type { Worker } from '@/domain/records/people'
import type { StoredAvailability } from '@/domain/records/planning'
import type { RateAgreement } from '@/domain/records/rates'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { addDays, atTime } from '../calendar'
import type { IndustryName } from '../catalogue/industries'
import { cycle, type Demo } from '../demo'
import type { DemoMethods } from '../finance/costs'
import type { DemoSalaryHouses } from '../finance/salaryHouses'
import { workerValues } from '../settings/attributes'
import type { DemoRole } from '../settings/roles'
import type { Region } from '../towns'
import { addAddress, pickStreet } from './addresses'
import { addUser, inventName, type PersonName } from './users'

/** How a worker is paid in a role. */
export interface Pay {
  laborRelation: LaborRelation
  payoutMethodId: RecordId
}

export interface DemoWorker {
  id: RecordId
  record: Worker
  user: User
  region: Region
  industry: IndustryName
  /** By role id. */
  pay: Map<RecordId, Pay>
  /** Days on which the worker can't come. */
  daysOff: ReadonlySet<ApiDate>
  /** May be booked: the account is complete and open. */
  isActive: boolean
}

export interface WorkerSetup {
  roles: readonly DemoRole[]
  houses: DemoSalaryHouses
  methods: DemoMethods
  createdBy: User
}

/** An account number with the check digits that belong to it. */
function makeIban(account: number): string {
  // The check needs ten digits for the account. The number it makes has 24 digits, too many for an
  // ordinary number to hold exactly, hence BigInt.
  const digits = String(account).padStart(10, '0')
  // ABNA in the digits of the standard, followed by "NL00"
  const remainder = BigInt(`10112310${digits}232100`) % 97n
  // Account 123456789 becomes 0123456789 and leaves remainder 96, so the check digits are 98 - 96
  // = 2, written as 02. Remainders run from 0 to 96, which keeps the result between 2 and 98.
  return `NL${String(98n - remainder).padStart(2, '0')}ABNA${digits}`
}

/**
 * Stores a calendar for the worker, also when nothing is filled in, and returns just the dates
 * that are marked as unavailable. A date without an entry is unknown and doesn't count as a day
 * off.
 */
function addAvailability({ database, random, today }: Demo, workerId: RecordId): Set<ApiDate> {
  const isFilledIn = random.chance(0.7)
  // The 28 dates run from three days ago up to and including 24 days ahead. About three in ten
  // workers have filled in nothing at all.
  const dates = isFilledIn ? Array.from({ length: 28 }, (_, index) => addDays(today, index - 3)) : []
  const hours: StoredAvailability[] = [
    ['07:00', '17:00'],
    ['07:00', '23:30'],
    ['15:00', '07:30', '+1'],
    false,
  ]
  const days = dates
    .filter(() => random.chance(0.6))
    .map((date): [ApiDate, StoredAvailability] => [date, random.pick(hours)])
  // One day before the first date of the window, so the calendar was filled in ahead of the days
  // it covers.
  const updatedAt = atTime(addDays(today, -4), '19:30')
  database.insert('availabilityCalendars', {
    created_at: updatedAt,
    updated_at: updatedAt,
    worker_id: workerId,
    availability: Object.fromEntries(days),
    update_log: days.length ? [{ at: updatedAt, dates: days.map(([date]) => date) }] : [],
  })
  // Hours are stored as a list, which is truthy, so the negation keeps only the entries that are
  // false.
  return new Set(days.filter(([, availability]) => !availability).map(([date]) => date))
}

/**
 * Stores one rate agreement for one role and one labor relation. The result holds only what is
 * needed to look up the pay later; the rate itself stays in the database.
 */
function addPay(
  { database, random }: Demo,
  { houses, methods, createdBy }: WorkerSetup,
  workerId: RecordId,
  { id: roleId, template, industry }: DemoRole,
  laborRelation: LaborRelation,
  sort_order: number,
): Pay {
  const isSalaried = laborRelation === 'Salaried'
  const method = isSalaried ? methods.salaried : methods.selfEmployed
  const house = industry === 'care' ? houses.care : houses.general
  // Drawn for self-employed care workers as well, although their fixed rate has no step. Drawing
  // it only where it is used would shift the random sequence for everything after it.
  const step = industry === 'care' ? random.integer(0, 5) : null
  const vatRate: VatRate = isSalaried ? 'None' : 'High'
  const shared = { role_ids: [roleId], vat_rate: vatRate }

  // The industry is tested before the labor relation, so someone self-employed in events gets an
  // empty rate too, not the freelance rate of the role.
  const chooseRate = (): RateAgreement => {
    // prices of events are fixed when the shift is made
    if (industry === 'events') return { ...shared, type: 'Empty' }
    if (!isSalaried) return { ...shared, type: 'Fixed', fixed_rate: template.freelanceRate }
    return {
      ...shared,
      type: 'SalaryHouse',
      salary_house_id: house.id,
      scale_key: template.scale,
      scale_step: step,
    }
  }
  database.insert('workerRateAgreements', {
    worker_id: workerId,
    payout_method_id: method.id,
    rate: chooseRate(),
    sort_order,
    created_by_user_id: createdBy.id,
  })
  return { laborRelation, payoutMethodId: method.id }
}

interface WorkerOptions {
  user: User
  industry: IndustryName
  region: Region
  gender: Worker['gender']
  laborRelations: LaborRelation[]
  mentorId: RecordId | null
  /** How many of the industry's roles the worker can do. */
  numberOfRoles: number
}

/**
 * Expects a user that is already stored, since the worker takes over its id, name and dates.
 */
export function addWorker(demo: Demo, setup: WorkerSetup, options: WorkerOptions): DemoWorker {
  const { database, random, today } = demo
  const { user, industry, region, laborRelations } = options
  const address = addAddress(demo, pickStreet(demo, region))
  const isSelfEmployed = laborRelations.includes('SelfEmployed')
  const person = formatPersonName(user)
  // When the industry has fewer roles than asked for, the worker gets all of them, because sample
  // stops at the end of the list.
  const roles = random.sample(
    setup.roles.filter((role) => role.industry === industry),
    options.numberOfRoles,
  )
  const record = database.insert('workers', {
    created_at: user.created_at,
    updated_at: user.updated_at,
    user_id: user.id,
    role_ids: roles.map(({ id }) => id),
    address_id: address.id,
    geo_location: address.geo_location,
    date_of_birth: addDays(today, -random.integer(19 * 365, 63 * 365)),
    gender: options.gender,
    labor_relations: laborRelations,
    is_self_employed: isSelfEmployed,
    company_name: isSelfEmployed ? `${person} Flexwerk` : null,
    chamber_of_commerce_number: isSelfEmployed ? String(random.integer(50_000_000, 89_999_999)) : null,
    vat_registration_number: isSelfEmployed ? `NL00${random.integer(1_000_000, 9_999_999)}B01` : null,
    iban: makeIban(random.integer(100_000_000, 999_999_999)),
    iban_account_holder: person,
    // some send invoices of their own
    self_billing_is_enabled: isSelfEmployed && user.id % 8 !== 3,
    invoice_number_prefix: isSelfEmployed ? `W${user.id}-` : null,
    created_by_user_id: setup.createdBy.id,
    ...workerValues(
      demo,
      roles.map(({ template }) => template.title),
      options.mentorId,
    ),
  })
  if (random.chance(0.6)) {
    database.insert('workerSearchProfiles', {
      worker_id: record.id,
      role_ids: null,
      max_distance: random.pick([25, 40, 50, 75]),
      receive_shift_alerts: random.chance(0.9),
      receive_new_shift_notifications: random.chance(0.5),
    })
  }
  const pay = new Map<RecordId, Pay>()
  for (const role of roles) {
    // Every labor relation gets an agreement, but only the first counts as the pay for the role.
    // With Salaried and SelfEmployed, two rows are stored with sort_order 1 and 2, and the map
    // keeps Salaried.
    const [preferred] = laborRelations.map((relation, index) =>
      addPay(demo, setup, record.id, role, relation, index + 1),
    )
    // Without labor relations there is no first agreement, and the role stays out of the map.
    if (preferred) pay.set(role.id, preferred)
  }
  // Workers who wait for validation or can't sign in are returned as well, so check isActive
  // before booking someone.
  return {
    id: record.id,
    record,
    user,
    region,
    industry,
    pay,
    daysOff: addAvailability(demo, record.id),
    isActive: user.signup_state === 'Complete' && !user.login_disabled,
  }
}

/**
 * Salaried is listed twice to give it more weight: half of the draws are salaried only, a quarter
 * self-employed only and a quarter both.
 */
const laborRelationChoices: LaborRelation[][] = [
  ['Salaried'],
  ['SelfEmployed'],
  ['Salaried'],
  ['Salaried', 'SelfEmployed'],
]

/** The first one signs in as "werker". */
export function addWorkers(demo: Demo, setup: WorkerSetup): DemoWorker[] {
  const { random, industries, regions, size, mailDomain } = demo
  const demoName: PersonName = { first_name: 'Daan', last_name_prefix: null, last_name: 'Vermeulen' }
  return Array.from({ length: size.workers }, (_, index) => {
    const isDemoWorker = index === 0
    // Also drawn for the demo worker, who uses neither the name nor the gender.
    const { gender, name } = inventName(demo)
    const isWaiting = !isDemoWorker && random.chance(0.03)
    // The email key is present only for the demo worker, as spreading false adds nothing. For the
    // others addUser then derives an address from the name.
    const user = addUser(
      demo,
      {
        type: 'Worker',
        name: isDemoWorker ? demoName : name,
        ...(isDemoWorker && { email: `werker@${mailDomain}` }),
        signup_state: isWaiting ? 'PendingStaffValidation' : 'Complete',
        login_disabled: !isDemoWorker && random.chance(0.02),
      },
      isDemoWorker ? { pinCode: '12345' } : {},
    )
    // The first six workers get no mentor. After them about one in ten gets an id from 1 to 5,
    // which relies on the database numbering the workers from 1.
    return addWorker(demo, setup, {
      user,
      industry: cycle(industries, index),
      region: isDemoWorker ? cycle(regions, 0) : random.pick(regions),
      gender: isDemoWorker ? 'Male' : gender,
      laborRelations: isDemoWorker ? ['Salaried'] : random.pick(laborRelationChoices),
      numberOfRoles: isDemoWorker ? 3 : random.integer(1, 2),
      mentorId: index > 5 && random.chance(0.1) ? random.integer(1, 5) : null,
    })
  })
}
