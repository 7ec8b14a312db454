// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { SalaryScaleRate } from '@/domain/records/rates'
import { SalaryRatesEditor } from './SalaryRatesEditor'

/**
 * Both scales have step 1 alone, so the grid comes down to one row with two wages to compare.
 */
const scales = ['a', 'b'].map((key) => ({
  ...{ key, title: key.toUpperCase(), comment: null },
  ...{ has_steps: true, min_step: 1, max_step: 1 },
}))
const pay = (a: number, b: number): SalaryScaleRate[] => [
  { scale_key: 'a', scale_step: 1, hourly_rate: a },
  { scale_key: 'b', scale_step: 1, hourly_rate: b },
]

test('once a colleague has set a wage apart, a raise is no longer for all scales', () => {
  const draw = (rates: SalaryScaleRate[]) => (
    <SalaryRatesEditor scales={scales} value={rates} onChange={() => {}} />
  )
  // Read anew from the page at each call, since the switch may change with every redraw.
  const isSynced = () => screen.getByRole<HTMLInputElement>('switch').checked
  const { rerender } = renderForUser(draw(pay(15, 15)))
  expect(isSynced()).toBe(true)
  rerender(draw(pay(15, 16)))
  expect(isSynced()).toBe(false)
  // on the way to 16,50
  rerender(draw(pay(16, 16)))
  // Equal wages don't turn the switch back on: whether the table starts synced is worked out at
  // the first drawing, and new rates can turn it off but not on.
  expect(isSynced()).toBe(false)
})

test('a raise that a colleague saves before all scales are made alike counts for all', async () => {
  let answer = (_: boolean) => {}
  // Hands the resolver out to `answer`, so that the test decides when the question is answered and
  // can redraw in between.
  const showConfirmDialog = () => new Promise<boolean>((resolve) => (answer = resolve))
  const onChange = vi.fn()
  const draw = (rates: SalaryScaleRate[]) => (
    <FeedbackContext value={{ showConfirmDialog } as unknown as Feedback}>
      <SalaryRatesEditor scales={scales} value={rates} onChange={onChange} />
    </FeedbackContext>
  )
  const { rerender } = renderForUser(draw(pay(15, 16)))
  // Wages of 15 and 16 differ, so the click leads to the question and the handler waits there.
  fireEvent.click(screen.getByRole('switch'))
  rerender(draw(pay(17, 16)))
  await act(async () => answer(true))
  // The first scale's wage counts for both. That is 17 from the redraw; the rates at the time of
  // the click would have given 15.
  expect(onChange).toHaveBeenCalledExactlyOnceWith(pay(17, 17))
})
