// @vitest-environment jsdom
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { useRef } from 'react'
import { expect, test, vi } from 'vitest'
import { Router, useLocation } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { useScrollMemory } from './useScrollMemory'

/**
 * Keyed by pathname, the list is a new element on each other path, so its scrollTop starts at 0
 * and only useScrollMemory can bring 900 back.
 */
function Pages() {
  const container = useRef<HTMLDivElement>(null)
  const location = useLocation()
  useScrollMemory(container, location)
  return (
    <div ref={container}>
      <ul key={location.pathname} />
    </div>
  )
}

test('whoever selected something in a list finds it at the same place on the way back', async () => {
  // jsdom does no layout and reports a height of 0; restore skips an element that is too short,
  // and 2000 - 0 leaves room for 900.
  vi.spyOn(Element.prototype, 'scrollHeight', 'get').mockReturnValue(2000)
  const history = createMemoryHistory('/list')
  render(
    <Router history={history}>
      <Pages />
    </Router>,
  )
  screen.getByRole('list').scrollTop = 900
  // The hook notes positions in its scroll listener only, and jsdom fires no such event when
  // scrollTop is set.
  fireEvent.scroll(screen.getByRole('list'))
  // Only the fragment changes, so the href stays /list and the noted 900 is kept.
  act(() => history.push('/list#selectie=[3]'))
  act(() => history.push('/list/3'))
  expect(screen.getByRole('list').scrollTop).toBe(0)
  act(() => history.go(-1))
  // Scrolling back happens in an animation frame, after act has returned.
  await waitFor(() => expect(screen.getByRole('list').scrollTop).toBe(900))
})
