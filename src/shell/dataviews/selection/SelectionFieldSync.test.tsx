// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import { StrictMode } from 'react'
import { expect, test, vi } from 'vitest'
import { TestForm } from '@/domain/store/testForm'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import type { SelectionKey } from '@/ui/selection/selectionRules'
import { useSelection } from '../table/useSelection'
import { SelectionFieldSync } from './SelectionFieldSync'

function Controls() {
  const { selection, setSelection } = useSelection()
  // Writes to the field past the component under test, as another control of the form would.
  const [, setIds] = useFieldValue<SelectionKey[]>('ids')
  return (
    <>
      <output>{JSON.stringify(selection)}</output>
      <button type="button" onClick={() => setSelection([...selection, 9])}>
        Selecteer 9
      </button>
      <button type="button" onClick={() => setIds([])}>
        Leeg het veld
      </button>
    </>
  )
}

test.each([
  ['a filled field sets the selection', [3], [4], [3]],
  ['an empty field takes the selection over', undefined, [4], [4]],
])('%s, and from then on they are the same', (_rule, ids, initialSelection, expected) => {
  const onData = vi.fn()
  // Strict mode runs the effect twice on mount. In the first case a second pass that wasn't
  // skipped would find the field agreed at [3] and the selection still at [4], and write [4] back
  // into the field.
  renderInTheme(
    <StrictMode>
      <SelectionProvider initialSelection={initialSelection}>
        <TestForm data={{ ids }} onData={onData}>
          <SelectionFieldSync name="ids" />
          <Controls />
        </TestForm>
      </SelectionProvider>
    </StrictMode>,
  )
  // Gives the form's ids and the selection, in that order; an output element has the role
  // "status".
  const read = () => [onData.mock.lastCall?.[0].ids, JSON.parse(screen.getByRole('status').textContent)]
  const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))
  expect(read()).toEqual([expected, expected])
  press('Selecteer 9')
  expect(read()).toEqual([
    [...expected, 9],
    [...expected, 9],
  ])
  // An emptied field now differs from what both held last, so it clears the selection instead of
  // taking it over as at the start.
  press('Leeg het veld')
  expect(read()).toEqual([[], []])
})
