// @vitest-environment jsdom
import { act } from '@testing-library/react'
import { useState } from 'react'
import { expect, test } from 'vitest'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { ProposedIds } from './ProposedIds'

interface Proposal {
  ids: number[]
  choice?: object
}

/**
 * Handles on the rendered components, assigned anew on each render, so `selected` holds what the
 * field had at the last one.
 */
let propose: (proposal: Proposal) => void
let select: (ids: number[]) => void
let selected: number[]

function Selection() {
  const [value, setValue] = useFieldValue<number[]>('shift_ids')
  selected = value
  select = setValue
  return null
}

function Proposals() {
  const [proposal, setProposal] = useState<Proposal>({ ids: [1, 2, 3] })
  propose = setProposal
  // The spread comes last, so a proposal's own choice replaces the default. That default is a new
  // but equal object on each render, which must not count as another choice.
  return (
    <Form form={useForm({ onSubmit: () => {} })}>
      <Selection />
      <ProposedIds name="shift_ids" choice={{}} {...proposal} />
    </Form>
  )
}

test('everything is proposed again for another choice only', () => {
  renderInTheme(<Proposals />)
  expect(selected).toEqual([1, 2, 3])
  // Takes 2 out by hand; the next steps check that it stays out.
  act(() => select([1, 3]))
  // the same shifts, read again
  act(() => propose({ ids: [1, 2, 3] }))
  expect(selected).toEqual([1, 3])
  // Only 4 is new to the proposal, so it joins 1 and 3, and 2 doesn't come back.
  act(() => propose({ ids: [1, 2, 3, 4] }))
  expect(selected).toEqual([1, 3, 4])
  // Another choice drops the picks: 2 is selected again, and 1 and 4 are gone with the proposal.
  act(() => propose({ ids: [2, 3], choice: { worker_ids: [5] } }))
  expect(selected).toEqual([2, 3])
  act(() => propose({ ids: [], choice: { worker_ids: [6] } }))
  expect(selected).toEqual([])
})
