// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import type { User } from '@/core/auth/user'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { joinDeclaredShifts } from '@/domain/declarations/declaredShifts'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { Declaration } from '@/domain/records/shifts'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DeclaredShiftsTable } from './DeclaredShiftsTable'

const tenant = { tenant: { id: 1 } } as SelectedTenant
/**
 * Nothing to join with: names and cost components don't matter to the tests that use this as it
 * is.
 */
const noRecords = { workers: [], locations: [], costComponents: [], users: [] }

interface Situation {
  is_cancelled?: boolean
  showClientRates?: boolean
  user?: Partial<User>
  flowSettings?: FlowConfiguration['settings']
  fields?: Partial<Declaration>
}

/**
 * Renders one declared shift and returns the text of the table. `readShift({})` is the plain case:
 * not cancelled, and with the amounts of the worker.
 */
function readShift({ is_cancelled, showClientRates, user, flowSettings, fields }: Situation): string {
  const times = { starts_at: '2026-03-06 18:00:00', ends_at: '2026-03-06 23:00:00', hours_breaktime: 0.5 }
  // `fields` is spread last and can replace anything above it. The declaration repeats the times
  // of the shift, so the expected 18:00 - 23:00 holds for both.
  const declaration = {
    ...{ id: 1, shift_id: 11, components: [] },
    shift_attributes: { ...times, on_call_active_periods: [], is_cancelled },
    ...fields,
  } as unknown as Declaration
  const shift = { ...buildShift({ status: 'Declared', ...times }), declarations: [declaration] }
  const { container } = renderForUser(
    <TenantContext value={tenant}>
      <DataProvider records={joinDeclaredShifts([shift], noRecords)}>
        <DeclaredShiftsTable inline showClientRates={showClientRates} />
      </DataProvider>
    </TenantContext>,
    { locations: [], flowConfigurations: [{ id: 1, settings: flowSettings }] },
    user,
  )
  return readText(container)
}

test('a day that was declared as not worked has no times', () => {
  expect(readShift({})).toContain('18:00 - 23:00')
  // The declaration still has its times here, so it is the flag that hides them.
  const text = readShift({ is_cancelled: true })
  expect(text).toContain('[not-worked]')
  expect(text).not.toContain('18:00')
})

test('what a client is to pay does not pass for what the worker earns', () => {
  expect(readShift({})).toContain('[hours-amount]')
  const invoiced = readShift({ showClientRates: true })
  expect(invoiced).toContain('Bedrag')
  expect(invoiced).not.toContain('[hours-amount]')
})

test('a night tells which part of its amount is surcharges, and the total is of all days', () => {
  // Gets the ids 1 and 2, which the components below refer to by their place in the array.
  const costComponents = ['SalaryBase', 'SalarySurcharge'].map((type, index) => ({ id: index + 1, type }))
  // Two nights of 8 hours at 20.00, or 160.00 each. The first has another 40.00 of surcharges, the
  // second a surcharge of 0.
  const shifts = [40, 0].map((surcharge, id) => {
    const components = [160, surcharge].map((amount, index) => ({
      ...{ id: index, cost_component_id: index + 1, quantity: 8, amount_per_unit: amount / 8, amount },
    }))
    const declaration = { id, shift_id: id, components, shift_attributes: {} } as unknown as Declaration
    return { ...buildShift({ id, status: 'Declared' }), declarations: [declaration] }
  })
  const { container } = renderForUser(
    <TenantContext value={tenant}>
      <DataProvider records={joinDeclaredShifts(shifts, { ...noRecords, costComponents } as never)}>
        <DeclaredShiftsTable inline />
      </DataProvider>
    </TenantContext>,
    { locations: [], flowConfigurations: [] },
  )
  const amounts = readText(container).match(/\d+,\d\d/g)
  // Per row: hourly rate, amount, surcharges if there are any, expenses. The first comes to 160 +
  // 40 = 200, the second to 160 without a surcharge line. The last row holds the totals, 200 + 160
  // = 360, with no rate and no surcharges.
  expect(amounts).toEqual([
    ...['20,00', '200,00', '40,00', '0,00'],
    ...['20,00', '160,00', '0,00'],
    ...['360,00', '0,00'],
  ])
})

const correction = { is_correction: true, approval_required_from_user_type: 'Worker' } as const
const approved = { approved_at: '2026-03-07 10:00:00' }
/**
 * A correction that was turned down: it still names the worker as the one to approve, but must no
 * longer ask for an answer.
 */
const refused = { ...correction, rejected_at: '2026-03-07 10:00:00', is_disputed: true }

// The agency setting changes only the case without fields, from pencil to lock; answering a
// correction stays possible.
test.each<[whoDeclares: 'worker' | 'agency', fields: Partial<Declaration>, icon: string]>([
  ['worker', {}, '<pencil>'],
  ['worker', correction, '<marker>'],
  ['worker', approved, '<lock>'],
  ['worker', refused, '<lock>'],
  ['agency', {}, '<lock>'],
  ['agency', correction, '<marker>'],
  ['agency', approved, '<lock>'],
])('of hours that the %s declares, a worker can do what is left: %j', (whoDeclares, fields, icon) => {
  const flowSettings = { workersCannotAccessDeclarations: whoDeclares === 'agency' }
  const text = readShift({ fields, flowSettings, user: { type: 'Worker' } })
  // Takes the first of the three icons. If there is none, the empty string fails the comparison.
  expect(text.match(/<(pencil|marker|lock)>/)?.[0] ?? '').toBe(icon)
})

test.each<[fields: Partial<Declaration>, reason: string]>([
  [approved, 'declaration-approved'],
  [refused, 'declaration-disputed'],
  [{ ...correction, approval_required_from_user_type: 'Client' }, 'correction-for-client'],
  [{ ...correction, approval_required_from_user_type: 'Staff' }, 'correction-for-agency'],
])('hours that a worker can no longer change say why: %j', (fields, reason) => {
  readShift({ fields, user: { type: 'Worker' } })
  // The lock is found as a button named by its tooltip title, which shows here as the key of the
  // text in brackets.
  expect(screen.queryByRole('button', { name: `[${reason}.title]` })).not.toBeNull()
})
