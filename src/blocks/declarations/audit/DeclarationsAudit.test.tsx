// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import { expect, onTestFinished, test, vi } from 'vitest'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { toHref } from '@/core/router/location'
import { renderForUser } from '@/domain/display/testSurroundings'
import { dropStrayPresses } from '@/ui/overlays/strayPresses'
import { clickAt } from '@/ui/overlays/testClicks'
import { DeclarationsAudit } from './DeclarationsAudit'

const closings: (() => void)[] = []
const answer = vi.fn()
vi.mock('./AuditGroup', () => ({
  AuditGroup({ onClose }: { onClose: () => void }) {
    closings.push(onClose)
    return (
      <button type="button" onClick={answer}>
        The open group
      </button>
    )
  },
}))
// the real one draws only what is in sight
vi.mock('./AuditGroupList', () => ({
  AuditGroupList: ({ onOpen }: { onOpen: () => void }) => (
    <button type="button" onClick={() => onOpen()}>
      All shifts
    </button>
  ),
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

test('a double tap on a group answers nothing in there', () => {
  onTestFinished(dropStrayPresses())
  renderForUser(<DeclarationsAudit userType="Worker" />, {
    ...{ clientContacts: [], locations: [], clients: [], workers: [] },
  })
  clickAt(5000, screen.getByText('All shifts'))
  clickAt(5150, screen.getByText('The open group'), 2)
  expect(answer).not.toHaveBeenCalled()
})
