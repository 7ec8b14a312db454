// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { findInkBounds } from './inkBounds'
import { SignatureEditor } from './SignatureEditor'
import { createSignatureSchema, startSignature } from './signatureForm'

// the test browser has no canvas
vi.mock('./writeText', () => ({ writeText: (text: string) => `data:${text}` }))

test('the ink is found at the edges too', () => {
  // A surface of 4 by 3 pixels with four bytes each. The bytes start at 0, so no pixel has any
  // alpha yet and the first call finds nothing.
  const data = new Uint8ClampedArray(4 * 3 * 4)
  expect(findInkBounds({ data, width: 4, height: 3 })).toBeUndefined()
  // Pixel 3 is the last of the top row (x 3, y 0) and pixel 5 the second of the next (x 1, y 1).
  // So x runs from 1 to 3, which is 3 wide, and y from 0 to 1, which is 2 high.
  for (const pixel of [3, 5]) data[pixel * 4 + 3] = 255
  expect(findInkBounds({ data, width: 4, height: 3 })).toEqual({ x: 1, y: 0, width: 3, height: 2 })
})

test.each([
  [{ graphic_type: 'Drawing', text: 'Wim' }, 'image_base64'],
  [{ graphic_type: 'Drawing', image_base64: 'data:' }, undefined],
  [{ graphic_type: 'Text', text: 'W' }, 'text'],
  [{ graphic_type: 'Text', text: '  ' }, 'text'],
  [{ graphic_type: 'Text', text: 'WV' }, undefined],
  [{ graphic_type: 'Image', file_id: 0 }, 'file_id'],
])('%j lacks %s', (data, field) => {
  // A row that passes has no `error`, so the path reads as undefined, just like the table's second
  // column.
  const result = createSignatureSchema('Verplicht').safeParse({ type: 'Signature', ...data })
  expect(result.error?.issues[0]?.path[0]).toBe(field)
})

test('a stored image starts as a drawing where none can be uploaded', () => {
  // 'Image' isn't among the offered kinds, so the first of them takes its place; the stored
  // `file_id` stays.
  expect(startSignature({ graphic_type: 'Image', file_id: 3 }, 'Signature', ['Drawing', 'Text'])).toEqual({
    type: 'Signature',
    graphic_type: 'Drawing',
    image_base64: null,
    file_id: 3,
  })
})

test('who submits right after typing signs with what they see', async () => {
  const onSubmit = vi.fn()
  renderInTheme(
    <SignatureEditor
      signature={{ id: 4, type: 'Initials', graphic_type: 'Text', text: 'WV', text_image_base64: 'data:WV' }}
      type="Initials"
      onSubmit={onSubmit}
    />,
  )
  // The click comes without waiting for the typing pause to end, so the image has to be written by
  // the hold on the field.
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'WVB' } })
  await userEvent.click(screen.getByRole('button', { name: '[submit]' }))
  await vi.waitFor(() => expect(onSubmit).toHaveBeenCalledTimes(1))
  expect(onSubmit.mock.lastCall?.[0]).toMatchObject({ id: 4, text: 'WVB', text_image_base64: 'data:WVB' })
})
