// @vitest-environment jsdom
import { act, cleanup, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { registerEnum } from '@/core/enums/registry'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { DataProvider } from './DataProvider'
import { buildColumns, DataView } from './DataView'
import { ResponsiveSwitch } from './ResponsiveSwitch'

/**
 * Assigned when the stubbed observer is constructed, so call it only after a render; the newest
 * observer wins.
 */
let resize: (width: number) => void

beforeEach(() => {
  vi.stubGlobal('matchMedia', () => ({ matches: false }))
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(callback: (entries: object[]) => void) {
        // Wrapped in act, so that what the new size changes is on the page before the next line
        // reads it.
        resize = (width) => act(() => callback([{ contentRect: { width, height: 100 } }]))
      }
      observe() {}
      disconnect() {}
    },
  )
})
afterEach(cleanup)

// The limit is exclusive for cards: 599 is below 600 and gives them, 600 itself gives the table. A
// forced form ignores the width, as 300 shows, but a width of 0 draws nothing.
test.each([
  [599, undefined, 'kaarten'],
  [600, undefined, 'tabel'],
  [300, 'desktop', 'tabel'],
  [0, undefined, ''],
] as const)('in a width of %i, forced to %s, it shows %j', (width, force, shown) => {
  render(
    <output>
      <ResponsiveSwitch force={force} mobile="kaarten" desktop="tabel" />
    </output>,
  )
  resize(width)
  // An output element has the role "status" by itself, so it is found even when the switch leaves
  // it empty.
  expect(screen.getByRole('status').textContent).toBe(shown)
})

test.each(['Table', 'List'] as const)(
  'between other content, a %s of hundreds draws only rows in view',
  (alwaysAs) => {
    const show = (count: number) => {
      const records = Array.from({ length: count }, (_, index) => ({ id: index + 1, city: 'Zeist' }))
      const { unmount } = renderInTheme(
        <TenantContext value={{ tenant: { id: 3 } } as SelectedTenant}>
          <DataProvider records={records}>
            <DataView inline alwaysAs={alwaysAs} attributes={attributes} />
          </DataProvider>
        </TenantContext>,
      )
      resize(800)
      const drawn = screen.queryAllByText('Zeist').length
      // Without this the rows of the first call would still be on the page and count in the
      // second.
      unmount()
      return drawn
    }
    const attributes = [{ accessor: 'city', listRole: 'title' }] as const
    // A hundred rows is the most that stays inline, with every row drawn. At 300 the view turns
    // inline off and gets a height of its own, so rows out of view are left out.
    expect(show(100)).toBe(100)
    expect(show(300)).toBeLessThan(100)
  },
)

test('what an attribute says itself wins over what its type brings', () => {
  const own = () => 'eigen'
  const Colour = registerEnum('Colour', ['Red'])
  const [date, wide, drawn, colour, ...others] = buildColumns([
    { accessor: 'date', dataType: 'date', listRole: 'title' },
    { accessor: 'wide', dataType: 'date', table: { fixedWidth: 150 } },
    { accessor: 'drawn', dataType: 'currency', render: own, list: { header: false } },
    { accessor: 'colour', dataType: Colour },
    { accessor: 'card', listRole: 'meta', table: false },
  ])
  // The width of 100 comes from the type "date", which also brings the render function.
  expect(date).toMatchObject({ accessor: 'date', fixedWidth: 100, render: expect.any(Function) })
  // The table settings are spread last, so 150 replaces the 100 of the type.
  expect(wide?.fixedWidth).toBe(150)
  // An exact match: the render of the attribute replaces that of the type, minWidth and isNumber
  // still come from "currency", and the list settings don't reach the column.
  expect(drawn).toEqual({ accessor: 'drawn', render: own, minWidth: 110, isNumber: true })
  expect(colour?.enum).toBe(Colour)
  // An attribute with table set to false gives no column, so nothing is left after the first four.
  expect(others).toEqual([])
})
