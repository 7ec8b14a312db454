// @vitest-environment jsdom
import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { useSyncedScroll } from './useSyncedScroll'

test('either pane takes the other along, and isn’t thrown back by what the other tells late', () => {
  let tellSize = () => {}
  class Observer {
    constructor(callback: () => void) {
      tellSize = callback
    }
    observe() {}
    disconnect() {}
  }
  vi.stubGlobal('ResizeObserver', Observer)
  const [cells, names] = [document.createElement('div'), document.createElement('div')]
  renderHook(() => useSyncedScroll(cells, { vertical: [names] }))
  const tellScroll = (pane: HTMLElement) => pane.dispatchEvent(new Event('scroll'))
  const positions = () => [cells.scrollTop, names.scrollTop]
  for (const [moved, other] of [
    [names, cells],
    [cells, names],
    [names, cells],
  ] as const) {
    moved.scrollTop += 100
    tellScroll(moved)
    expect(positions()).toEqual([moved.scrollTop, moved.scrollTop])
    // a finger goes on before the other pane tells that it has moved
    moved.scrollTop += 30
    const { scrollTop } = moved
    tellScroll(other)
    expect(moved.scrollTop).toBe(scrollTop)
    tellScroll(moved)
    expect(positions()).toEqual([scrollTop, scrollTop])
    tellScroll(other)
  }
  // a finger that goes askew moves the names, and sideways the cells, which tell first
  names.scrollTop += 30
  const { scrollTop } = names
  tellScroll(cells)
  tellScroll(names)
  expect(positions()).toEqual([scrollTop, scrollTop])
  // what was hidden is back at its top, and is put where it was
  for (const pane of [cells, names]) pane.scrollTop = 0
  tellSize()
  cells.scrollTop = scrollTop
  tellScroll(cells)
  expect(positions()).toEqual([scrollTop, scrollTop])
})
