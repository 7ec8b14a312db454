// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { getAppBrowserHistory } from './appHistory'
import { useLocationValue } from './context'

test('only a step that changes what is read of the location draws anew', () => {
  const history = getAppBrowserHistory()
  const draw = vi.fn()
  renderHook(() => draw(useLocationValue(({ pathname }) => pathname.startsWith('/klanten'))))
  for (const path of ['/vacatures', '/klanten', '/klanten/3', '/uren']) act(() => history.push(path))
  // Five locations, three draws: the start and `/vacatures` both read false, and `/klanten` and
  // `/klanten/3` both read true.
  expect(draw.mock.calls).toEqual([[false], [true], [false]])
})
