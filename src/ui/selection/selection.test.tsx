// @vitest-environment jsdom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { useAtomValue } from 'jotai'
import { type ComponentProps, StrictMode, useState } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { useSelectionContext } from './context'
import { SelectionProvider } from './SelectionProvider'
import { type SelectionKey, type SelectionMode, withClicked, withSelected } from './selectionRules'
import { useSelectionItem } from './useSelectionItem'

afterEach(cleanup)

// Columns: mode, keys held, key clicked, shift, keys expected. In `Multiple` a plain click on 5
// with [3, 5] held leaves [5], as the list wasn't exactly [5]; a second click then empties it.
test.each<[SelectionMode, SelectionKey[], SelectionKey, boolean, SelectionKey[]]>([
  ['Toggle', [3], 5, false, [3, 5]],
  ['Toggle', [3, 5], 3, false, [5]],
  ['Single', [3], 5, false, [5]],
  ['Single', [5], 5, false, []],
  ['Multiple', [3, 5], 5, false, [5]],
  ['Multiple', [5], 5, false, []],
  ['Multiple', [5], 7, true, [5, 7]],
  ['Multiple', [5, 7], 5, true, [7]],
])('in mode %s with %j a click on %s (shift: %s) selects %j', (mode, selection, key, shift, expected) => {
  expect(withClicked(selection, key, mode, shift)).toEqual(expected)
})

// `toBe` asks for the very same array: a copy with equal keys would count as a change for the atom
// and its readers.
test('selecting what is selected changes nothing', () => {
  const selection = [3, 5]
  expect(withSelected(selection, 5, true, 'Toggle')).toBe(selection)
  expect(withSelected(selection, 7, false, 'Multiple')).toBe(selection)
})

/**
 * Gets the id at each render of an `Item`, to tell which ones were drawn.
 */
const drawn = vi.fn()

function Item({ id }: { id: SelectionKey }) {
  const { isSelected, pointerEventHandlers } = useSelectionItem(id)
  drawn(id)
  return (
    <button type="button" aria-pressed={isSelected} {...pointerEventHandlers}>
      {id}
    </button>
  )
}

/**
 * Shows the whole list as JSON, and removes 13 through the context, as code other than a click on
 * the item would.
 */
function Selected() {
  const context = useSelectionContext()
  return (
    <>
      <output>{JSON.stringify(useAtomValue(context!.selectionAtom))}</output>
      <button type="button" onClick={() => context?.removeKeys([13])}>
        13 is verwijderd
      </button>
    </>
  )
}

/**
 * The default address has a query and another fragment parameter, so that a test can see both
 * survive a change of the selection.
 */
function show(props: ComponentProps<typeof SelectionProvider>, address = '/diensten?week=3#tab=a') {
  const history = createMemoryHistory(address)
  render(
    <StrictMode>
      <Router history={history}>
        <SelectionProvider {...props}>
          {[12, 13, 14].map((id) => (
            <Item key={id} id={id} />
          ))}
          <Selected />
        </SelectionProvider>
      </Router>
    </StrictMode>,
  )
  return history
}

/**
 * A string name has to match in full, so '13' doesn't find the button '13 is verwijderd'.
 */
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))
/**
 * An `output` element has the role `status` by itself.
 */
const selected = () => JSON.parse(screen.getByRole('status').textContent)

test('the address holds the selection, and going back brings the earlier one without new steps', () => {
  const history = show({ queryParam: 'selectie', initialSelection: [14] })
  // The address can be read and has no selection, so it starts empty and the initial 14 is passed
  // over.
  expect(selected()).toEqual([])
  press('12')
  press('13')
  expect(history.location).toMatchObject({ pathname: '/diensten', search: '?week=3' })
  const params = new URLSearchParams(history.location.hash.slice(1))
  expect(Object.fromEntries(params)).toEqual({ selectie: '[12,13]', tab: 'a' })

  act(() => history.go(-1))
  expect(selected()).toEqual([12])
  act(() => history.go(-1))
  expect(selected()).toEqual([])
  // Going two steps forward only works if going back pushed nothing: a push would have cut off the
  // later steps.
  act(() => history.go(2))
  expect(selected()).toEqual([12, 13])

  // what is gone doesn't return with a step back
  press('13 is verwijderd')
  // The removal replaced the step [12,13] by [12], and this press pushes [12,14]. One step back
  // therefore gives [12], without 13.
  press('14')
  act(() => history.go(-1))
  expect(selected()).toEqual([12])
})

// Decoded, the four are [12], a list that isn't closed, a bare number and a list with an object.
// Only the first is a list of keys; the others fall back to the initial selection.
test.each([
  ['#selectie=%5B12%5D', [12]],
  ['#selectie=%5B12', [14]],
  ['#selectie=12', [14]],
  ['#selectie=%5B%7B%7D%5D', [14]],
])('an address with %s starts with %j selected and stays as it is', (hash, expected) => {
  const history = show({ queryParam: 'selectie', initialSelection: [14] }, `/diensten${hash}`)
  expect(selected()).toEqual(expected)
  // Mounting writes nothing, not even over a parameter that can't be read; only a later change
  // does.
  expect(history.location.hash).toBe(hash)
})

test('only the item whose state changes is drawn again', () => {
  show({})
  drawn.mockClear()
  press('13')
  // A set, because `StrictMode` may render the same item twice for one change.
  expect(new Set(drawn.mock.calls.flat())).toEqual(new Set([13]))
  expect(screen.getByRole('button', { name: '13' }).getAttribute('aria-pressed')).toBe('true')
})

const reported = vi.fn()

/**
 * Maps its records to a new array on each render, and stores what is reported, so each change
 * comes back to the provider as a new list.
 */
function ParentWithRecords() {
  const [records, setRecords] = useState([{ id: 12 }])
  return (
    <SelectionProvider
      selection={records.map(({ id }) => id)}
      onChangeSelection={(keys) => {
        reported(keys)
        setRecords(keys.map((id) => ({ id: Number(id) })))
      }}
    >
      <Item id={13} />
      <button type="button" onClick={() => setRecords([])}>
        Leeg
      </button>
      <Selected />
    </SelectionProvider>
  )
}

test('a parent that builds its list anew on every render is told once of each change', () => {
  render(<ParentWithRecords />)
  press('13')
  expect(selected()).toEqual([12, 13])
  press('Leeg')
  expect(selected()).toEqual([])
  // The starting list, the click and the emptying, once each. The list that the parent returns
  // after a report has the same keys and causes no fourth call.
  expect(reported.mock.calls).toEqual([[[12]], [[12, 13]], [[]]])
})

test('an item outside a selection fails', () => {
  // React logs an error thrown while rendering; this keeps the expected one out of the output.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  expect(() => render(<Item id={1} />)).toThrow('Use `useSelectionItem` within a SelectionContext')
})
