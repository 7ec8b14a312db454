// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { renderInTheme } from '../primitives/renderInTheme'
import { Popover } from './Popover'
import { PopoverGroupProvider, usePopoverGroup } from './PopoverGroup'
import { listFallbacks } from './placement'
import { Tooltip } from './Tooltip'

/**
 * Both the mouse test and the touch test render this one element. An element only describes what
 * to render, so no open state passes from one test to the other.
 */
const hint = <Tooltip trigger={<button type="button">trigger</button>} label="hint" />

test('a tooltip follows the mouse, and closes when a button is released', async () => {
  renderInTheme(hint)
  const trigger = screen.getByRole('button')
  await userEvent.hover(trigger)
  expect(screen.getByRole('tooltip').textContent).toBe('hint')
  await userEvent.unhover(trigger)
  expect(screen.queryByRole('tooltip')).toBeNull()
  // The click first moves the pointer back onto the button, which is a hover again. So the tooltip
  // has to be closed by the click; that it was closed before proves nothing here.
  await userEvent.click(trigger)
  expect(screen.queryByRole('tooltip')).toBeNull()
})

test('an open tooltip describes its control besides what does so already, and Escape closes it', async () => {
  renderInTheme(<Tooltip trigger={<button type="button" aria-describedby="row" />} label="hint" />)
  const trigger = screen.getByRole('button')
  await userEvent.hover(trigger)
  // The attribute holds ids with spaces between them: the caller's "row" must stay, and the
  // tooltip's id comes after it.
  expect(trigger.getAttribute('aria-describedby')).toBe(`row ${screen.getByRole('tooltip').id}`)
  await userEvent.keyboard('{Escape}')
  expect(screen.queryByRole('tooltip')).toBeNull()
  expect(trigger.getAttribute('aria-describedby')).toBe('row')
})

test('on a touch screen a tap opens a tooltip, which is then read aloud, and a tap elsewhere closes it', async () => {
  renderInTheme(hint, { canHover: false })
  const trigger = screen.getByRole('button')
  await userEvent.click(trigger)
  expect(screen.getByRole('tooltip').contains(screen.getByRole('status'))).toBe(true)
  expect(screen.getByRole('status').textContent).toBe('hint')
  await userEvent.click(document.body)
  expect(screen.queryByRole('tooltip')).toBeNull()
})

test('on a touch screen a tap on the label of a switch opens its explanation', async () => {
  const label = (
    <label>
      Switch
      <input type="checkbox" />
    </label>
  )
  // The browser passes a click on a label on to its checkbox, and that second click bubbles
  // through the label too. A tooltip that toggled at each click would be closed again after one
  // tap.
  renderInTheme(<Tooltip trigger={label} label="hint" />, { canHover: false })
  await userEvent.click(screen.getByText('Switch'))
  expect(screen.getByRole('tooltip')).toBeTruthy()
})

test('a press in a layer that opened from a popover leaves the popover open', async () => {
  // React events bubble through the component tree, also out of a layer that stands elsewhere in
  // the DOM. Without something that stops them, each click below would reach this handler.
  const handleRowClick = vi.fn()
  renderInTheme(
    // biome-ignore lint/a11y: a row of a table that opens its record
    <div onClick={handleRowClick}>
      <Popover trigger={<button type="button">outer</button>}>
        <Popover trigger={<button type="button">inner</button>}>
          <button type="button">deepest</button>
        </Popover>
      </Popover>
    </div>,
  )
  await userEvent.click(screen.getByText('outer'))
  await userEvent.click(screen.getByText('inner'))
  await userEvent.click(screen.getByText('deepest'))
  expect(screen.getByText('inner')).toBeTruthy()
  expect(handleRowClick).not.toHaveBeenCalled()

  // One Escape closes one layer: "deepest" goes, while "inner", which lies in the outer popover,
  // must still be there to take the focus.
  await userEvent.keyboard('{Escape}')
  expect(screen.queryByText('deepest')).toBeNull()
  expect(document.activeElement).toBe(screen.getByText('inner'))
  await userEvent.click(document.body)
  expect(screen.queryByText('inner')).toBeNull()
})

test('a popover that its caller keeps open reports the press outside, and stays', async () => {
  const handleToggle = vi.fn()
  const popover = (isOpen: boolean) => (
    <Popover trigger="trigger" isOpen={isOpen} onToggle={handleToggle}>
      content
    </Popover>
  )
  const { rerender } = renderInTheme(popover(true))
  await userEvent.click(document.body)
  // A press is a row of events, from pointerdown to click, yet the caller must hear of it exactly
  // once.
  expect(handleToggle.mock.calls).toEqual([[false]])
  expect(screen.getByText('content')).toBeTruthy()
  rerender(popover(false))
  expect(screen.queryByText('content')).toBeNull()
})

test('a popover opens by its key, except while typing, and closes when the page moves on', () => {
  const { history } = renderInTheme(
    <>
      <input />
      <Popover trigger="trigger" openOnKey="/">
        content
      </Popover>
    </>,
  )
  fireEvent.keyDown(screen.getByRole('textbox'), { key: '/' })
  expect(screen.queryByText('content')).toBeNull()
  fireEvent.keyDown(document.body, { key: '/' })
  expect(screen.getByText('content')).toBeTruthy()
  // The push makes a component set its state from outside React's own events; act has that drawn
  // before the query looks.
  act(() => history.push('/elsewhere'))
  expect(screen.queryByText('content')).toBeNull()
})

function Picker({ name }: { name: string }) {
  const [isOpen, setIsOpen] = useState(false)
  const { setCurrent } = usePopoverGroup()
  function open() {
    setIsOpen(true)
    // React keeps a state setter the same from render to render, so a picker that is opened twice
    // hands over the same function both times.
    setCurrent(setIsOpen)
  }
  return (
    <button type="button" onClick={open}>
      {name} {isOpen ? 'open' : 'closed'}
    </button>
  )
}

test('of a group one picker is open at a time', () => {
  renderInTheme(
    <PopoverGroupProvider>
      <Picker name="from" />
      <Picker name="to" />
    </PopoverGroupProvider>,
  )
  const [from, to] = screen.getAllByRole('button')
  // "from" makes itself current twice before "to" does, and must still be closed by it.
  for (const button of [from!, from!, to!]) fireEvent.click(button)
  expect([from?.textContent, to?.textContent]).toEqual(['from closed', 'to open'])
})

test('without room a layer first tries the other side', () => {
  // For bottom-start, top-start ranks 0, as it has the same alignment; top-center and top-end both
  // rank 1. The sort is stable, so the order of the keys in placements puts top-center first.
  expect(listFallbacks('bottom-start').slice(0, 2)).toEqual(['top-start', 'top-center'])
  expect(listFallbacks('left-center')[0]).toBe('right-center')
  // There are twelve placements, and the one asked about is left out.
  expect(listFallbacks('top-end')).toHaveLength(11)
})
