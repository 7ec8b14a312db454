// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { SalaryScaleRate } from '@/domain/records/rates'
import { SalaryRatesEditor } from './SalaryRatesEditor'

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
  const isSynced = () => screen.getByRole<HTMLInputElement>('switch').checked
  const { rerender } = renderForUser(draw(pay(15, 15)))
  expect(isSynced()).toBe(true)
  rerender(draw(pay(15, 16)))
  expect(isSynced()).toBe(false)
  // on the way to 16,50
  rerender(draw(pay(16, 16)))
  expect(isSynced()).toBe(false)
})
