// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { OpenShiftByIdPopover } from './OpenShiftByIdPopover'
import { OpenUrlPopover } from './OpenUrlPopover'
import { ShiftInspectorSearchPopover } from './ShiftInspectorSearchPopover'

/**
 * The search part belongs to the comparison: an unchanged address shows that nothing was opened
 * and the page number was not lost either.
 */
const start = '/start?page=2'

// Only the full link leads somewhere, and only its path is kept, without tab=2. The two texts that
// are not full links leave the address alone but do close the popover, while empty input keeps it
// open.
test.each([
  { typed: 'https://elders.example/klanten/5?tab=2#top', opens: '/klanten/5', isOpen: false },
  { typed: 'klanten/5', opens: start, isOpen: false },
  { typed: 'localhost:3000/klanten/5', opens: start, isOpen: false },
  { typed: '', opens: start, isOpen: true },
])('the link "$typed" opens $opens', async ({ typed, opens, isOpen }) => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  const { history } = renderInTheme(<OpenUrlPopover />)
  fireEvent.keyDown(document.body, { key: '$', shiftKey: true })
  await userEvent.keyboard(`${typed}{Enter}`)
  expect(history.location.pathname + history.location.search).toBe(opens)
  expect(screen.queryByRole('textbox') !== null).toBe(isOpen)
  // One warning is due for text that could not be opened: none for the good link, none for the
  // empty input, which is not tried at all.
  expect(warn).toHaveBeenCalledTimes(typed && opens === start ? 1 : 0)
  warn.mockRestore()
})

test('a shift opens by its number, in a tab of its own', async () => {
  const { history } = renderInTheme(<OpenShiftByIdPopover />)
  fireEvent.keyDown(document.body, { key: '#', shiftKey: true })
  // Enter on the empty field must neither navigate nor close the popover, as the next line of
  // typing still needs the field.
  await userEvent.keyboard('{Enter}')
  expect(history.location.pathname).toBe('/start')
  await userEvent.keyboard('1234{Enter}')
  expect(history.location).toMatchObject({
    pathname: '/diensten/inspecteren/1234',
    state: { tabId: expect.any(String) },
  })
  expect(screen.queryByRole('textbox')).toBeNull()
})

/**
 * Both times are derived from the date, so that each shift lies within the day it is listed under.
 */
const buildShift = (id: number, date: string, status: string, location_id: number) => ({
  ...{ id, date, status, location_id },
  ...{ starts_at: `${date} 09:00:00`, ends_at: `${date} 17:00:00` },
})

// Shifts 1, 2 and 4 share a day, 2 is cancelled and 3 falls on the next day, so each filter has
// something to leave out.
test('the shifts of a day, by a part of their texts', async () => {
  const { wrapper: Store } = createTestStore({
    shifts: [
      buildShift(1, '2026-03-09', 'Open', 1),
      buildShift(2, '2026-03-09', 'Cancelled', 2),
      buildShift(3, '2026-03-10', 'Open', 1),
      buildShift(4, '2026-03-09', 'Open', 2),
    ],
    locations: [
      { id: 1, name: 'Bakkerij' },
      { id: 2, name: 'Ziekenhuis Zoë' },
    ],
    workers: [],
    roles: [],
  })
  const { history } = renderInTheme(
    <Store>
      <ShiftInspectorSearchPopover />
    </Store>,
  )
  // The last part of a link's path is the shift's id, which makes the hits and their order easy to
  // compare.
  const listHits = () =>
    screen.queryAllByRole('link').map((link) => link.getAttribute('href')?.split('/').at(-1))
  fireEvent.keyDown(document.body, { key: '/', ctrlKey: true })
  const date = screen.getByRole('combobox')
  const text = screen.getByRole('textbox')
  expect(text).toHaveProperty('disabled', true)
  await userEvent.type(date, '09-03-2026{Enter}')
  expect(listHits()).toEqual(['1', '4'])
  await userEvent.click(screen.getByRole('switch'))
  expect(listHits()).toEqual(['1', '2', '4'])

  // The first word lacks a letter and the second lacks the diaeresis of "Zoë"; both must still
  // find the two shifts at that location.
  await userEvent.type(text, 'zikenhuis')
  expect(listHits()).toEqual(['2', '4'])
  await userEvent.clear(text)
  await userEvent.type(text, 'zoe')
  expect(listHits()).toEqual(['2', '4'])
  await userEvent.clear(date)
  await userEvent.keyboard('{Enter}')
  expect(screen.getByText('[select-date]')).toBeTruthy()

  // the Tab key goes to what the date has just opened
  await userEvent.type(date, '09-03-2026{Tab}')
  expect(document.activeElement).toBe(text)
  // "zoe" is still in the text field, but the toggle for cancelled shifts started over with the
  // new day. That leaves shift 4 as the single hit, and the arrow wraps around to it.
  await userEvent.keyboard('{ArrowDown}{Enter}')
  expect(history.location.pathname).toBe('/diensten/inspecteren/4')
})

// The store is empty, so the ordinary message would be that nothing was found; for a day this old
// the cutoff notice has to take its place.
test('a day from before the shifts that are at hand leads to the table with all of them', async () => {
  const { wrapper: Store } = createTestStore({ shifts: [], locations: [], workers: [], roles: [] })
  renderInTheme(
    <Store>
      <AuthContext value={{ isStaff: true } as Authentication}>
        <ShiftInspectorSearchPopover />
      </AuthContext>
    </Store>,
  )
  fireEvent.keyDown(document.body, { key: '/', ctrlKey: true })
  await userEvent.type(screen.getByRole('combobox'), '09-03-2024{Enter}')
  expect(screen.getByText(/\[before-cutoff\]/)).toBeTruthy()
  expect(screen.queryByText('[not-found]')).toBeNull()
})
