// @vitest-environment jsdom
import { act, cleanup, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { Stepper } from './Stepper'

afterEach(() => {
  cleanup()
  // Puts the real clock back, so that fake timers don't reach a later test.
  vi.useRealTimers()
})

const steps = ['one', 'two'].map((key) => ({
  key,
  icon: 'check' as const,
  title: key,
  render: () => `content ${key}`,
}))

test('a key that no step has shows the first; another step lets the one before leave', () => {
  vi.useFakeTimers()
  // No step has the key "three": findIndex gives -1, which is raised to 0, the place of 'one'.
  const { rerender } = renderInTheme(<Stepper steps={steps} selectedStep="three" />)
  expect(screen.getByText('content one')).toBeTruthy()

  rerender(<Stepper steps={steps} selectedStep="two" />)
  // Both contents are in the page during the move; the leaving one is inert, so it can't be used.
  expect(screen.getByText('content one').hasAttribute('inert')).toBe(true)
  expect(screen.getByTitle('two').getAttribute('aria-current')).toBe('step')
  // Well past the 600 ms after which the leaving step is dropped.
  act(() => vi.advanceTimersByTime(1000))
  expect(screen.queryByText('content one')).toBeNull()
  expect(screen.getByText('content two')).toBeTruthy()
})
