// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import type { Action } from '../actions/action'
import { FeedbackProvider } from '../feedback/FeedbackProvider'
import { renderInTheme } from '../primitives/renderInTheme'
import { ContextMenuPanel } from './ContextMenuPanel'
import { type MenuEntry, tidyDividers } from './menuEntries'

/**
 * Bare keys are enough: `tidyDividers` only asks whether an entry, or the one before it, is '-'.
 */
const [one, other]: [Action, Action] = [{ key: 'one' }, { key: 'other' }]

// In the second case the filter drops index 0, index 1 and the last divider, which leaves [one,
// '-']; the cut at the end then takes the divider that closes the list.
test.each<{ entries: MenuEntry[]; shown: MenuEntry[] }>([
  { entries: [one, '-', '-', other], shown: [one, '-', other] },
  { entries: ['-', '-', one, '-', '-'], shown: [one] },
  { entries: ['-'], shown: [] },
])('dividers stand only between rows', ({ entries, shown }) => {
  expect(tidyDividers(entries)).toEqual(shown)
})

test('a menu waits for its entries, asks, runs and then closes', async () => {
  const [onAction, onSelectItem] = [vi.fn(), vi.fn()]
  // Holds the promise's resolver once the panel has called `loadEntries`, so the test decides when
  // loading ends.
  let showEntries: (entries: MenuEntry[]) => void = () => {}
  const loadEntries = () => new Promise<MenuEntry[]>((resolve) => (showEntries = resolve))
  renderInTheme(
    <FeedbackProvider>
      <ContextMenuPanel items={loadEntries} onSelectItem={onSelectItem} />
    </FeedbackProvider>,
  )
  screen.getByRole('status')
  // The awaited `act` lets the promise's callbacks and the render they cause finish before the
  // queries below.
  await act(async () =>
    showEntries([{ label: 'Delete', confirmMessage: 'Sure?', onAction }, <b key="b">Own</b>]),
  )
  expect(screen.queryByRole('status')).toBeNull()
  screen.getByText('Own')

  // Enter on the row only brings up the question, as the entry has a `confirmMessage`; the action
  // waits for the answer.
  await userEvent.keyboard('{ArrowDown}{Enter}')
  expect(onAction).not.toHaveBeenCalled()
  await userEvent.click(screen.getByRole('button', { name: '[yes]' }))
  expect(onAction).toHaveBeenCalledOnce()
  expect(onSelectItem).toHaveBeenCalledOnce()
})

test('a row that is clicked twice runs once', async () => {
  // Replaced on each run of `onAction`, whose promise stays pending until this is called.
  let finish = () => {}
  const onAction = vi.fn(() => new Promise<void>((resolve) => (finish = resolve)))
  renderInTheme(
    <FeedbackProvider>
      <ContextMenuPanel items={[{ label: 'Copy', onAction }]} />
    </FeedbackProvider>,
  )
  const row = screen.getByRole('button', { name: 'Copy' })
  // The second click falls while the first run is pending, so it doesn't count; after `finish` the
  // row accepts a click again.
  await userEvent.dblClick(row)
  expect(onAction).toHaveBeenCalledOnce()
  await act(async () => finish())
  await userEvent.click(row)
  expect(onAction).toHaveBeenCalledTimes(2)
})
