// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import type { ComponentProps } from 'react'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { UserType } from '@/core/auth/user'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { toHref } from '@/core/router/location'
import { renderForUser } from '@/domain/display/testSurroundings'
import { dropStrayPresses } from '@/ui/overlays/strayPresses'
import { clickAt } from '@/ui/overlays/testClicks'
import type { AuditGroup } from './AuditGroup'
import { DeclarationsAudit } from './DeclarationsAudit'

type GroupProps = ComponentProps<typeof AuditGroup>
/**
 * Collects the props of every render of the open group, so that tests can call its callbacks
 * directly. It isn't emptied between tests, so take the last entry, and only after the group has
 * been rendered. An older entry serves to call a callback that has since gone stale.
 */
const groups: GroupProps[] = []
const answer = vi.fn()
vi.mock('./AuditGroup', () => ({
  AuditGroup(props: GroupProps) {
    groups.push(props)
    return (
      <button type="button" onClick={answer}>
        The open group
      </button>
    )
  },
}))
// the real one draws only what is in sight
vi.mock('./AuditGroupList', () => ({
  // Calls onOpen without a group, as the card for all shifts does.
  AuditGroupList: ({ onOpen }: { onOpen: () => void }) => (
    <button type="button" onClick={() => onOpen()}>
      All shifts
    </button>
  ),
}))
/**
 * Makes a shift with one declaration of the same id. The date has room for one digit only: id 2
 * gives 2026-03-02. Another updated_at makes the hours count as changed, while worker and location
 * ids are the same for all.
 */
const declare = (id: number, updated_at = 'early') => ({
  ...{ id, location_id: 12, worker_id: 5, date: `2026-03-0${id}`, declarations: [{ id, updated_at }] },
  worker: { user: { first_name: `Worker${id}` } },
})
/**
 * Hoisted because the mock below is moved above the imports. Tests replace the shifts to play a
 * change on the server, which is seen at the next render, as refetch itself does nothing.
 */
const server = vi.hoisted(() => ({ shifts: [] as object[] }))
vi.mock('./useShiftsWithApprovableDeclarations', () => ({
  useShiftsWithApprovableDeclarations: () => ({ shifts: server.shifts, refetch: async () => {} }),
}))
// A new array for each test, so that one test may push to it without touching the next.
beforeEach(() => {
  server.shifts = [declare(1), declare(2)]
})

/**
 * Renders the page as user 7, by default with all shifts open from the start through the address.
 * The declarations are what the store knows, apart from what the server gives.
 */
function show(
  history = createMemoryHistory('/uren?groep=alle'),
  userType: UserType = 'Client',
  declarations: { id: number }[] = [],
  clientContacts: { id: number; [key: string]: unknown }[] = [],
) {
  renderForUser(
    <Router history={history}>
      <DeclarationsAudit userType={userType} />
    </Router>,
    { clientContacts, locations: [], clients: [], workers: [], declarations },
    { id: 7, type: userType },
  )
}

test('hours that are sent late close their own group, and none of another client', () => {
  const history = createMemoryHistory('/klanten/1/uren?groep=alle')
  show(history, 'Staff')
  // Kept from the first page, so it still closes over that path when it is called on the second.
  const closeFirst = groups.at(-1)!.onClose
  act(() => history.push('/klanten/2/uren?groep=alle'))
  act(closeFirst)
  // The paths differ, 1 against 2, so the late call leaves the address alone. The current callback
  // does close the group.
  expect(toHref(history.location)).toBe('/klanten/2/uren?groep=alle')
  act(groups.at(-1)!.onClose)
  expect(screen.queryByText('The open group')).toBeNull()
})

test('after a refusal the hours that changed are named, and no new ones are sent along', async () => {
  show()
  const { onRefused, onChanged } = groups.at(-1)!
  // Shift 2 goes from "early" to "late" and is named. Shift 3 wasn't in the group when it opened,
  // so it is neither sent along nor named.
  server.shifts = [declare(1), declare(2, 'late'), declare(3)]
  await act(async () => {
    onChanged()
    onRefused([])
  })
  expect(groups.at(-1)!.group.shifts.map(({ id }) => id)).toEqual([1, 2])
  expect(screen.getAllByText(/^Worker/).map(({ textContent }) => textContent)).toEqual(['Worker2'])
})

test('of refused corrections only those are lost that weren’t saved when they were sent again, with or without an answer', async () => {
  // Correction ids start above those of the declarations: shift 1 gets 11, which is newer than its
  // declaration 1, as a saved correction has to be.
  const correct = (shift_id: number, created_by_user_id: number) => ({
    ...{ id: 10 + shift_id, shift_id, is_correction: true, created_by_user_id },
  })
  server.shifts.push(declare(3))
  // of the third the store hasn't heard yet
  const waiting = { id: 3, shift_id: 3, approval_required_from_user_type: 'Client' }
  show(undefined, undefined, [waiting, correct(1, 7), correct(2, 8)])
  const { group, onRefused, onChanged } = groups.at(-1)!
  // With all three gone from the server, the store decides. User 7 made the correction of shift 1,
  // so it was saved; that of shift 2 is by user 8, so it is lost; shift 3 still waits there, so
  // nothing is claimed about it.
  server.shifts = []
  await act(async () => {
    onChanged()
    onRefused(group.shifts)
  })
  expect(screen.getAllByText(/^Worker/).map(({ textContent }) => textContent)).toEqual(['Worker2'])
})

test('of refused corrections those are named that the contact may no longer make', async () => {
  const elsewhere = { ...declare(2), location_id: 13 }
  server.shifts = [declare(1), elsewhere]
  // The contact belongs to user 7 and may approve at location 13 only. Shift 1 is at 12, so its
  // correction is told as forbidden, and shift 2 stays open.
  show(undefined, undefined, [], [{ id: 4, user_id: 7, location_roles: { 13: ['DeclarationApproval'] } }])
  const { group, onRefused, onChanged } = groups.at(-1)!
  server.shifts = [elsewhere]
  await act(async () => {
    onChanged()
    onRefused(group.shifts.slice(0, 1))
  })
  expect(groups.at(-1)!.group.shifts).toEqual([elsewhere])
  expect(screen.getByText('Worker1')).toBeTruthy()
  expect(screen.getByText(/^Je mag deze uren niet meer goedkeuren/)).toBeTruthy()
})

test('hours that changed after someone had left their correction unsent are named', () => {
  show()
  const { group, onDropped } = groups.at(-1)!
  // Only shift 2 is dropped. Its declarations are emptied before the comparison, so it differs
  // from what shows now even though the server changed nothing.
  act(() => onDropped(group.shifts.slice(1)))
  expect(screen.getAllByText(/^Worker/).map(({ textContent }) => textContent)).toEqual(['Worker2'])
})

test.each([
  ['while it is open', [declare(1), declare(2)]],
  ['before its page was reloaded', []],
])(
  'once others have answered all of its hours, %s, a group opens for no new ones by itself',
  async (_, shifts) => {
    server.shifts = shifts
    const history = createMemoryHistory('/uren?groep=alle')
    show(history)
    server.shifts = [declare(3)]
    // Without shifts no group was rendered here, and the last entry would be from another test; a
    // new hash makes the page render again instead.
    if (shifts.length) await act(async () => groups.at(-1)!.onChanged())
    else act(() => history.replace({ ...history.location, hash: '#again' }))
    // Only shift 3 is left and it wasn't in the group, so nothing remains of what was opened, and
    // the list shows in its place.
    expect(screen.queryByText('The open group')).toBeNull()
    expect(toHref(history.location)).not.toContain('groep')
    // a new step each time would keep everyone from going back past it
    expect(history.canGoBack).toBe(false)
  },
)

test('a double tap on a group answers nothing in there', () => {
  // dropStrayPresses is called right away, and what it returns is run when the test ends, also if
  // it fails.
  onTestFinished(dropStrayPresses())
  renderForUser(<DeclarationsAudit userType="Worker" />, {
    ...{ clientContacts: [], locations: [], clients: [], workers: [], declarations: [] },
  })
  clickAt(5000, screen.getByText('All shifts'))
  // The open group has taken the place of the list by now, so the second press of the double tap
  // would land on its button.
  clickAt(5150, screen.getByText('The open group'), 2)
  expect(answer).not.toHaveBeenCalled()
})
