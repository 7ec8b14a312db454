// @vitest-environment jsdom
import { ThemeProvider } from '@emotion/react'
import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { SyncContext, type SyncContextValue } from '@/core/store/context'
import { buildTheme } from '@/ui/theme/theme'
import { DataContextProvider } from '../dataviews/DataContextProvider'
import { DeleteModelButton } from './DeleteModelButton'

// The stubbed globals and the tenant prefix live outside the rendered tree, so unmounting alone
// would leave them set for a following test.
afterEach(() => {
  cleanup()
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

test('a record is deleted after a yes, and everything that shows it follows before the page is left', async () => {
  // One log for requests, feedback, refetches and navigation, so that a single comparison checks
  // both what happened and in which order.
  const steps: string[] = []
  const note = (step: string) => () => void steps.push(step)
  // Read anew at each request: the first attempt gets 500, and after the reassignment below the
  // same form gets 200.
  let status = 500
  vi.stubGlobal('matchMedia', () => ({ matches: false }))
  vi.stubGlobal('fetch', async (url: string, { method }: RequestInit) => {
    // Cuts off whatever stands before `/resources`, host and tenant prefix included, so the log
    // holds just `DELETE /resources/client_contacts/7`.
    steps.push(`${method} ${new URL(url).pathname.replace(/^.*(?=\/resources)/, '')}`)
    return new Response('{}', { status })
  })
  setTenantUrlPrefix(1)
  const history = createMemoryHistory('/klanten')
  history.listen(({ pathname }) => steps.push(pathname))
  const feedback = { toast: { success: note('toast') }, showError: note('error') } as unknown as Feedback
  render(
    <ThemeProvider theme={buildTheme()}>
      <Router history={history}>
        <FeedbackContext value={feedback}>
          <SyncContext value={{ sync: note('sync') } as unknown as SyncContextValue}>
            <DataContextProvider records={[]} sortedRecords={[]} recordCount={0} refetch={note('refetch')}>
              <DeleteModelButton
                model={{ id: 7, $model: 'ClientContact' }}
                onDeleted={() => '/instellingen'}
              />
            </DataContextProvider>
          </SyncContext>
        </FeedbackContext>
      </Router>
    </ThemeProvider>,
  )
  fireEvent.click(screen.getByRole('button', { name: '[delete]' }))
  const confirm = () => fireEvent.click(screen.getByRole('button', { name: '[submit]' }))
  confirm()
  await waitFor(() => expect(steps).toContain('error'))
  // `splice(0)` returns the steps so far and empties the log, so the comparison after the second
  // attempt starts from nothing. A failed delete may not sync, refetch or navigate.
  expect(steps.splice(0)).toEqual(['DELETE /resources/client_contacts/7', 'error'])

  // The dialog is still open after the failure, so the same button can be pressed again without
  // reopening it.
  status = 200
  confirm()
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
  // The refetch must come before the new address, since the data context that offers it belongs to
  // the page being left.
  expect(steps).toEqual(['DELETE /resources/client_contacts/7', 'sync', 'refetch', 'toast', '/instellingen'])
})
