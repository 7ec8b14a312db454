// @vitest-environment jsdom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { getDefaultStore } from 'jotai'
import { type ReactNode, useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { z } from 'zod/v3'
import { windowSizeAtom } from '@/core/layout/layoutState'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { useForm } from '../forms/engine/useForm'
import { Form } from '../forms/Form'
import { FormField } from '../forms/FormField'
import { ThemeProvider } from '../theme/ThemeProvider'
import { Tab } from './Tab'
import { Tabs } from './Tabs'
import { groupTabs } from './tabRules'

/**
 * Writes to jotai's default store, the one that components read when no provider stands around
 * them.
 */
const setWidth = (width: number) =>
  getDefaultStore().set(windowSizeAtom, { width, height: 800, availableHeight: 800 })

beforeEach(() => {
  // jsdom has no `matchMedia`, and `ThemeProvider` calls it for its first state when no choice is
  // stored. `matches: false` then gives light mode.
  vi.stubGlobal('matchMedia', vi.fn().mockReturnValue({ matches: false }))
  // The store outlives a test, so the phone width set further on would otherwise last into the
  // tests after it.
  setWidth(1280)
})

afterEach(cleanup)

const show = (content: ReactNode) => render(<ThemeProvider>{content}</ThemeProvider>)
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))
/**
 * Reads the drawn text, as the `title` attribute of a header keeps the name of the top-level tab
 * even while a sub-tab shows in its place.
 */
const tabNames = () => screen.getAllByRole('tab').map(({ textContent }) => textContent)

test('a sub-tab belongs to the top-level tab before it', () => {
  const tab = (id: string, sub = false) => ({ id, title: id, sub })
  // `a` is marked as a sub-tab but has nothing before it, so it becomes a top-level tab. `b` takes
  // both `c` and `d`, and `e` starts a new group.
  const groups = groupTabs([tab('a', true), tab('b'), tab('c', true), tab('d', true), tab('e')])
  expect(groups.map(({ id, subTabs }) => [id, subTabs.map((sub) => sub.id)])).toEqual([
    ['a', []],
    ['b', ['c', 'd']],
    ['e', []],
  ])
})

function Memory({ name }: { name: string }) {
  const [clicks, setClicks] = useState(0)
  return (
    <button type="button" onClick={() => setClicks(clicks + 1)}>
      {name}: {clicks}
    </button>
  )
}

test('only the active tab is there; a sub-tab that is active shows in place of its parent', () => {
  show(
    <Tabs startTab="b">
      tekst
      <Tab id="a" title="Tarieven">
        <Memory name="a" />
      </Tab>
      <Tab id="b" title="Toeslagen" sub>
        <Memory name="b" />
      </Tab>
      <Tab id="c" title="Overig">
        <Memory name="c" />
      </Tab>
    </Tabs>,
  )
  // `a` and `b` share one header, which shows the title of `b`. The loose text has no `id` and so
  // makes no tab.
  expect(tabNames()).toEqual(['Toeslagen', 'Overig'])
  fireEvent.click(screen.getByRole('tab', { name: 'Overig' }))
  // With `c` active, the shared header falls back to the title of `a`.
  expect(tabNames()).toEqual(['Tarieven', 'Overig'])
  // Outside a form, and without `alwaysRender`, a closed panel isn't mounted at all, so the
  // content of `b` is gone and not just hidden.
  expect(screen.queryByText(/^b/)).toBeNull()
  expect(screen.getByText(/^c/)).toBeTruthy()
})

// The counts lie on either side of `mostOnSmallScreen`: four tabs still get headers, five go into
// the select.
test.each([
  [4, 'tablist'],
  [5, 'combobox'],
])('%s tabs on a phone show as a %s', (count, role) => {
  setWidth(390)
  const ids = Array.from({ length: count }, (_, index) => `tab ${index}`)
  const handleSelect = vi.fn()
  show(
    <Tabs onSelectTab={handleSelect}>
      {ids.map((id) => (
        <Tab key={id} id={id} title={id} />
      ))}
    </Tabs>,
  )
  expect(screen.getByRole(role)).toBeTruthy()
})

const submit = vi.fn()

function WizardForm() {
  // The empty name breaks the rule of at least one character, so the form can't be sent until it
  // is filled in; the city is valid from the start.
  const form = useForm({
    initialData: { name: '', city: 'Utrecht' },
    validation: z.object({ name: z.string().min(1), city: z.string() }),
    onSubmit: submit,
  })
  return (
    <Form form={form} hideDebugSection>
      <Tabs asWizard>
        <Tab id="name" title="Naam">
          <FormField name="name" label="Naam">
            <TextInput />
          </FormField>
        </Tab>
        <Tab id="city" title="Plaats">
          <FormField name="city" label="Plaats">
            <TextInput />
          </FormField>
        </Tab>
      </Tabs>
    </Form>
  )
}

test('a wizard in a form keeps the fields of all tabs, and only its last button sends them', async () => {
  show(<WizardForm />)
  expect(screen.queryByRole('button', { name: /back-to-x/ })).toBeNull()
  await act(async () => press('[on-to-x]'))
  // going on must not send: the button for that takes the place of the one that was pressed
  expect(screen.queryByTitle('[error]')).toBeNull()
  // The button that was pressed is gone by now. `stepTo` has moved the focus to the newly opened
  // panel, so it isn't lost to the body.
  expect(document.activeElement).toBe(screen.getByRole('tabpanel', { name: 'Plaats' }))
  await act(async () => press('[submit]'))
  // The name is still empty on the closed first tab. Its field stays mounted, so validation stops
  // the sending, and the bar shows the error sign.
  expect(submit).not.toHaveBeenCalled()
  expect(screen.getByTitle('[error]')).toBeTruthy()

  press('[back-to-x]')
  fireEvent.change(screen.getByRole('textbox', { name: 'Naam' }), { target: { value: 'Anna' } })
  press('[on-to-x]')
  await act(async () => press('[submit]'))
  // Both values arrive, though the field of the name stands in a closed panel when the form is
  // sent.
  expect(submit.mock.lastCall?.[0]).toEqual({ name: 'Anna', city: 'Utrecht' })
})
