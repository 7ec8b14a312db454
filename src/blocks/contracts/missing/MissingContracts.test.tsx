// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, onTestFinished, test, vi } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import { dropStrayPresses } from '@/ui/overlays/strayPresses'
import { clickAt } from '@/ui/overlays/testClicks'
import { MissingContracts } from './MissingContracts'

/**
 * The mock factories below are hoisted above this line. That works because `make` isn't read until
 * the mocked form renders.
 */
const make = vi.fn()

vi.mock('./useMissingContracts', () => ({
  useMissingContracts: () => ({ missingContracts: [], isFetching: false, refetch: async () => {} }),
}))
// The key is the one that the mocked button selects, so a single press swaps the list for the
// form, even with no contracts at all.
vi.mock('./missingContractGroups', () => ({ groupMissingContracts: () => [{ key: '6', contracts: [] }] }))
vi.mock('./MissingContractGroups', () => ({
  MissingContractGroups: ({ onSelect }: { onSelect: (key: string) => void }) => (
    <button type="button" onClick={() => onSelect('6')}>
      A type
    </button>
  ),
}))
vi.mock('./BulkContractForm', () => ({
  BulkContractForm: () => (
    <button type="button" onClick={make}>
      Make all
    </button>
  ),
}))

test('a double click on a type makes none of its contracts', () => {
  onTestFinished(dropStrayPresses())
  renderForUser(<MissingContracts />, {})
  clickAt(5000, screen.getByText('A type'))
  // 150 after the first press, on the button that has just taken the place of the type.
  clickAt(5150, screen.getByText('Make all'), 2)
  expect(make).not.toHaveBeenCalled()
  // The same button does work for a later press, so the expectation above isn't met by a dead
  // button.
  clickAt(9000, screen.getByText('Make all'))
  expect(make).toHaveBeenCalledOnce()
})
