/*
 * Builds one small set of records that refer to each other, once, when the module loads. Ids come
 * from positions in the short lists below: a person at index 0 becomes user 1, worker 1, agreement
 * 1 and relationship 1. Other records name such ids outright, like the contact with user 2 and the
 * shifts at location 1, so reordering a list changes what they point to. The lists made by the
 * rate fixtures are spread in first, and a list of the same name written out below them replaces
 * theirs.
 */
import type { User } from '@/core/auth/user'
import { toApiDate } from '@/core/dates/parse'
import {
  buildMarginFormula,
  buildResources,
  buildSalaryHouse,
  buildShift,
  buildWorkerAgreement,
  evening,
  formulaLine,
  night,
  saturday,
} from '@/domain/rates/fixtures'
import type { TestRecords } from '@/domain/store/testStore'

/**
 * `as const` keeps the rows as tuples with literal types, so that the gender reaches the workers
 * as 'Female' or 'Male' and not as any string. The second row has null for the prefix, the case of
 * a name without one.
 */
const people = [
  ['Sanne', 'de', 'Wit', 'Female'],
  ['Youssef', null, 'Amrani', 'Male'],
  ['Fleur', 'van den', 'Berg', 'Female'],
] as const

/**
 * The phone number ends in the index and not in the id, so user 2 has a number ending in 1. From
 * the eleventh person on, the index would take two digits and the number would grow longer.
 */
const users = people.map(
  ([first_name, last_name_prefix, last_name], index): User => ({
    id: index + 1,
    type: 'Worker',
    first_name,
    last_name_prefix,
    last_name,
    email: `${first_name.toLowerCase()}@vlot.example`,
    phone_number: `+3161234567${index}`,
  }),
)

/**
 * One object shared by the workers and locations; changing it in place would change it for them
 * all.
 */
const address = { street: 'Dorpsstraat', house_number: 10, house_number_suffix: 'a', city: 'Utrecht' }
/**
 * The null gives location 3 no name of its own, so that labels have such a case to show. Four
 * places are also more than the two that LocationsLabel lists by default.
 */
const places = ['Centrum', 'Noord', null, 'Oost']
/**
 * These become roles 1 to 3. The workers hold roles 1 and 2, so the third belongs to nobody.
 */
const roles = ['Verzorgende IG', 'Kok', 'Magazijnmedewerker']
/**
 * Worked out once at load, so it doesn't move along when the page stays open past midnight.
 */
const today = toApiDate('Today')

/**
 * The fixed rate follows from the id: 14 + 1 = 15 for worker 1, then 16 and 17. The 15 equals the
 * worker_rate that the sample shifts carry, so a change here calls for one there.
 */
const rates = buildResources({
  workerRateAgreements: users.map(({ id }) =>
    buildWorkerAgreement(
      { type: 'Fixed', fixed_rate: 14 + id, vat_rate: 'High' },
      { id, worker_id: id, valid_from: '2026-01-01' },
    ),
  ),
  salaryHouses: [buildSalaryHouse([evening, night, saturday])],
  marginFormulas: [
    buildMarginFormula('WorkerRate', [
      formulaLine('SalaryBase'),
      formulaLine('SalarySurcharge'),
      formulaLine('MediationPercentage', 30),
      formulaLine('CostsAmount', 1),
    ]),
  ],
})

/** A small agency for the exhibits. */
export const records: TestRecords = {
  ...Object.fromEntries(Object.entries(rates).map(([name, list]) => [name, list.map((one) => ({ ...one }))])),
  users: users.map((user) => ({ ...user })),
  workers: people.map(([, , , gender], index) => ({
    id: index + 1,
    user_id: index + 1,
    role_ids: [1, 2],
    labor_relations: ['Salaried'],
    date_of_birth: `199${index}-06-15`,
    gender,
    address,
  })),
  clients: [{ id: 7, name: 'Zorgcentrum De Linde' }],
  locations: places.map((name, index) => ({ id: index + 1, client_id: 7, name, address })),
  roles: roles.map((nl, index) => ({ id: index + 1, title: { nl }, is_archived: false })),
  jobs: [{ id: 1, title: { nl: 'Avonddiensten in de keuken' } }],
  pools: [{ id: 1, pool_type: 'Favorites', client_ids: [7] }],
  poolMembers: [{ id: 1, pool_id: 1, worker_id: 1 }],
  relationships: users.map(({ id }) => ({
    id,
    worker_id: id,
    client_id: 7,
    location_id: 1,
    status: id === 1 ? 'Active' : 'Introduced',
    number_of_worked_shifts: id === 1 ? 12 : 0,
    last_worked_shift_date: id === 1 ? today : null,
  })),
  shifts: (['Booked', 'Open', 'Cancelled'] as const).map((status, index) => ({
    ...buildShift({ id: index + 1, status, location_id: 1, worker_id: status === 'Open' ? null : 1 }),
    client: undefined,
    labor_relation: 'Salaried',
    payout_method_id: 1,
    worker_rate: 15,
    client_rate: 24.5,
  })),
  clientContacts: [{ id: 1, client_id: 7, user_id: 2, location_roles: { 1: ['View', 'Edit'] } }],
  flowConfigurations: [{ id: 1, title: 'Standaard', settings: {} }],
  messageConfigurations: [],
  tenantSettings: [],
}
