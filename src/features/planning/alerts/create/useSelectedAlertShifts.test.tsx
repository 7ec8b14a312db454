// @vitest-environment jsdom
import { renderHook } from '@testing-library/react'
import { atom } from 'jotai'
import { expect, test } from 'vitest'
import { buildShift } from '@/domain/rates/fixtures'
import type { Shift } from '@/domain/records/shifts'
import { createTestStore } from '@/domain/store/testStore'
import { ShiftAlertWizardContext } from './alertWizard'
import { useSelectedAlertShifts } from './useSelectedAlertShifts'

// The pool counts only when a shift has the audience `Pool`; an id on its own is ignored. In the
// last row one of two shifts is for the pool, so the pool still applies, but the audience isn't
// uniform.
test.each<[Partial<Shift>[], { pool: number | undefined; isUniform: boolean }]>([
  // forms keep a pool at hand for shifts that everyone sees
  [[{ audience_pool_id: 4 }, {}], { pool: undefined, isUniform: true }],
  [[{ audience: 'Pool', audience_pool_id: 4 }], { pool: 4, isUniform: true }],
  [[{ audience: 'Pool', audience_pool_id: 4 }, { audience_pool_id: 4 }], { pool: 4, isUniform: false }],
])('an alert about %j is for %o', (given, expected) => {
  // The index serves as id, so the ids are 0 and 1.
  const shifts = given.map((fields, id) => buildShift({ id, ...fields }))
  const { wrapper: Store } = createTestStore({ pools: [{ id: 4 }], locations: [], clients: [] })
  // Stands in for the provider of the wizard. All shifts start out selected, so the hook judges
  // every shift of the row.
  const wizard = {
    shifts,
    hiddenCount: 0,
    currentStep: 'shifts' as const,
    setCurrentStep: () => {},
    atoms: { selectedShiftIds: atom(shifts.map(({ id }) => id)), selectedWorkerIds: atom<number[]>([]) },
  }
  // The hook reads both the records and the wizard, so it needs both providers around it.
  const { result } = renderHook(useSelectedAlertShifts, {
    wrapper: ({ children }) => (
      <Store>
        <ShiftAlertWizardContext value={wizard}>{children}</ShiftAlertWizardContext>
      </Store>
    ),
  })
  const { audiencePool, audienceIsUniform } = result.current
  expect({ pool: audiencePool?.id, isUniform: audienceIsUniform }).toEqual(expected)
})
