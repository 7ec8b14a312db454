// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { renderInTheme } from '../primitives/renderInTheme'
import { Button } from './Button'
import { IconButton } from './IconButton'

test('a button asks for patience only when loading takes long', () => {
  vi.useFakeTimers()
  const { rerender } = renderInTheme(<Button label="Save" isLoading />)
  const text = () => screen.getByRole('button').textContent
  act(() => void vi.advanceTimersByTime(1999))
  expect(text()).toBe('Save')
  // Ending the load starts the wait afresh: two loads of 1999 ms each don't add up to the 2000 ms
  // after which the text changes.
  rerender(<Button label="Save" />)
  rerender(<Button label="Save" isLoading />)
  act(() => void vi.advanceTimersByTime(1999))
  expect(text()).toBe('Save')
  act(() => void vi.advanceTimersByTime(1))
  expect(text()).toBe('[please-be-patient]')
  rerender(<Button label="Save" />)
  expect(text()).toBe('Save')
  vi.useRealTimers()
})

test('a disabled button does nothing, by its shortcut either', () => {
  const { history } = renderInTheme(<Button label="Go" linkTo="/a" keyboardShortcut="ctrl.g" disabled />)
  fireEvent.click(screen.getByRole('button'))
  // The key goes to the body, not to the button, so the shortcut has to be stopped apart from the
  // click.
  fireEvent.keyDown(document.body, { key: 'g', ctrlKey: true })
  expect(history.location.pathname).toBe('/start')
})

test('a disabled icon button still explains itself', async () => {
  const handleClick = vi.fn()
  renderInTheme(<IconButton icon="lock" title="Only for admins" onClick={handleClick} disabled />)
  // Disabled and with a title, this is the span with the role of a button, found by its name all
  // the same.
  const button = screen.getByRole('button', { name: 'Only for admins' })
  fireEvent.click(button)
  expect(handleClick).not.toHaveBeenCalled()
  // The pointer enters the element around the button, and the tooltip is awaited because it
  // needn't be there at once.
  fireEvent.pointerEnter(button.parentElement!)
  expect((await screen.findByRole('tooltip')).textContent).toBe('Only for admins')
})

test('on a phone a title alone gives no tooltip', () => {
  renderInTheme(
    <>
      <IconButton icon="lock" title="quiet" />
      <IconButton icon="lock" title="loud" tooltip={{}} />
    </>,
    { width: 400, canHover: false },
  )
  // Both are clicked, but only the one with a tooltip object, empty as it is, has a tooltip to
  // open.
  for (const button of screen.getAllByRole('button')) fireEvent.click(button)
  expect(screen.getAllByRole('tooltip').map((tooltip) => tooltip.textContent)).toEqual(['loud'])
})
