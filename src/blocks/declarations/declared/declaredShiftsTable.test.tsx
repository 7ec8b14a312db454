// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { joinDeclaredShifts } from '@/domain/declarations/declaredShifts'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import type { Declaration } from '@/domain/records/shifts'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DeclaredShiftsTable } from './DeclaredShiftsTable'

const tenant = { tenant: { id: 1 } } as SelectedTenant
const noRecords = { workers: [], locations: [], costComponents: [], users: [] }

function readShift(is_cancelled: boolean, showClientRates?: boolean): string {
  const times = { starts_at: '2026-03-06 18:00:00', ends_at: '2026-03-06 23:00:00', hours_breaktime: 0.5 }
  const declaration = {
    ...{ id: 1, shift_id: 11, components: [] },
    shift_attributes: { ...times, on_call_active_periods: [], is_cancelled },
  } as unknown as Declaration
  const shift = { ...buildShift({ status: 'Declared', ...times }), declarations: [declaration] }
  const { container } = renderForUser(
    <TenantContext value={tenant}>
      <DataProvider records={joinDeclaredShifts([shift], noRecords)}>
        <DeclaredShiftsTable inline showClientRates={showClientRates} />
      </DataProvider>
    </TenantContext>,
    { locations: [] },
  )
  return readText(container)
}

test('a day that was declared as not worked has no times', () => {
  expect(readShift(false)).toContain('18:00 - 23:00')
  const text = readShift(true)
  expect(text).toContain('Geannuleerd')
  expect(text).not.toContain('18:00')
})

test('what a client is to pay does not pass for what the worker earns', () => {
  expect(readShift(false)).toContain('[hours-amount]')
  const invoiced = readShift(false, true)
  expect(invoiced).toContain('Bedrag')
  expect(invoiced).not.toContain('[hours-amount]')
})
