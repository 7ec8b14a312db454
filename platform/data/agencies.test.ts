/*
 * Checks the generated agencies as a whole: references lead somewhere, shifts don't overlap, and
 * prices, declarations and invoice totals agree. Most tests read the same `agencies`, built once
 * at a fixed instant, so a test that changed a record would change it for those after it. The last
 * two build agencies again, one to compare two starts and one at another scale. `agencies[0]` is
 * the main agency, on which the more detailed checks run.
 */
import { camelCase, groupBy, sortBy } from 'es-toolkit'
import { expect, test } from 'vitest'
import { relationSchema } from '@/core/store/relationSchema'
import { isExpenseComponent } from '@/domain/enums/costs'
import { getShiftAmounts } from '@/domain/rates/amounts'
import type { DeclarationComponent } from '@/domain/records/shifts'
import type { Agency } from '../agency'
import { sumAmounts, sumInvoice } from '../invoicing'
import { createPricing, toBookedRates } from '../pricing'
import { type TableName, tableNames, tableOfModelClass } from '../tables'
import { createAgencies } from './agencies'
import { demoLogins } from './demoLogins'

// half past twelve at night in Amsterdam: hardly anything has happened today
const now = () => Date.parse('2025-06-11T22:30:00Z')
/**
 * Has to move along with `now`. In UTC it is still 11 June at that instant, so code that took the
 * day from UTC would disagree with this one.
 */
const today = '2025-06-12'
const agencies = createAgencies({ scale: 'demo', now })

/** Fields whose name doesn't tell the table. */
const otherTargets: Record<string, string> = {
  audited_by_user: 'users',
  client_contract_signer_contact: 'clientContacts',
  client_salary_house: 'salaryHouses',
  copy_of_shift: 'shifts',
  model_change: 'modelChanges',
  started_by_user: 'users',
  tenant_admin_user: 'users',
  tenant_initials_signature: 'signatures',
  tenant_signature: 'signatures',
  tenant_user: 'users',
}

/**
 * Table by field name, with any path before the last dot removed. When two relations share a field
 * name the last one wins.
 */
const targetsOfSchema = Object.fromEntries(
  Object.values(relationSchema).flatMap((relations = []) =>
    relations
      .filter(({ type }) => type === 'belongsTo' || type === 'hasManyJson')
      .map(({ foreignKey, resource }) => [foreignKey.replace(/^.*\./, ''), resource]),
  ),
)

/**
 * Tries four sources, from the most certain to a guess by name. The guess turns `worker_ids` into
 * `workers`, `invoice_batch_id` into `invoiceBatches` and `template_file_id` into `files`.
 */
function findTarget(field: string, record: Record<string, unknown>): TableName | undefined {
  const name = field.replace(/_ids?(_in_concept)?$/, '')
  const modelClass = record[`${name}_type`]
  const plural = (word: string) => (word.endsWith('y') ? `${word.slice(0, -1)}ies` : `${word}s`)
  // A type field beside the id goes first, because the same field, such as `model_id`, can point
  // to another table in each record.
  const target =
    (typeof modelClass === 'string' && tableOfModelClass(modelClass)) ||
    targetsOfSchema[field] ||
    otherTargets[name] ||
    (name.endsWith('batch') ? `${camelCase(name)}es` : plural(camelCase(name.replace(/^.*_file$/, 'file'))))
  // Gives nothing for a name that is no table, and the check then reports the field.
  return tableNames.find((table) => table === target)
}

/** Every field that names records, at any depth, and that names one that isn't there. */
function findLooseEnds({ database }: Agency): string[] {
  // Collected once per table, so that each reference costs a lookup instead of a search through
  // the records.
  const ids = new Map(tableNames.map((table) => [table, new Set(database.all(table).map(({ id }) => id))]))
  const looseEnds: string[] = []
  // Components have no table of their own; they live inside declarations, so their ids are
  // gathered separately.
  const componentIds = new Set(
    database.all('declarations').flatMap(({ components }) => components.map(({ id }) => id)),
  )

  // Goes down into objects and lists alike; a list adds its index to the path, as in
  // `declarations/5.components.0`. Fields that hold ids are checked, not entered.
  function check(path: string, value: unknown): void {
    if (typeof value !== 'object' || value === null) return
    for (const [field, entry] of Object.entries(value)) {
      const fieldPath = `${path}.${field}`
      if (!/_ids?(_in_concept)?$/.test(field)) check(fieldPath, entry)
      else {
        const target = findTarget(field, value as Record<string, unknown>)
        // Without a known table `known` stays undefined, so every id in that field is reported. A
        // new kind of reference thus fails the test until `findTarget` can place it.
        const known = field.endsWith('declaration_component_id') ? componentIds : target && ids.get(target)
        // Treats a single id and a list of ids the same way. Null and undefined pass, as a
        // reference may be empty.
        for (const id of [entry].flat()) {
          if (id !== null && id !== undefined && !known?.has(id))
            looseEnds.push(`${fieldPath}: ${target} ${id}`)
        }
      }
    }
  }

  for (const table of tableNames)
    for (const record of database.all(table)) check(`${table}/${record.id}`, record)
  return looseEnds
}

test.each(agencies)('all that the records of $tenant.name refer to exists', (agency) => {
  // Ten are enough to see the pattern; one wrong table could otherwise flood the failure message.
  expect(findLooseEnds(agency).slice(0, 10)).toEqual([])
})

test('nobody works twice at one time', () => {
  for (const { database } of agencies) {
    const booked = database.all('shifts').filter(({ status }) => status === 'Booked' || status === 'Declared')
    // After sorting, comparing each shift with the one before it is enough to find whether there
    // is a clash. After a shift that ends at 17:00, one starting at 17:00 passes and one at 16:30
    // is a clash. The first shift is compared with an empty text, and nothing sorts before that.
    const clashes = Object.values(groupBy(booked, ({ worker_id }) => String(worker_id))).flatMap((shifts) =>
      sortBy(shifts, ['starts_at']).filter(
        (shift, index, all) => shift.starts_at < (all[index - 1]?.ends_at ?? ''),
      ),
    )
    expect(clashes).toEqual([])
  }
})

test('the state of each shift fits its date, its worker and its hours', () => {
  const database = agencies[0]!.database
  const declared = new Set(database.all('declarations').map(({ shift_id }) => shift_id))
  // Each case returns true for what is wrong. A shift of today may be open as well as declared,
  // and any status not named here needs a cancellation.
  const odd = database.all('shifts').filter((shift) => {
    const hasWorker = Boolean(shift.worker_id)
    switch (shift.status) {
      case 'Open':
        return hasWorker || shift.date < today
      case 'Booked':
        return !hasWorker || declared.has(shift.id)
      case 'Declared':
        return !hasWorker || !declared.has(shift.id) || shift.date > today
      default:
        return !shift.cancellation_id
    }
  })
  expect(odd).toEqual([])
})

test('every booked shift has the price that the rate rules give it', () => {
  for (const { database } of agencies) {
    const pricing = createPricing(database)
    for (const shift of database.all('shifts')) {
      // A cancelled shift gives `false` here, so the next line skips it together with shifts for
      // which no worker is found.
      const worker = shift.status !== 'Cancelled' && database.find('workers', shift.worker_id)
      if (!worker) continue
      const { worker_rate, client_rate } = shift
      // The stored rates must come out the same whether the shift is priced as booked or not.
      for (const isBooked of [true, false]) {
        const priced = toBookedRates(pricing.price(shift, worker, isBooked))
        expect(priced, `shift ${shift.id}`).toMatchObject({ worker_rate, client_rate })
      }
    }
  }
})

test('what was declared for a shift, with its corrections, is its price to the cent, as it is billed', () => {
  const { database } = agencies[0]!
  const pricing = createPricing(database)
  const declarations = groupBy(database.all('declarations'), ({ shift_id }) => shift_id)
  // Expenses are left out, because the price that the total is compared with is calculated from
  // the shift alone.
  const isForHours = ({ cost_component_id }: DeclarationComponent) =>
    !isExpenseComponent(database.find('costComponents', cost_component_id)!)
  for (const [shiftId, declared] of Object.entries(declarations)) {
    const shift = database.find('shifts', Number(shiftId))!
    // Corrections are further declarations of the same shift, so putting all components together
    // gives the net result.
    const lines = declared.flatMap(({ components }) => components).filter(isForHours)
    const price = getShiftAmounts(pricing.price(shift, database.find('workers', shift.worker_id)!, true))
    const billed = sumInvoice(lines, true)
    // The same order as `calculated` below: what the worker gets, then what the client pays
    // without and with VAT. Only the first is limited to components payable to the worker.
    const total = [
      sumAmounts(lines.filter(({ payable_to_worker }) => payable_to_worker)),
      billed.total_amount,
      billed.total_amount_including_vat,
    ]
    const calculated = [
      price.workerShiftAmount,
      price.clientShiftAmountWithoutVAT,
      price.clientShiftAmountWithVAT,
    ]
    expect(total, `shift ${shiftId}`).toEqual(calculated)
  }
})

test('nothing was written later than now, or changed before it was made', () => {
  const wrong = agencies.flatMap(({ database }) =>
    tableNames.flatMap((table) =>
      database
        .all(table)
        .filter(({ created_at, updated_at }) => {
          // Creation later than now needs no check of its own: either the update is later than now
          // too, or it lies before the creation. A record with a creation time but no update time
          // counts as wrong.
          const [created, updated] = [created_at ?? '', updated_at ?? '']
          return updated > database.now() || updated < created
        })
        .map(({ id }) => `${table}/${id}`),
    ),
  )
  expect(wrong.slice(0, 10)).toEqual([])
})

test('every synchronised table of the main agency has records', () => {
  const { database } = agencies[0]!
  // The list is exact: the test fails when another table stays empty, and also when `shiftBatches`
  // gets records.
  expect(tableNames.filter((table) => !database.all(table).length)).toEqual(['shiftBatches'])
})

test('each job has a title of its own, and a message a button to its page', () => {
  const { database } = agencies[0]!
  const titles = database.all('jobs').map(({ title }) => title.nl)
  expect(new Set(titles).size).toBe(titles.length)
  // The quotes around the address make it match as a whole; without them `/shifts/1` would also be
  // found in `/shifts/12`.
  const withoutButton = database
    .all('messages')
    .filter(
      ({ full_message_html, call_to_action_uri }) => !full_message_html?.includes(`"${call_to_action_uri}"`),
    )
  expect(withoutButton).toEqual([])
})

test('two starts give the same agencies', () => {
  // Compares tenants and records as text, in the order of `tableNames`; accounts and file contents
  // are not part of it.
  const write = (started: Agency[]) =>
    started.map(({ database, tenant }) =>
      JSON.stringify([tenant, tableNames.map((table) => database.all(table))]),
    )
  const again = write(createAgencies({ scale: 'demo', now }))
  // Compared to a boolean, so that a difference doesn't print the full text of an agency. The
  // longer time limit leaves room for building everything again.
  expect(write(agencies).every((text, index) => text === again[index])).toBe(true)
}, 20_000)

test('everyone of the demo can sign in, whatever its scale', () => {
  // Builds its own agencies, because the shared ones have the scale `demo` and the logins must
  // also exist in the smallest.
  const [{ accounts, database } = agencies[0]!] = createAgencies({ scale: 'small', now })
  for (const { email, password } of demoLogins) {
    const user = database.all('users').find((each) => each.email === email)
    expect(accounts.get(user?.id ?? 0)?.password, email).toBe(password)
  }
})
