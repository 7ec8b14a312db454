// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import { beforeEach, expect, test } from 'vitest'
import { renderInTheme } from '../primitives/renderInTheme'
import { ResizablePanelsLayout } from './ResizablePanelsLayout'

// A stored choice wins over the rule for narrow screens, so the panels start open whatever size
// jsdom reports.
beforeEach(() => localStorage.setItem('default-panels-collapsed', 'false'))

// From the default 280, a move to the left widens: -30 gives 310, while -500 and 500 stop at the
// limits 400 and 200. No movement counts as a tap and hides. A finger's 3 pixels are a tap too,
// unless it went beyond 8 before.
test.each([
  { by: -500, width: 400 },
  { by: -30, width: 310 },
  { by: 500, width: 200 },
  { by: 0, width: 0 },
  { by: 3, width: 277 },
  // a finger is never still
  { by: 3, pointerType: 'touch', width: 0 },
  { by: 3, after: -60, pointerType: 'touch', width: 277 },
])(
  'dragging the handle by $by pixels leaves panels of $width, also the next time',
  ({ by, after, pointerType = 'mouse', width }) => {
    localStorage.removeItem('default-panels-width')
    const show = () => renderInTheme(<ResizablePanelsLayout panels="Panels">Board</ResizablePanelsLayout>)
    const readWidth = () => Number(screen.getByRole('separator').ariaValueNow)
    const { unmount } = show()
    const handle = screen.getByRole('separator')
    fireEvent.pointerDown(handle, { button: 0, clientX: 600, pointerType })
    if (after) fireEvent.pointerMove(handle, { clientX: 600 + after })
    if (by) fireEvent.pointerMove(handle, { clientX: 600 + by })
    fireEvent.pointerUp(handle, { clientX: 600 + by })
    expect(readWidth()).toBe(width)
    // The second mount can know the width only from localStorage.
    unmount()
    show()
    expect(readWidth()).toBe(width)
  },
)
