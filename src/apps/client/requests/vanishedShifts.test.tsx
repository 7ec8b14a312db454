// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { fireEvent, screen } from '@testing-library/react'
import { type ReactNode, useState } from 'react'
import { expect, test } from 'vitest'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { renderForUser } from '@/domain/display/testSurroundings'
import { buildShift, worker } from '@/domain/rates/fixtures'
import { ClientBookingForm } from '../booking/ClientBookingForm'
import { CancelRequestShiftsForm } from './CancelRequestShiftsForm'
import type { ClientRequest } from './model/clientRequest'

const show = (content: ReactNode, records = {}, address = '/') =>
  renderForUser(
    <QueryClientProvider client={new QueryClient()}>
      <TenantContext value={{ tenant: { id: 1 } } as SelectedTenant}>
        <Router history={createMemoryHistory(address)}>{content}</Router>
      </TenantContext>
    </QueryClientProvider>,
    { ...{ shifts: [], workers: [], locations: [], clientContacts: [], ...records } },
    { type: 'Client' },
  )

const all = [1, 2, 3].map((id) => buildShift({ id }))

function CancelPage() {
  const [shifts, setShifts] = useState(all)
  return (
    <>
      <button type="button" onClick={() => setShifts(all.slice(1))}>
        Boek de eerste
      </button>
      <CancelRequestShiftsForm request={{ title: 'Kok', shifts } as unknown as ClientRequest} />
    </>
  )
}

test('a shift that is booked in the meantime is not called off with the others', () => {
  show(<CancelPage />)
  fireEvent.click(screen.getAllByRole('checkbox')[0]!)
  const submit = screen.getByRole('button', { name: /Diensten annuleren/ })
  expect(submit.textContent).toContain('(3)')
  fireEvent.click(screen.getByRole('button', { name: 'Boek de eerste' }))
  expect(submit.textContent).toContain('(2)')
})

test('whoever comes from a shift to call it off finds that one chosen', () => {
  show(<CancelPage />, {}, '/#selectie=[2]')
  expect(screen.getByRole('button', { name: /Diensten annuleren/ }).textContent).toContain('(1)')
})

test('who comes back to a booking that was made isn’t asked to make it again', () => {
  const shifts = [buildShift({ id: 7, status: 'Booked' })]
  show(<ClientBookingForm selection={[{ workerId: worker.id, shiftIds: [7] }]} />, {
    shifts,
    workers: [worker],
  })
  expect(screen.getByText(/staan niet meer open/)).toBeTruthy()
  expect(screen.queryByRole('button', { name: 'Diensten boeken' })).toBeNull()
})
