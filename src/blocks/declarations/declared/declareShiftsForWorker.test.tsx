// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import { DeclareShiftsForWorker } from './DeclareShiftsForWorker'

afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

test('who fills in the only shift hears that somebody else has declared it', async () => {
  setTenantUrlPrefix(1)
  const client = new QueryClient()
  const { id, ...attributes } = buildShift({ status: 'Booked', worker_id: 5, location_id: 3 })
  const answers = [[{ id, type: 'shifts', attributes }], []]
  vi.stubGlobal('fetch', async () => Response.json({ data: answers.shift(), included: [] }))
  const warn = vi.fn()
  const { container } = renderForUser(
    <TenantContext value={{ tenant: { id: 1 } } as SelectedTenant}>
      <FeedbackContext value={{ toast: { warn } } as unknown as Feedback}>
        <QueryClientProvider client={client}>
          <DeclareShiftsForWorker worker={{ id: 5 }} />
        </QueryClientProvider>
      </FeedbackContext>
    </TenantContext>,
    { shifts: [], locations: [], costComponents: [], shiftTypes: [], workers: [], clients: [] },
  )
  await vi.waitFor(() => expect(container.querySelector('form')).not.toBeNull())
  expect(warn).not.toHaveBeenCalled()
  await act(() => client.refetchQueries())
  await vi.waitFor(() => expect(container.querySelector('form')).toBeNull())
  expect(warn).toHaveBeenCalledOnce()
})
