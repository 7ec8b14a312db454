// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { toHref } from '@/core/router/location'
import { renderForUser } from '@/domain/display/testSurroundings'
import { DeclarationsAudit } from './DeclarationsAudit'

const closings: (() => void)[] = []
vi.mock('./AuditGroup', () => ({
  AuditGroup({ onClose }: { onClose: () => void }) {
    closings.push(onClose)
    return 'The open group'
  },
}))
vi.mock('./useShiftsWithApprovableDeclarations', () => {
  const shifts = [{ id: 1, location_id: 12, worker_id: 5 }]
  return { useShiftsWithApprovableDeclarations: () => ({ shifts, refetch: async () => {} }) }
})

test('hours that are sent late close their own group, and none of another client', () => {
  const history = createMemoryHistory('/klanten/1/uren?groep=alle')
  renderForUser(
    <Router history={history}>
      <DeclarationsAudit userType="Staff" />
    </Router>,
    { clientContacts: [], locations: [], clients: [], workers: [] },
  )
  const closeFirst = closings.at(-1)!
  act(() => history.push('/klanten/2/uren?groep=alle'))
  act(closeFirst)
  expect(toHref(history.location)).toBe('/klanten/2/uren?groep=alle')
  act(closings.at(-1)!)
  expect(screen.queryByText('The open group')).toBeNull()
})
