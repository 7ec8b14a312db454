// @vitest-environment jsdom
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { shell } from '@/core/device/shell'
import { useSafeArea } from '@/core/device/useSafeArea'
import type { Insets } from '@/core/layout/layoutState'
import { renderInTheme } from '../primitives/renderInTheme'
import { Modal } from '../windows/Modal'
import { breakpointOfWidth, compareBreakpoints, useWindowSize } from './breakpoints'
import { LayoutProvider } from './LayoutProvider'

test('each breakpoint begins at its exact width', () => {
  // Each threshold is tested from both sides: 540, 1024, 1400 and 1800 are the first widths of
  // their range, and one pixel less still belongs to the range before it. 5000 shows that the last
  // range has no upper end.
  const widths = [539, 540, 1023, 1024, 1399, 1400, 1799, 1800, 5000]
  expect(widths.map(breakpointOfWidth)).toEqual(['sm', 'md', 'md', 'lg', 'lg', 'xl', 'xl', 'xxl', 'xxl'])
  // Equal breakpoints tell the two forms apart: 'md' isn't below 'md', but it is 'OrBelow'.
  expect(compareBreakpoints('md', 'Below', 'md')).toBe(false)
  expect(compareBreakpoints('md', 'OrBelow', 'md')).toBe(true)
  expect(compareBreakpoints('xl', 'OrAbove', 'lg')).toBe(true)
})

test('the window’s size is followed', () => {
  render(<LayoutProvider>page</LayoutProvider>)
  // The hook runs in a tree of its own beside the provider, not under it, so the size can't reach
  // it through a React context that the provider sets.
  const { result } = renderHook(useWindowSize)
  act(() => {
    // Setting the width in jsdom fires no event, so the test sends the one a browser would.
    window.innerWidth = 333
    window.dispatchEvent(new Event('resize'))
  })
  expect(result.current.width).toBe(333)
})

test('on an iPhone the safe area is followed; the page’s variables keep the first one', async () => {
  const first = { top: 47, right: 0, bottom: 34, left: 0 }
  // Stays undefined until the provider subscribes through the fake shell. Without a subscription
  // `change?.` does nothing, and the check on the left inset fails.
  let change: ((insets: Insets) => void) | undefined
  const stop = vi.fn()
  Object.assign(shell, {
    platform: 'ios',
    getSafeAreaInsets: async () => first,
    onSafeAreaChange: (listener: typeof change) => {
      change = listener
      return stop
    },
  })
  const { unmount } = render(<LayoutProvider>page</LayoutProvider>)
  const { result } = renderHook(() => useSafeArea())
  // The first insets come from a promise; this lets it settle, and React draw the result, before
  // anything is read.
  await act(async () => {})
  expect(result.current).toEqual(first)
  // As if the phone was turned on its side: the 47 pixels move from the top to the left. The hook
  // follows, while the page's variable still says 47px for the top.
  act(() => change?.({ ...first, top: 0, left: 47 }))
  expect(result.current.left).toBe(47)
  expect(document.documentElement.style.getPropertyValue('--safe-area-top')).toBe('47px')
  unmount()
  expect(stop).toHaveBeenCalled()
})

test('a button that moves away under the pointer still gets its click', () => {
  // The mouse goes down at 0, 0, so `x` is also how far the pointer has moved when the click
  // comes.
  const press = (start: Element, end: Element, x = 0) => {
    fireEvent.mouseDown(start)
    fireEvent.click(end, { clientX: x })
  }
  const save = vi.fn()
  const handleAround = vi.fn()
  render(
    <LayoutProvider>
      {/* biome-ignore lint/a11y: stands for the page, which gets what falls beside the button */}
      <div
        data-testid="page"
        onClick={({ target, currentTarget }) => target === currentTarget && handleAround()}
      >
        <form onSubmit={(event) => save(event.preventDefault())}>
          <button type="submit">Opslaan</button>
        </form>
      </div>
    </LayoutProvider>,
  )
  const [page, button] = [screen.getByTestId('page'), screen.getByRole('button')]
  // The click falls on the page but counts for the button, which submits the form. With the
  // ordinary press after it that makes two saves; the page only counts clicks that have itself as
  // their target, so it stays at none.
  press(button, page)
  press(button, button)
  expect([save, handleAround].map(({ mock }) => mock.calls.length)).toEqual([2, 0])
  // taken away on purpose, and pressed elsewhere
  press(button, page, 40)
  // Here no button was pressed at all. The press before this one ended 40 pixels away, more than
  // the 4 that `keepMovedPresses` allows, so both clicks stay with the page and the saves remain
  // at two.
  press(page, page)
  expect([save, handleAround].map(({ mock }) => mock.calls.length)).toEqual([2, 2])
})

/**
 * The first tap puts the answer on the screen in place of the button that asked, so a second quick
 * tap can land on it.
 */
function Question({ onAnswer }: { onAnswer: () => void }) {
  const [isAsked, setIsAsked] = useState(false)
  return isAsked ? (
    <Modal>
      <button type="button" onClick={onAnswer}>
        Ja
      </button>
    </Modal>
  ) : (
    <button type="button" onClick={() => setIsAsked(true)}>
      Verwijderen
    </button>
  )
}

test('the second of two quick taps doesn’t answer the first question of all', () => {
  const answer = vi.fn()
  // on a busy machine the second one would come late
  vi.spyOn(Event.prototype, 'timeStamp', 'get').mockReturnValue(1000)
  renderInTheme(
    <LayoutProvider>
      <Question onAnswer={answer} />
    </LayoutProvider>,
    { canHover: false },
  )
  // "Ja" exists only after the first click, so each name is looked up in its turn. A `detail` of 1
  // is what a single click of a pointer carries; a click made by the keyboard has 0.
  for (const name of ['Verwijderen', 'Ja']) fireEvent.click(screen.getByText(name), { detail: 1 })
  expect(answer).not.toHaveBeenCalled()
})
