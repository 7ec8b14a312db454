// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { showFocusByKey } from './focusByKey'

test('what was clicked shows its focus from the first key on, and nothing that listens takes it for left', () => {
  const stop = showFocusByKey()
  const button = document.createElement('button')
  document.body.append(button)
  button.focus()
  // as Firefox says of what was clicked
  vi.spyOn(button, 'matches').mockReturnValue(false)
  // Spied on after the first `focus()`, so that only calls made in answer to keys count.
  const focus = vi.spyOn(button, 'focus')
  const heard = vi.fn()
  // Focus and blur don't bubble, so the document hears them only in the capture phase.
  for (const type of ['focus', 'focusin', 'blur', 'focusout']) document.addEventListener(type, heard, true)
  const press = (init: KeyboardEventInit) =>
    button.dispatchEvent(new KeyboardEvent('keydown', { bubbles: true, ...init }))

  // A shortcut with Ctrl leaves the focus as it was shown; the arrow key below is the first that
  // counts.
  press({ key: 'c', ctrlKey: true })
  expect(focus).not.toHaveBeenCalled()
  press({ key: 'ArrowDown' })
  expect(focus).toHaveBeenCalledWith(expect.objectContaining({ focusVisible: true }))
  expect(document.activeElement).toBe(button)
  expect(heard).not.toHaveBeenCalled()

  const next = document.createElement('button')
  document.body.append(next)
  // as Safari says of all that gets the focus from a script after a click
  vi.spyOn(next, 'matches').mockReturnValue(false)
  const focusNext = vi.spyOn(next, 'focus')
  next.focus()
  expect(focusNext).toHaveBeenLastCalledWith(expect.objectContaining({ focusVisible: true }))
  // A real move of the focus is still heard, unlike the renewed focus on the same button above.
  expect(heard).toHaveBeenCalled()
  next.dispatchEvent(new MouseEvent('pointerdown', { bubbles: true }))
  // Without this the button would still be active, and focusing it again would fire no event.
  next.blur()
  next.focus()
  // After the pointer press the test's own call, without options, stays the last one.
  expect(focusNext, 'by mouse').toHaveBeenLastCalledWith()
  stop()
})

test.each(['date', 'time'])(
  'who types the parts of a %s in Safari stays in the part that has the focus',
  (type) => {
    const stop = showFocusByKey()
    const input = document.createElement('input')
    input.type = type
    document.body.append(input)
    input.focus()
    // Taken before the spy replaces it, or the mock would call itself. The selector ':not(*)'
    // matches nothing, so only the question about visible focus is answered differently.
    const { matches } = input
    // as Safari says of the field around its parts
    vi.spyOn(input, 'matches').mockImplementation((selector) =>
      matches.call(input, selector.replace(':focus-visible', ':not(*)')),
    )
    // A blur would take the typist out of the part being filled in.
    const blur = vi.spyOn(input, 'blur')
    input.dispatchEvent(new KeyboardEvent('keydown', { bubbles: true, key: '3' }))
    expect(blur).not.toHaveBeenCalled()
    stop()
  },
)
