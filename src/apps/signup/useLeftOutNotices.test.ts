// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react'
import { getDefaultStore } from 'jotai'
import { expect, test } from 'vitest'
import { createForm } from '@/ui/forms/engine/createForm'
import { useLeftOutNotices } from './useLeftOutNotices'

test('what is not kept is asked for where its row stands now, until it is filled in', () => {
  const form = createForm(getDefaultStore(), { papers: [{}, {}] }, () => ({ onSubmit: () => {} }))
  form.registerFieldArray('papers')
  form.register(['papers.0.number', 'papers.1.number'])
  // The notice is put on the second of two empty rows.
  const { result } = renderHook(() => useLeftOutNotices(form, ['papers.1.number']))
  const listAsked = () => Object.keys(result.current())
  expect(listAsked()).toEqual(['papers.1.number'])
  // The callback names the old rows to keep: [1] drops row 0 and moves row 1 up, so its notice is
  // now found under papers.0.number.
  act(() => form.arrangeItems('papers', () => [1]))
  expect(listAsked()).toEqual(['papers.0.number'])
  act(() => form.setValue('papers.0.number', '12'))
  expect(listAsked()).toEqual([])
  // Filling in replaced the field's state by one without errors, so emptying it again brings no
  // notice back.
  act(() => form.setValue('papers.0.number', ''))
  expect(listAsked()).toEqual([])
})
