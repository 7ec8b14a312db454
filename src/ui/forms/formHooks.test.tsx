// @vitest-environment jsdom
import { act, cleanup, renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { UnansweredWrite } from '@/core/actions/unansweredWrite'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { useFilterFromObject } from '@/core/filter/useFilterFromObject'
import { FormProvider } from './engine/context'
import { FieldNameScope } from './engine/fieldName'
import { useFieldArray } from './engine/useFieldArray'
import { useForm } from './engine/useForm'
import { useFieldValue } from './useFieldValue'
import { useFormData } from './useFormData'

// Unmounts what a test has rendered, so that no hook lives on into the next test.
afterEach(cleanup)

test('a field is found in its scope, the data from the root of the form', () => {
  const { result: form } = renderHook(() =>
    useForm({ initialData: { rate: { target: 'Worker', scales: [1, 2] } }, onSubmit: () => {} }),
  )
  // Inside the scope `target` means `rate.target`, while `useFormData` ignores the scope and needs
  // the full path, or no path for all the data.
  const { result } = renderHook(
    () => ({
      target: useFieldValue<string>('target'),
      data: useFormData<string>('rate.target'),
      scales: useFormData<number[]>('rate.scales'),
      all: useFormData<object>(),
    }),
    {
      wrapper: ({ children }) => (
        <FormProvider {...form.current}>
          <FieldNameScope name="rate">{children}</FieldNameScope>
        </FormProvider>
      ),
    },
  )
  expect(result.current).toMatchObject({ data: 'Worker', scales: [1, 2] })
  // The setter writes to `rate.target`, so the reader by full path and the reader of everything
  // must both see "Client".
  act(() => result.current.target[1]('Client'))
  expect(result.current.target[0]).toBe('Client')
  expect(result.current.data).toBe('Client')
  expect(result.current.all).toEqual({ rate: { target: 'Client', scales: [1, 2] } })
})

test('the reader of one row stays at rest while another is changed, and follows its place', () => {
  const { result: form } = renderHook(() => useForm({ onSubmit: () => {} }))
  const wrapper = ({ children }: { children: ReactNode }) => (
    <FormProvider {...form.current}>{children}</FormProvider>
  )
  const { result: list } = renderHook(() => useFieldArray({ name: 'rows' }), { wrapper })
  act(() => {
    // Both calls use the same `list.current`. That works because `append` gets the count from
    // `arrangeItems` and not from the last render, so the rows become `rows.0` and `rows.1`.
    for (const hours of [1, 2]) list.current.append({ hours })
  })
  const { result: row } = renderHook(() => useFormData('rows.1'), { wrapper })
  const first = row.current
  expect(first).toEqual({ hours: 2 })
  act(() => form.current.setValue('rows.0.hours', 5))
  // `toBe` compares identity: an equal copy would also make the reader render again.
  expect(row.current).toBe(first)
  act(() => form.current.setValue('rows.1.hours', 6))
  expect(row.current).toEqual({ hours: 6 })
  act(() => list.current.remove(0))
  // Of the rows with 5 and 6 hours the second is left, now at `rows.0`. Nothing stands at `rows.1`
  // any more, since the reader is tied to the position and not to the item.
  expect(row.current).toBeUndefined()
})

test('a list that goes off the screen leaves the data, unless it is to stay', () => {
  const { result: form } = renderHook(() => useForm({ onSubmit: () => {} }))
  const wrapper = ({ children }: { children: ReactNode }) => (
    <FormProvider {...form.current}>{children}</FormProvider>
  )
  // Rendered apart from the lists, so that it can still read the data after they unmount.
  const { result: data } = renderHook(() => useFormData(), { wrapper })
  const { result: lists, unmount } = renderHook(
    () => [useFieldArray({ name: 'fields' }), useFieldArray({ name: 'papers', staysWhenHidden: true })],
    { wrapper },
  )
  act(() => {
    for (const list of lists.current) list.append({ id: 5 })
  })
  unmount()
  // The cleanup of `fields` unregisters it and its item goes too; with `staysWhenHidden` the
  // effect returns no cleanup, so `papers` keeps its item.
  expect(data.current).toEqual({ papers: [{ id: 5 }] })
})

const refusal = new Error('Te laat')
const unanswered = new UnansweredWrite('Geen antwoord', undefined, {})

// Each row gives the error of the first submit and the one to be told after the second, which
// always fails with `refusal`. In the second row the earlier unanswered write is told instead, as
// the data may have been saved then.
test.each([
  ['is told all the same', refusal, refusal],
  ['may have been saved before, when no answer came', unanswered, unanswered],
])('a submit that fails after the form has gone %s', async (_, earlier, told) => {
  const showError = vi.fn()
  let refuse = (_reason: Error) => {}
  // Each submit puts its own reject function in `refuse`, so a later call fails the latest submit.
  const onSubmit = () => new Promise((_, reject) => (refuse = reject))
  // The feedback has no `showConfirmDialog`, so `useForm` sets no `confirmRepeat` and the second
  // submit asks nothing.
  const { result: form, unmount } = renderHook(() => useForm({ initialData: {}, onSubmit }), {
    wrapper: ({ children }) => (
      <FeedbackContext value={{ showError } as unknown as Feedback}>{children}</FeedbackContext>
    ),
  })
  // Not awaited yet: it can't end before `refuse` is called.
  const submit = form.current.handleSubmit()
  await act(async () => refuse(earlier))
  await submit
  // The form is still on the screen, so `onFailure` leaves the error to it.
  expect(showError).not.toHaveBeenCalled()

  const late = form.current.handleSubmit()
  // Lets the work that the submit has started settle first, so that the form goes between sending
  // and failing.
  await act(async () => {})
  unmount()
  refuse(refusal)
  await late
  expect(showError).toHaveBeenCalledExactlyOnceWith(told)
})

test('a filter follows its source, and stays the same while that says the same', () => {
  const { result, rerender } = renderHook(({ ids }) => useFilterFromObject(() => ({ id: ids }), []), {
    initialProps: { ids: [1] },
  })
  const first = result.current
  rerender({ ids: [1] })
  // The second `[1]` is a new array with the same content, which must not give a new filter.
  expect(result.current).toBe(first)
  rerender({ ids: [2] })
  expect(result.current.q).toEqual([{ key: 'id', type: 'Array', operator: 'IN', values: [2] }])
})
