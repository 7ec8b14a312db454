// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import { Suspense } from 'react'
import { expect, test } from 'vitest'
import { renderInTheme } from '../primitives/renderInTheme'
import { createPieceOnDemand } from './pieceOnDemand'

// The button belongs to the notice of the missing piece; the online event reaches the listener
// that the piece keeps on window until it has its code.
test.each([
  ['when asked', () => fireEvent.click(screen.getByRole('button'))],
  ['when the connection is back', () => fireEvent(window, new Event('online'))],
])('a piece that did not come leaves its page as it is, and comes %s', async (_, tryAgain) => {
  let isConnected = false
  const Piece = createPieceOnDemand(async () => {
    if (!isConnected) throw new TypeError('Failed to fetch dynamically imported module')
    return { default: ({ text }: { text: string }) => <p>{text}</p> }
  })
  renderInTheme(
    <>
      <input aria-label="Name" />
      <Suspense>
        <Piece text="Here I am" />
      </Suspense>
    </>,
  )
  const input = screen.getByLabelText<HTMLInputElement>('Name')
  fireEvent.change(input, { target: { value: 'Noor' } })
  // The alert comes only after two failures: the first import, and the one that the late piece
  // tries on mounting.
  await screen.findByRole('alert')

  isConnected = true
  act(() => void tryAgain())
  await screen.findByText('Here I am')
  // The same element, not just an equal one, proves that the page was never mounted anew.
  expect(screen.getByLabelText('Name')).toBe(input)
  expect(input.value).toBe('Noor')
})
