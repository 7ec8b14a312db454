// @vitest-environment jsdom
import { renderHook, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useEffect } from 'react'
import { expect, onTestFinished, test, vi } from 'vitest'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import type { MissingContract } from '@/domain/contracts/missing'
import { buildShift } from '@/domain/rates/fixtures'
import type { Contract, ContractType } from '@/domain/records/contracts'
import { createTestStore } from '@/domain/store/testStore'
import { useActionQueue } from '@/ui/actions/queue/useActionQueue'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { BulkContractForm } from './BulkContractForm'
import { useCreatableMissingContracts } from './useMissingContracts'

interface RowProps {
  queueKey: string
  isCovered: boolean
  onMake: (contract: Contract) => void
}

// Vitest hoists this call above the imports, so the cards get this row in place of the real form
// and nothing is posted.
vi.mock('./MissingContractRow', () => ({
  MissingContractRow: function Row({ queueKey, isCovered, onMake }: RowProps) {
    const { registerAction, unregisterAction } = useActionQueue()
    // Without a dependency list the action is registered anew after each render, so that it calls
    // the latest onMake.
    useEffect(() => {
      // Whichever row runs, the contract is for worker 3 and type 6 from 1 March, the day before
      // the shift that startRun gives. The shift of worker 3 is thus covered, those of workers 4
      // and 5 are not.
      const made = { id: 8, contract_type_id: 6, worker_id: 3, valid_from: '2026-03-01' } as Contract
      registerAction(queueKey, async () => onMake(made))
      return () => unregisterAction(queueKey)
    })
    return isCovered ? 'covered' : 'to make'
  },
}))

/**
 * As the one type of each contract it is chosen by the card at once, so that the rows appear
 * without a click.
 */
const type = { id: 6, title: 'Type', parties: ['Worker'], settings: {} } as unknown as ContractType

/** Starts the run that makes a contract for each of the workers. */
async function startRun(workerIds: readonly number[], onRefresh: () => Promise<unknown>) {
  // Shift ids and keys follow the place in the list: of workers [3, 4, 5], worker 4 gets shift 2
  // and key '2-6'.
  const contracts = workerIds.map((worker_id, index): MissingContract => {
    const shifts = [buildShift({ id: index + 1, worker_id, date: '2026-03-02' })]
    return { key: `${index + 1}-6`, contractTypes: [type], shifts }
  })
  const { wrapper: Store } = createTestStore({
    ...{ contractTypes: [type], signingMethods: [], placements: [] },
    ...{ clients: [], workers: [], locations: [], roles: [] },
  })
  const toast = { success: vi.fn(), warn: vi.fn() }
  const { unmount } = renderInTheme(
    <FeedbackContext value={{ toast } as unknown as Feedback}>
      <Store>
        <BulkContractForm contracts={contracts} onRefresh={onRefresh} onBack={() => {}} />
      </Store>
    </FeedbackContext>,
  )
  await userEvent.click(screen.getByRole('button', { name: /^\[start/ }))
  return { toast, leave: unmount }
}

test('what a run makes covers the other rows until the store tells what is missing', async () => {
  // Resolved by hand, which keeps the refresh at the end of the run pending until the test lets it
  // go.
  let endRun = () => {}
  const refreshed = new Promise<void>((resolve) => {
    endRun = resolve
  })
  await startRun([3], () => refreshed)
  await screen.findByText('covered')
  // The contracts prop doesn't change with this refresh, so shift 1 is needed again once the made
  // contract counts as known to the store.
  endRun()
  // it was deleted since
  expect(await screen.findByText('to make')).toBeTruthy()
})

test('who leaves the page during a run reads that the others are still to be made', async () => {
  const refresh = vi.fn(async () => {})
  const { toast, leave } = await startRun([3, 4, 5], refresh)
  // Unmounting takes the actions of the rows out of the queue, but the end of the run still has to
  // be reported and followed by a refresh.
  leave()
  await vi.waitFor(() => expect(refresh).toHaveBeenCalled())
  expect(toast.success).toHaveBeenCalledOnce()
  expect(toast.warn).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(/^\[left/))
})

test('a contract that begins on the day it is made does so on a page that stayed open overnight', () => {
  // With just Date faked, real timers keep running for whatever waits on them.
  vi.useFakeTimers({ now: new Date('2026-12-31T12:00:00Z'), toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  const missing = { key: '1-6', contractTypes: [type], shifts: [buildShift({ date: '2027-01-09' })] }
  const fromToday: ContractType = {
    ...type,
    settings: { ...type.settings, default_valid_from_date_type: 'Today' },
  }
  const { wrapper } = createTestStore({ placements: [], clients: [], locations: [] })
  // Both arguments stay the same objects across the rerender, so a result remembered by them alone
  // would still say 31 December.
  const { result, rerender } = renderHook(() => useCreatableMissingContracts(missing, fromToday), { wrapper })
  expect(result.current).toMatchObject([{ valid_from: '2026-12-31' }])
  vi.setSystemTime('2027-01-04T08:00:00Z')
  rerender()
  expect(result.current).toMatchObject([{ valid_from: '2027-01-04' }])
})
