// @vitest-environment jsdom
import { act, renderHook, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { atom, createStore, Provider } from 'jotai'
import { expect, test, vi } from 'vitest'
import { toApiDate } from '@/core/dates/parse'
import { renderInTheme } from '../../primitives/renderInTheme'
import { type Signing, SigningContext } from './context'
import type { SigningField } from './field'
import { SigningNextOrSubmitButton } from './SigningNextOrSubmitButton'
import { useAutoFillCurrentDateFields } from './useAutoFillCurrentDateFields'

/**
 * An empty date field of the worker, unless the changes say otherwise.
 */
const makeField = (key: string, changes: Partial<SigningField> = {}): SigningField => ({
  key,
  page: 0,
  type: 'CurrentDate',
  party: 'Worker',
  x: 10,
  y: 100,
  ...changes,
})

test('today’s date is filled in once, and not where it already stands', () => {
  const today = toApiDate(new Date())
  const store = createStore()
  const fieldsAtom = atom<readonly SigningField[]>([
    makeField('empty'),
    makeField('old', { value: '2020-01-01' }),
    makeField('done', { value: today }),
    makeField('text', { type: 'TextInput' }),
  ])
  // It leaves the store alone, so a field stays empty after its write and only the hook's own
  // memory of keys can prevent a second one.
  const setFieldValue = vi.fn(async () => {})
  renderHook(() => useAutoFillCurrentDateFields({ fieldsAtom, setFieldValue }), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  })
  const calls = [
    [expect.objectContaining({ key: 'empty' }), today],
    [expect.objectContaining({ key: 'old' }), today],
  ]
  // No waiting is needed: renderHook has run the effects when it returns, and fillInDate calls the
  // setter before its first await.
  expect(setFieldValue.mock.calls).toEqual(calls)
  // A new array runs the effect again. "empty" still has no value, but its key was handled before,
  // so no call is added.
  act(() => store.set(fieldsAtom, [makeField('empty'), makeField('done')]))
  expect(setFieldValue.mock.calls).toEqual(calls)
})

test('the button leads to the next field, and signs with the date of today when there is none', async () => {
  const user = userEvent.setup()
  const fields = atom<readonly SigningField[]>([makeField('a', { type: 'Signature' })])
  // Simpler than the real rule: here any field without a value counts as next, required or not.
  const nextField = atom((get) => get(fields).find(({ value }) => !value))
  const goToField = vi.fn()
  // Every write of a date is refused, which lets the test show that signing goes on regardless.
  const signing: Signing = {
    atoms: { fields, signature: atom(null), initials: atom(null), awaitedField: atom<string | null>(null) },
    selectors: { nextField, pageFields: () => fields },
    enteredValuesForFieldTypes: [],
    goToField,
    setFieldValue: vi.fn().mockRejectedValue(new Error('Nee')),
    unsetFieldValue: async () => {},
    settleFields: async () => {},
    storeSignature: async () => '',
  }
  const onSubmit = vi.fn()
  const store = createStore()
  renderInTheme(
    <Provider store={store}>
      <SigningContext value={signing}>
        <SigningNextOrSubmitButton onSubmit={onSubmit} />
      </SigningContext>
    </Provider>,
  )
  // The label shows as its translation key in brackets.
  await user.click(screen.getByRole('button', { name: '[next]' }))
  expect(goToField).toHaveBeenCalledWith(expect.objectContaining({ key: 'a' }))
  // the contract was opened before midnight
  const yesterday = makeField('date', { value: '2020-01-01' })
  // With both values present the selector finds nothing, and the button turns from next into
  // submit.
  act(() => store.set(fields, [makeField('a', { type: 'Signature', value: 'data:' }), yesterday]))
  await user.click(screen.getByRole('button', { name: '[submit]' }))
  // One call only: the signature is passed over because of its type, while the old date is
  // replaced although it was filled in.
  expect(vi.mocked(signing.setFieldValue).mock.calls).toEqual([[yesterday, toApiDate(new Date())]])
  // Reached despite the rejected write, since fillInDate catches it.
  expect(onSubmit).toHaveBeenCalledTimes(1)
})
