// @vitest-environment jsdom
import { act, cleanup, fireEvent, screen } from '@testing-library/react'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { RadioCardSelect } from '@/ui/inputs/choices/RadioCardSelect'
import { SegmentedControl } from '@/ui/inputs/choices/SegmentedControl'
import { renderInTheme } from '../primitives/renderInTheme'
import { Select } from '../select/Select'
import { useForm } from './engine/useForm'
import { Form } from './Form'
import { FormField } from './FormField'

/**
 * Each entry draws one input over the same plain strings, so the tests can vary the kind of input
 * while form, field name and stored value stay the same.
 */
const inputs = {
  Select: (values: string[]) => (
    <Select options={values.map((value) => ({ value, label: value }))} getDisplayValue={String} />
  ),
  KeepingSelect: (values: string[]) => (
    <Select keepsFirst options={values.map((value) => ({ value, label: value }))} getDisplayValue={String} />
  ),
  // Locked for as long as nothing is offered: an empty list makes it read-only, and the first
  // values that arrive unlock it.
  SelectThatUnlocks: (values: string[]) => (
    <Select
      readOnly={!values.length}
      options={values.map((value) => ({ value, label: value }))}
      getDisplayValue={String}
    />
  ),
  SelectForNew: (values: string[]) => (
    <Select isForNew options={values.map((value) => ({ value, label: value }))} getDisplayValue={String} />
  ),
  RadioCardSelect: (values: string[]) => (
    <RadioCardSelect options={values.map((value) => ({ value, title: value }))} />
  ),
  SegmentedControl: (values: string[]) => (
    <SegmentedControl options={values.map((value) => ({ value, label: value }))} />
  ),
}

interface FieldProps {
  kind: keyof typeof inputs
  /** What can be chosen at first; later only "c" can. */
  offered: string[]
  onSubmit: (data: object) => void
}

/**
 * The form always starts with "a", whatever is offered, so `offered` alone decides whether the
 * stored value fits at first. Its state lives here, above the field: "Meer" takes only the field
 * off the screen and the form keeps its data.
 */
function TypeForm({ kind, offered, onSubmit }: FieldProps) {
  const [values, setValues] = useState(offered)
  const [isShown, setIsShown] = useState(true)
  const form = useForm({ initialData: { type: 'a' }, onSubmit })
  return (
    <Form form={form} hideDebugSection>
      <button type="button" onClick={() => setValues(['c'])}>
        Andere rol
      </button>
      <button type="button" onClick={() => setIsShown(!isShown)}>
        Meer
      </button>
      {isShown && <FormField name="type">{inputs[kind](values)}</FormField>}
    </Form>
  )
}

/**
 * The async `act` lets the submit handling settle first; without it, a check that nothing was sent
 * could pass too early.
 */
const save = () => act(async () => fireEvent.submit(document.querySelector('form')!))

test.each(['Select', 'RadioCardSelect', 'SegmentedControl'] as const)(
  'a %s asks for another choice, and insists when the form has made it impossible',
  async (kind) => {
    const onSubmit = vi.fn()
    // "a" has never been among the options, so `useLastFitting` has no fitting value to give and
    // "a" counts as stored: the message shows, yet the form is sent.
    const { unmount } = renderInTheme(<TypeForm kind={kind} offered={['b']} onSubmit={onSubmit} />)
    expect(screen.queryByText('[no-longer-fits]')).not.toBeNull()
    await save()
    expect(onSubmit.mock.lastCall?.[0]).toEqual({ type: 'a' })
    // With two forms on the page, `save` would submit the first one it finds.
    unmount()

    const onOtherSubmit = vi.fn()
    // Here "a" fits at first and is remembered as the last fitting value. Once only "c" is
    // offered, value and memory are still equal, so the form itself made the choice impossible and
    // the submit is held.
    renderInTheme(<TypeForm kind={kind} offered={['a', 'b']} onSubmit={onOtherSubmit} />)
    expect(screen.queryByText('[no-longer-fits]')).toBeNull()
    fireEvent.click(screen.getByRole('button', { name: 'Andere rol' }))
    await save()
    expect(onOtherSubmit).not.toHaveBeenCalled()
    expect(screen.queryAllByText('[no-longer-fits]').length).toBeGreaterThan(0)
  },
)

test('a choice that became impossible while its field was off the screen can’t stay either', async () => {
  const onSubmit = vi.fn()
  renderInTheme(<TypeForm kind="Select" offered={['a', 'b']} onSubmit={onSubmit} />)
  // The order matters: hide the field, change the options, show it again. The returning field
  // starts with a fresh ref, so it can know that "a" once fitted only from what is kept per form
  // and path.
  for (const name of ['Meer', 'Andere rol', 'Meer']) fireEvent.click(screen.getByRole('button', { name }))
  await save()
  expect(onSubmit).not.toHaveBeenCalled()
})

test('what was stored can stay when its field was locked at first', async () => {
  const onSubmit = vi.fn()
  // With no options at first, "a" is never seen to fit, so after the unlocking it still counts as
  // stored.
  renderInTheme(<TypeForm kind="SelectThatUnlocks" offered={[]} onSubmit={onSubmit} />)
  fireEvent.click(screen.getByRole('button', { name: 'Andere rol' }))
  expect(screen.queryByText('[no-longer-fits]')).not.toBeNull()
  await save()
  expect(onSubmit.mock.lastCall?.[0]).toEqual({ type: 'a' })
})

test('what was stored can stay where the options follow from no other field, another choice can’t', async () => {
  const onSubmit = vi.fn()
  renderInTheme(<TypeForm kind="KeepingSelect" offered={['a', 'b']} onSubmit={onSubmit} />)
  const takeAway = () => fireEvent.click(screen.getByRole('button', { name: 'Andere rol' }))
  takeAway()
  expect(screen.queryByText('[no-longer-fits]')).not.toBeNull()
  await save()
  expect(onSubmit.mock.lastCall?.[0]).toEqual({ type: 'a' })
  cleanup()

  // The first half did submit, so its call has to be wiped before the check that nothing is sent.
  onSubmit.mockClear()
  renderInTheme(<TypeForm kind="KeepingSelect" offered={['a', 'b']} onSubmit={onSubmit} />)
  fireEvent.click(screen.getByRole('combobox'))
  // "b" is a fresh choice that fits until `takeAway` leaves only "c". Unlike the stored "a" above,
  // it then blocks the submit.
  await act(async () => fireEvent.click(screen.getByRole('option', { name: 'b' })))
  takeAway()
  await save()
  expect(onSubmit).not.toHaveBeenCalled()
})

test('what something new started with can’t stay when it isn’t offered', async () => {
  const onSubmit = vi.fn()
  // The same start as in the first test, "a" with only "b" on offer, but `isForNew` turns the
  // outcome round: the submit is refused until "b" is chosen.
  renderInTheme(<TypeForm kind="SelectForNew" offered={['b']} onSubmit={onSubmit} />)
  await save()
  expect(onSubmit).not.toHaveBeenCalled()
  fireEvent.click(screen.getByRole('combobox'))
  await act(async () => fireEvent.click(screen.getByRole('option', { name: 'b' })))
  await save()
  expect(onSubmit.mock.lastCall?.[0]).toEqual({ type: 'b' })
})
