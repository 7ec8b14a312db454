// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { DataContextProvider } from '@/shell/dataviews/DataContextProvider'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import { SelectionActions } from './SelectionActions'

test('an action gets the selected records that it suits, and the table is read again when it is done', async () => {
  const records = [3, 1, 2].map((id) => ({ id }))
  const refetch = vi.fn()
  let finish = () => {}
  const onAction = vi.fn(
    () =>
      new Promise<void>((resolve) => {
        finish = resolve
      }),
  )
  renderInTheme(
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
    </SelectionProvider>,
    { canHover: false },
  )
  fireEvent.click(screen.getByRole('combobox'))
  await act(async () => fireEvent.click(screen.getByRole('option')))
  expect(onAction).toHaveBeenCalledWith([{ id: 3 }, { id: 2 }], undefined)
  expect(refetch).not.toHaveBeenCalled()
  await act(async () => finish())
  expect(refetch).toHaveBeenCalledOnce()
})
