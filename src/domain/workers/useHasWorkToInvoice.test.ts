// @vitest-environment jsdom
import { renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'
import { worker } from '@/domain/rates/fixtures'
import { createTestStore } from '@/domain/store/testStore'
import { useHasWorkToInvoice } from './useHasWorkToInvoice'

/**
 * The payout method alone tells the two apart: 1 is salaried and 2 self-employed in the store
 * below.
 */
const ofEmployee = { id: 1, worker_id: worker.id, status: 'Declared', payout_method_id: 1 }
const ofFreelancer = { ...ofEmployee, payout_method_id: 2 }

// The flag on the worker decides first, so the newcomer needs no freelance shift. Without the
// flag, one shift must meet three conditions: it is the worker's own, it is booked and it is paid
// as self-employed. The middle cases each break one of these.
test.each<[name: string, shift: typeof ofEmployee, isSelfEmployed: boolean, expected: boolean]>([
  ['an employee', ofEmployee, false, false],
  ['an employee who was self-employed before', ofFreelancer, false, true],
  ['an employee beside whom others are self-employed', { ...ofFreelancer, worker_id: 99 }, false, false],
  ['an employee whose freelance work was cancelled', { ...ofFreelancer, status: 'Cancelled' }, false, false],
  ['a newcomer who is self-employed', ofEmployee, true, true],
])('whether %s has work to invoice', (_, shift, is_self_employed, expected) => {
  const { wrapper } = createTestStore({
    shifts: [shift],
    payoutMethods: [
      { id: 1, labor_relation: 'Salaried' },
      { id: 2, labor_relation: 'SelfEmployed' },
    ],
    tenantSettings: [],
  })
  const { result } = renderHook(() => useHasWorkToInvoice({ ...worker, is_self_employed }), { wrapper })
  expect(result.current).toBe(expected)
})
