// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useEffect } from 'react'
import { expect, test, vi } from 'vitest'
import type { MissingContract } from '@/domain/contracts/missing'
import { buildShift } from '@/domain/rates/fixtures'
import type { Contract, ContractType } from '@/domain/records/contracts'
import { createTestStore } from '@/domain/store/testStore'
import { useActionQueue } from '@/ui/actions/queue/useActionQueue'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { BulkContractForm } from './BulkContractForm'

interface RowProps {
  queueKey: string
  isCovered: boolean
  onMake: (contract: Contract) => void
}

vi.mock('./MissingContractRow', () => ({
  MissingContractRow: function Row({ queueKey, isCovered, onMake }: RowProps) {
    const { registerAction } = useActionQueue()
    useEffect(() => {
      const made = { id: 8, contract_type_id: 6, worker_id: 3, valid_from: '2026-03-01' } as Contract
      registerAction(queueKey, async () => onMake(made))
    })
    return isCovered ? 'covered' : 'to make'
  },
}))

test('what a run makes covers the other rows until the store tells what is missing', async () => {
  const type = { id: 6, title: 'Type', parties: ['Worker'], settings: {} } as unknown as ContractType
  const shifts = [buildShift({ id: 1, worker_id: 3, date: '2026-03-02' })]
  const missing: MissingContract = { key: '1-6', contractTypes: [type], shifts }
  const { wrapper: Store } = createTestStore({
    ...{ contractTypes: [type], signingMethods: [], placements: [] },
    ...{ clients: [], workers: [], locations: [], roles: [] },
  })
  let endRun = () => {}
  const refreshed = new Promise<void>((resolve) => {
    endRun = resolve
  })
  renderInTheme(
    <Store>
      <BulkContractForm contracts={[missing]} onRefresh={() => refreshed} onBack={() => {}} />
    </Store>,
  )
  await userEvent.click(screen.getByRole('button', { name: '[start]' }))
  await screen.findByText('covered')
  endRun()
  // it was deleted since
  expect(await screen.findByText('to make')).toBeTruthy()
})
