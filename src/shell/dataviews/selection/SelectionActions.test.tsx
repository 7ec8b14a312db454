// @vitest-environment jsdom
import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import { delay } from 'es-toolkit'
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'
import { ReadCacheProvider } from '@/core/actions/ReadCacheProvider'
import { type HttpResponse, httpClient } from '@/core/api/client'
import { setTenantUrlPrefix } from '@/core/api/url'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { ApiResourceViewProvider } from '@/shell/dataviews/ApiResourceViewProvider'
import { DataContextProvider } from '@/shell/dataviews/DataContextProvider'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import { useSelection } from '../table/useSelection'
import { SelectionActions } from './SelectionActions'

// The selection has a key, 9, that no record has. The action gets the records in the order of the
// list, 3 before 2, not in that of the selection.
test('an action gets the selected records that it suits, and the table is read again when it is done', async () => {
  const records = [3, 1, 2].map((id) => ({ id }))
  const refetch = vi.fn()
  // Replaced once the action runs, so that the test decides when it ends.
  let finish = () => {}
  const onAction = vi.fn(
    () =>
      new Promise<void>((resolve) => {
        finish = resolve
      }),
  )
  renderInTheme(
    <ReadCacheProvider>
      <SelectionProvider initialSelection={[1, 2, 3, 9]}>
        <DataContextProvider records={records} sortedRecords={records} recordCount={3} refetch={refetch}>
          <SelectionActions
            refetchDataContextAfterAction
            actions={[
              { key: 'some', filter: ({ id }: { id: number }) => id > 1, onAction },
              { key: 'none', filter: () => false, onAction },
            ]}
          />
        </DataContextProvider>
      </SelectionProvider>
    </ReadCacheProvider>,
    { canHover: false },
  )
  fireEvent.click(screen.getByRole('combobox'))
  // Looking for a single option fails if there are more, so this also shows that the action that
  // suits no record isn't offered. The act is async because the models are read before the action
  // is called.
  await act(async () => fireEvent.click(screen.getByRole('option')))
  expect(onAction).toHaveBeenCalledWith([{ id: 3 }, { id: 2 }], undefined)
  // The refetch waits for the promise of the action, which is still open here.
  expect(refetch).not.toHaveBeenCalled()
  await act(async () => finish())
  expect(refetch).toHaveBeenCalledOnce()
})

interface Shift {
  id: number
  status: string
}

/** A page that holds the first two of these shifts; the others come when they are asked for. */
function showPage(statuses: ReadonlyMap<number, string>, content: ReactNode) {
  setTenantUrlPrefix(3)
  // Answers in place of the server: with a filter the ids asked for, without one the page of 1 and
  // 2. An id that has no status is left out of the answer, as a deleted record would be.
  vi.spyOn(httpClient, 'send').mockImplementation(async ({ url }) => {
    // The base only serves to parse a relative address.
    const filter = new URL(url, 'http://api.example').searchParams.get('filter')
    const ids: number[] = filter ? JSON.parse(filter).q[0].values : [1, 2]
    const found = ids.filter((id) => statuses.has(id))
    const data = found.map((id) => ({ type: 'shift', id, attributes: { status: statuses.get(id) } }))
    return { status: 200, headers: new Headers(), data: { data } } as HttpResponse
  })
  return renderInTheme(
    <TenantContext value={{ tenant: { id: 3 } } as SelectedTenant}>
      <ReadCacheProvider>
        <ApiResourceViewProvider uri="/resources/shifts">
          <SelectionProvider initialSelection={[7, 8, 9, 2]}>{content}</SelectionProvider>
        </ApiResourceViewProvider>
      </ReadCacheProvider>
    </TenantContext>,
  )
}

test('the selection holds over pages: an action gets all of it, without what was done or deleted since', async () => {
  const statuses = new Map([
    [1, 'Open'],
    [2, 'Open'],
    [7, 'Open'],
    [8, 'Cancelled'],
  ])
  const onAction = vi.fn()
  showPage(
    statuses,
    <SelectionActions<Shift>
      actions={[{ key: 'edit', onAction }]}
      isDone={({ status }) => status === 'Cancelled'}
    />,
  )
  // Of the four selected, 9 doesn't exist and 8 is done, which leaves 2 and 7.
  const edit = await screen.findByRole('button', { name: /edit.*2/ })
  // Changed after the bar has read it: the action gets "Booked" only if the records are read again
  // on the click.
  statuses.set(7, 'Booked')
  fireEvent.click(edit)
  const models = [
    { id: 2, status: 'Open' },
    { id: 7, status: 'Booked' },
  ]
  await waitFor(() => expect(onAction).toHaveBeenCalledWith(models, undefined))
})

/**
 * Set on each render of the component below, so that a test can change the selection from outside
 * the tree.
 */
let select: (keys: number[]) => void

function Selector() {
  select = useSelection().setSelection
  return null
}

test('while the other pages are read, who is left out stays out, and who goes on is not led back', async () => {
  const uri = vi.fn((shifts: readonly Shift[]) => `/diensten/${shifts.map(({ id }) => id).join('+')}`)
  const statuses = new Map([2, 7, 8].map((id) => [id, 'Open']))
  const { history } = showPage(
    statuses,
    <>
      <SelectionActions<Shift> actions={[{ key: 'cancel', uri }]} />
      <Selector />
    </>,
  )
  fireEvent.click(await screen.findByRole('button', { name: /cancel.*3/ }))
  // Falls between the click and the end of the reading it starts, so 8 must be missing from the
  // address although the button counted it.
  act(() => select([7, 2]))
  await waitFor(() => expect(history.location.pathname).toBe('/diensten/2+7'))

  fireEvent.click(await screen.findByRole('button', { name: /cancel.*2/ }))
  // The run compares the path before and after reading, and stops when they differ.
  act(() => history.push('/vacatures/aanmaken'))
  // That nothing happens can't be waited for: a waitFor would pass at once, before a late
  // navigation could come.
  await act(() => delay(50))
  expect(history.location.pathname).toBe('/vacatures/aanmaken')
})
