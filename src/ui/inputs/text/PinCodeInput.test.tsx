// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { PinCodeInput, type PinCodeInputProps } from './PinCodeInput'

const user = userEvent.setup()

/**
 * Keeps the code as a caller would. The button empties it without a call to onChange, so the boxes
 * learn of it only through their value.
 */
function Holder({ onChange, value: first = '', ...props }: PinCodeInputProps) {
  const [code, setCode] = useState(first ?? '')
  function handleChange(next: string) {
    onChange?.(next)
    setCode(next)
  }
  return (
    <>
      <PinCodeInput {...props} value={code} onChange={handleChange} />
      <button type="button" onClick={() => setCode('')}>
        Opnieuw
      </button>
    </>
  )
}

function show(props: PinCodeInputProps = {}) {
  const [onChange, onCompleted] = [vi.fn(), vi.fn()]
  renderInTheme(<Holder {...props} onChange={onChange} onCompleted={onCompleted} />)
  const boxes = screen.getAllByRole<HTMLInputElement>('textbox')
  return {
    boxes,
    onChange,
    onCompleted,
    // An empty box reads as "_", so "12__" also tells which boxes are filled.
    readBoxes: () => boxes.map(({ value }) => value || '_').join(''),
    focusedBox: () => boxes.findIndex((box) => box.matches(':focus')),
  }
}

test('goes from box to box, hides the digits and completes once', async () => {
  const { boxes, onChange, onCompleted, readBoxes, focusedBox } = show({ length: 5, password: true })
  expect(focusedBox()).toBe(-1)
  await user.click(boxes[0]!)
  // The x is refused and the focus stays on the second box, so the next 1 lands there and the 3 in
  // the third.
  await user.keyboard('1x13')
  expect([readBoxes(), focusedBox()]).toEqual(['***__', 3])
  expect(onChange).toHaveBeenLastCalledWith('113')

  await user.keyboard('45')
  expect(onCompleted.mock.calls).toEqual([['11345']])
  expect(focusedBox()).toBe(-1)
})

test('deletes backwards', async () => {
  const { boxes, onChange, readBoxes, focusedBox } = show({ value: '123' })
  await user.click(boxes[2]!)
  await user.keyboard('{Backspace}')
  expect([readBoxes(), focusedBox()]).toEqual(['12__', 1])
  expect(onChange).toHaveBeenLastCalledWith('12')
})

// Blanks are dropped and digits beyond the fourth cut off, but a text whose first character is
// refused changes nothing. The focus goes to the first empty box, index 2 after "12"; -1 means
// that no box has it.
test.each([
  ['123456789', '1234', -1, ['1234']],
  [' 12 34\n', '1234', -1, ['1234']],
  ['12', '12__', 2, undefined],
  ['x123', '____', 0, undefined],
])('pastes "%s" as %s', async (text, expected, focus, completed) => {
  const { boxes, onCompleted, readBoxes, focusedBox } = show()
  await user.click(boxes[0]!)
  await user.paste(text)
  expect([readBoxes(), focusedBox(), onCompleted.mock.lastCall]).toEqual([expected, focus, completed])
})

test('takes a whole code that the phone fills into one box', () => {
  const { boxes, onChange, onCompleted, readBoxes } = show({ length: 6, disablePaste: true, value: '9' })
  // The first box held "9", so "87654" counts as added; as that is more than one character, the
  // whole text is spread over the boxes.
  fireEvent.input(boxes[0]!, { target: { value: '987654' } })
  expect(readBoxes()).toBe('987654')
  expect([onChange.mock.calls, onCompleted.mock.calls]).toEqual([[['987654']], [['987654']]])
})

test('starts again when the code is taken away', async () => {
  const { readBoxes, focusedBox } = show({ value: '1234' })
  // The value now differs from the code last seen, which sends the focus to the box at the new
  // code's length, 0.
  await user.click(screen.getByText('Opnieuw'))
  expect([readBoxes(), focusedBox()]).toEqual(['____', 0])
})

test('holds the code itself when nobody else does', async () => {
  const onCompleted = vi.fn()
  renderInTheme(<PinCodeInput autoFocus type="alphanumeric" length={2} onCompleted={onCompleted} />)
  // Without a value or a form the boxes keep the "a" themselves; the "-" is refused and the "7"
  // completes the code.
  await user.keyboard('a-7')
  expect(onCompleted).toHaveBeenCalledWith('a7')
})
