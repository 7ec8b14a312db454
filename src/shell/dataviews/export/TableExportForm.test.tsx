// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import { DataContextProvider } from '../DataContextProvider'
import { TableExportForm } from './TableExportForm'

/**
 * One column with a text header gives the form something to choose.
 */
const columns = [{ header: 'Naam', accessor: 'name' }]

// Each case gives a title, the provider's state and whether submitting must wait. Loading blocks
// only without `fetchAll`; an empty list that has been read may be exported.
test.each([
  ['of rows that are still being read waits', { isLoading: true }, true],
  ['of a list without rows can be made', {}, false],
  ['of several pages reads them itself', { isLoading: true, fetchAll: async () => [] }, false],
])('an export %s', (_title, state, waits) => {
  renderForUser(
    <DataContextProvider records={[]} sortedRecords={[]} recordCount={0} {...state}>
      <TableExportForm columns={columns} />
    </DataContextProvider>,
    { tenantSettings: [] },
  )
  const submit = screen.getByRole('button', { name: '[submit]' })
  // A button that can be pressed lacks the attribute altogether, hence null and not 'false'.
  expect(submit.getAttribute('aria-disabled')).toBe(waits ? 'true' : null)
})
