/*
 * Checks the three pure functions that edit which salary houses a role allows: choosing houses,
 * setting a step limit and combining the steps of the allowed scales. They take plain objects and
 * return new values, so no form is rendered here.
 */
import { expect, test } from 'vitest'
import { chooseSalaryHouses, combineSteppedScales, setStepLimit } from './allowedSalaryHouses'

const a = { salary_house_id: 1, min_step: 2 }
const b = { salary_house_id: 2, allowed_scale_keys: ['x'] }

test('houses that stay keep their limits; one that comes back starts afresh', () => {
  expect(chooseSalaryHouses([a, b], [2])).toEqual([b])
  expect(chooseSalaryHouses([b], [1, 2])).toEqual([b, { salary_house_id: 1 }])
  expect(chooseSalaryHouses([b], [])).toBeNull()
  expect(chooseSalaryHouses([b], null)).toBeNull()
})

// In the first row the lowest step becomes 3 while the highest is 0, so the highest is pushed up
// to 3. A limit of null never pushes the other.
test.each([
  ['min_step', 3, { min_step: null, max_step: 0 }, [3, 3]],
  ['max_step', 2, { min_step: 5, max_step: null }, [2, 2]],
  ['max_step', 0, { min_step: 1, max_step: 4 }, [0, 0]],
  ['min_step', 1, { min_step: 0, max_step: 4 }, [1, 4]],
  ['min_step', null, { min_step: 3, max_step: 4 }, [null, 4]],
] as const)('setting %s to %s keeps the steps in order', (limit, step, limits, expected) => {
  const { min_step, max_step } = setStepLimit({ salary_house_id: 1, ...limits }, limit, step)
  expect([min_step, max_step]).toEqual(expected)
})

test('the steps on offer are those of the allowed scales', () => {
  const scale = (key: string, steps?: [number | null, number | null]) => ({
    ...{ key, title: key, has_steps: Boolean(steps), min_step: steps?.[0], max_step: steps?.[1] },
  })
  const house = {
    scales: [scale('plain'), scale('low', [1, 4]), scale('high', [3, 9]), scale('open', [null, null])],
  }
  const range = (...keys: string[]) => {
    const allowed_scale_keys = keys.length ? keys : null
    const steps = combineSteppedScales(house, { salary_house_id: 1, allowed_scale_keys })
    return steps && [steps.min_step, steps.max_step]
  }
  // Without allowed keys all four scales count: the lowest of 1 and 3 is 1, the highest of 4 and 9
  // is 9, and the missing bounds are passed over.
  expect(range()).toEqual([1, 9])
  expect(range('plain')).toBeUndefined()
  expect(range('plain', 'high')).toEqual([3, 9])
  // This scale has steps but no bounds, so the fallbacks 0 and 1 are used.
  expect(range('open')).toEqual([0, 1])
})
