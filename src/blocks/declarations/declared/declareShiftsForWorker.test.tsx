// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, fireEvent, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { useKeepRecordsWhile } from '@/core/actions/vanishingRecords'
import { setTenantUrlPrefix } from '@/core/api/url'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import { DeclareShiftsForWorker } from './DeclareShiftsForWorker'

// The stubbed fetch and the tenant prefix outlive a test, so both are put back.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * Starts an action on a promise that never settles, so records are still being kept when the list
 * is read again.
 */
function EndlessAction() {
  const keepRecordsWhile = useKeepRecordsWhile()
  return (
    <button type="button" onClick={() => void keepRecordsWhile(() => new Promise(() => {}))}>
      Begin
    </button>
  )
}

/** The only shift to declare, which is gone when it is read again. */
async function renderLastShift() {
  setTenantUrlPrefix(1)
  const client = new QueryClient()
  const { id, ...attributes } = buildShift({ status: 'Booked', worker_id: 5, location_id: 3 })
  // One answer per fetch, in order: first the shift, then an empty list. A third request would get
  // no `data`, so a test can read again just once.
  const answers = [[{ id, type: 'shifts', attributes }], []]
  vi.stubGlobal('fetch', async () => Response.json({ data: answers.shift(), included: [] }))
  const warn = vi.fn()
  const { container } = renderForUser(
    <TenantContext value={{ tenant: { id: 1 } } as SelectedTenant}>
      <FeedbackContext value={{ toast: { warn } } as unknown as Feedback}>
        <QueryClientProvider client={client}>
          <DeclareShiftsForWorker worker={{ id: 5 }} />
          <EndlessAction />
        </QueryClientProvider>
      </FeedbackContext>
    </TenantContext>,
    { shifts: [], locations: [], costComponents: [], shiftTypes: [], workers: [], clients: [] },
  )
  // Looks the form up anew at each call, as it may be gone after a read.
  const findForm = () => container.querySelector('form')
  // Waits for the first answer, so that a test's own read is the one that gets the empty list.
  await vi.waitFor(() => expect(findForm()).not.toBeNull())
  return { warn, findForm, readAgain: () => client.refetchQueries() }
}

test('who fills in the only shift hears that somebody else has declared it', async () => {
  const { warn, findForm, readAgain } = await renderLastShift()
  expect(warn).not.toHaveBeenCalled()
  // This read takes the empty answer: the form goes and one warning follows.
  await act(readAgain)
  await vi.waitFor(() => expect(findForm()).toBeNull())
  expect(warn).toHaveBeenCalledOnce()
})

test('what leaves the list while it is being declared is no news', async () => {
  const { warn, findForm, readAgain } = await renderLastShift()
  // Has to come before the read, which would otherwise remove the form as in the test above.
  fireEvent.click(screen.getByText('Begin'))
  await act(readAgain)
  expect(findForm()).not.toBeNull()
  expect(warn).not.toHaveBeenCalled()
})
