// @vitest-environment jsdom
import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, expect, test } from 'vitest'
import { useFilterFromObject } from '@/core/filter/useFilterFromObject'
import { FormProvider } from './engine/context'
import { FieldNameScope } from './engine/fieldName'
import { useForm } from './engine/useForm'
import { useFieldValue } from './useFieldValue'
import { useFormData } from './useFormData'

afterEach(cleanup)

test('a field is found in its scope, the data from the root of the form', () => {
  const { result: form } = renderHook(() =>
    useForm({ initialData: { rate: { target: 'Worker', scales: [1, 2] } }, onSubmit: () => {} }),
  )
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
  act(() => result.current.target[1]('Client'))
  expect(result.current.target[0]).toBe('Client')
  expect(result.current.data).toBe('Client')
  expect(result.current.all).toEqual({ rate: { target: 'Client', scales: [1, 2] } })
})

test('a filter follows its source, and stays the same while that says the same', () => {
  const { result, rerender } = renderHook(({ ids }) => useFilterFromObject(() => ({ id: ids }), []), {
    initialProps: { ids: [1] },
  })
  const first = result.current
  rerender({ ids: [1] })
  expect(result.current).toBe(first)
  rerender({ ids: [2] })
  expect(result.current.q).toEqual([{ key: 'id', type: 'Array', operator: 'IN', values: [2] }])
})
