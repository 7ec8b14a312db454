// @vitest-environment jsdom
import { ThemeProvider } from '@emotion/react'
import { act, cleanup, fireEvent, render, screen, waitFor, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { atom, getDefaultStore } from 'jotai'
import { type ChangeEvent, Profiler, type ReactNode, StrictMode, useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { z } from 'zod/v3'
import { runEdit } from '@/core/actions/runningEdits'
import { getSubmission } from '@/core/actions/submission'
import { UnsentWrite } from '@/core/actions/unsentWrite'
import { RequestFailure } from '@/core/api/client'
import { ApiError } from '@/core/api/errors'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import { SyncContext, type SyncContextValue } from '@/core/store/context'
import { StoreRest, useStoreValue } from '@/core/store/storeValue'
import { SegmentedControl } from '@/ui/inputs/choices/SegmentedControl'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { FormInlineField } from '@/ui/inputs/FormInlineField'
import { InlineField } from '@/ui/inputs/InlineField'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { UrlInput } from '@/ui/inputs/text/UrlInput'
import { DateInput } from '../dates/DateInput'
import { Select } from '../select/Select'
import { buildTheme } from '../theme/theme'
import { Modal } from '../windows/Modal'
import { EditorRow } from './EditorRow'
import type { FormOptions } from './engine/form'
import { useFormValues, useWatchFields } from './engine/formValues'
import { useField } from './engine/useField'
import { useFieldArray } from './engine/useFieldArray'
import { useFieldHold } from './engine/useFieldHold'
import { useForm } from './engine/useForm'
import { FieldLayout } from './FieldLayout'
import { Form, type FormProps } from './Form'
import { FormActions } from './FormActions'
import { FormField } from './FormField'
import { FormPreview } from './FormPreview'
import { FormSection } from './FormSection'

const user = userEvent.setup()

// What one test leaves in localStorage would otherwise be there for the next.
beforeEach(() => localStorage.clear())
// afterEach is imported here and may not exist as a global, which Testing Library needs to clean
// up by itself. Forms of earlier tests would stay in the document and turn up in the queries.
afterEach(cleanup)

/**
 * The options of useForm and the props of Form in one, so that a test states only what it is
 * about. The onSubmit is the one of the options.
 */
interface TestFormProps extends Partial<FormOptions>, Omit<FormProps, 'form' | 'onSubmit'> {}

function TestForm({
  children,
  initialData,
  validation,
  staysInApp,
  onSubmit = () => {},
  ...props
}: TestFormProps) {
  const form = useForm({ initialData, validation, staysInApp, onSubmit })
  return (
    <Form form={form} {...props}>
      {children}
    </Form>
  )
}

const theme = buildTheme()
/**
 * StrictMode runs effects one extra time on mount, which brings out those that don't clean up
 * after themselves. Tests that need rerender with the same tree mostly call render directly and go
 * without it.
 */
const show = (children: ReactNode) =>
  render(
    <StrictMode>
      <ThemeProvider theme={theme}>{children}</ThemeProvider>
    </StrictMode>,
  )
/**
 * Without a label the field goes by its name between brackets, so that tests look for "[city]".
 */
const field = (name: string, label?: string) => (
  <FormField name={name} label={label}>
    <TextInput />
  </FormField>
)
const submit = () => user.click(screen.getByRole('button', { name: '[submit]' }))
const focused = () => document.activeElement

// Both inputs have a value of their own, and the form refuses its empty city. The first still
// takes the label and the invalid mark from the field; the second has its own aria-label, and is
// left out of both.
test('an input with a value of its own has the label and problems of the field around it', async () => {
  show(
    <TestForm validation={z.object({ city: z.string().min(2) })} initialData={{ city: '' }}>
      <FormField name="city" label="Plaats">
        <UrlInput value="https://ede.nl" onChange={() => {}} />
        <TextInput aria-label="Zoek" value="" onChange={() => {}} />
      </FormField>
      <FormActions />
    </TestForm>,
  )
  await submit()
  const city = screen.getByLabelText<HTMLInputElement>('Plaats')
  expect([city.value, city.getAttribute('aria-invalid')]).toEqual(['https://ede.nl', 'true'])
  expect(screen.getByLabelText('Zoek').getAttribute('aria-invalid')).toBeNull()
})

// A refused form moves the focus to the field. That alone must not open the list, which would
// cover the message, while a click still has to.
test.each<[name: string, input: ReactNode]>([
  ['select', <Select key="select" options={[{ value: 'Ede', label: 'Ede' }]} />],
  ['date input', <DateInput key="date" />],
])('the message at a %s that a refused form leads to stays in sight', async (_, input) => {
  show(
    <TestForm validation={z.object({ city: z.string().min(2) })} initialData={{ city: '' }}>
      <FormField name="city" label="Plaats">
        {input}
      </FormField>
      <FormActions />
    </TestForm>,
  )
  await submit()
  const field = screen.getByRole('combobox', { name: 'Plaats' })
  await waitFor(() => expect(focused()).toBe(field))
  expect(field.getAttribute('aria-expanded')).toBe('false')
  await user.click(field)
  expect(field.getAttribute('aria-expanded')).toBe('true')
})

test('the next stop of the Tab key after a small field tells what is wrong in it', async () => {
  show(
    <TestForm validation={z.object({ city: z.string().min(2) })} initialData={{ city: '' }}>
      <FormInlineField name="city" label="Plaats">
        <TextInput />
      </FormInlineField>
      <FormActions />
    </TestForm>,
  )
  await submit()
  await waitFor(() => expect(focused()).toBe(screen.getByRole('textbox', { name: 'Plaats' })))
  await user.tab()
  // The element after the input carries the message as its aria-label. The list of problems must
  // have the same words behind the label, so the two are compared and the message isn't spelled
  // out.
  const problem = focused()?.getAttribute('aria-label')
  expect(screen.getByRole('listitem').textContent).toBe(`Plaats: ${problem}`)
})

// The street is missing from the data and the city is empty, so both fail. The first of them has a
// label and the second hasn't, which shows both ways in which the list names a field.
test('a refused form lists its problems and takes the user to the first, out of a folded section', async () => {
  const address = z.object({ street: z.string().min(1), city: z.string().min(1) })
  const onSubmit = vi.fn()
  show(
    <TestForm validation={z.object({ address })} onSubmit={onSubmit} initialData={{ address: { city: '' } }}>
      <FormSection title="Adres" name="address" collapsible startCollapsed>
        {field('street', 'Straat')}
        {field('city')}
      </FormSection>
      <FormActions />
    </TestForm>,
  )
  const heading = screen.getByRole('button', { name: 'Adres' })
  expect(heading.getAttribute('aria-expanded')).toBe('false')

  await submit()
  // Queries by role pass over hidden elements, and the focus comes later than the submit, so both
  // are waited for.
  const street = await screen.findByRole('textbox', { name: 'Straat' })
  await waitFor(() => expect(focused()).toBe(street))
  expect(heading.getAttribute('aria-expanded')).toBe('true')
  expect(street.getAttribute('aria-invalid')).toBe('true')
  expect(street.getAttribute('aria-describedby')).toBeTruthy()
  const items = within(screen.getByRole('alert')).getAllByRole('listitem')
  expect(items.map((item) => item.querySelector('strong')?.textContent)).toEqual(['Straat: ', '[city]: '])

  await user.type(street, 'Gracht')
  // The street is filled by now, so this Enter sends a form without problems, and the list of them
  // must go.
  await user.type(screen.getByLabelText('[city]'), 'Delft{Enter}')
  expect(onSubmit.mock.lastCall?.[0]).toEqual({ address: { street: 'Gracht', city: 'Delft' } })
  expect(screen.queryByRole('alert')).toBeNull()
})

// The input has no name in the form and its onChange drops the value, so validation can't see it.
// Only the mistake that the input reports itself, 5 being less than 10, can hold the form back.
test.each([
  ['field', FieldLayout],
  ['small field', InlineField],
])('a wrong text in a %s that the form has no name for is found too', async (_, Field) => {
  const onSubmit = vi.fn()
  show(
    <TestForm onSubmit={onSubmit}>
      <FormSection title="Opties" collapsible>
        <Field label="Maximum">
          <NumberInput aria-label="Maximum" min={10} value={null} onChange={() => {}} />
        </Field>
      </FormSection>
      <FormActions />
    </TestForm>,
  )
  const input = screen.getByRole('textbox', { name: 'Maximum' })
  await user.type(input, '5')
  const heading = screen.getByRole('button', { name: 'Opties' })
  // Folds the section by hand, so that the refused form has to open it again to reach the input.
  await user.click(heading)
  expect(heading.getAttribute('aria-expanded')).toBe('false')

  await submit()
  await waitFor(() => expect(focused()).toBe(input))
  expect(heading.getAttribute('aria-expanded')).toBe('true')
  expect(onSubmit).not.toHaveBeenCalled()
})

test('the enter key sends a form from a text, and makes a choice where there is one to make', async () => {
  const onSubmit = vi.fn()
  show(
    <TestForm onSubmit={onSubmit} initialData={{ payer: null, isUrgent: false, city: '' }}>
      <FormField name="payer">
        <SegmentedControl nullable options={[{ value: 'Client', label: 'Klant' }]} />
      </FormField>
      <Toggle name="isUrgent" label="Spoed" />
      {field('city', 'Plaats')}
      <FormActions />
    </TestForm>,
  )
  await user.tab()
  // what is chosen stays so
  await user.keyboard('{Enter}{Enter}')
  await user.tab()
  // Switches isUrgent on. If the repeated key below counted as well, it would be off again and the
  // last check would fail.
  await user.keyboard('{Enter}')
  // held down, as the browser tells it
  fireEvent.keyDown(document.activeElement!, { key: 'Enter', repeat: true })
  expect(onSubmit).not.toHaveBeenCalled()
  await user.type(screen.getByLabelText('Plaats'), 'Ede{Enter}')
  await waitFor(() => expect(onSubmit).toHaveBeenCalledOnce())
  expect(onSubmit.mock.lastCall?.[0]).toMatchObject({ payer: 'Client', isUrgent: true, city: 'Ede' })
})

// Enter in one of two rows sends nothing, as the other may not have been looked at. When the
// second row is gone, the same key does send.
test('the enter key sends a row that stands alone, but none with others that nobody has looked at yet', async () => {
  const onSubmit = vi.fn()
  // The theme stands in here and not around a call of show, because rerender must get the same
  // tree: otherwise the form would mount anew and lose what was typed.
  const showRows = (names: string[]) => (
    <ThemeProvider theme={theme}>
      <TestForm onSubmit={onSubmit} initialData={{ monday: '9', tuesday: '9' }}>
        <div>
          {names.map((name) => (
            <EditorRow key={name}>{field(name, name)}</EditorRow>
          ))}
        </div>
        <FormActions />
      </TestForm>
    </ThemeProvider>
  )
  const { rerender } = render(showRows(['monday', 'tuesday']))
  // The field starts at 9 and ends at 9.5, not at 99.5: what is typed takes the place of the value
  // that was there.
  await user.type(screen.getByLabelText('monday'), '9.5{Enter}')
  expect(onSubmit).not.toHaveBeenCalled()
  rerender(showRows(['monday']))
  await user.type(screen.getByLabelText('monday'), '{Enter}')
  await waitFor(() => expect(onSubmit).toHaveBeenCalledOnce())
  expect(onSubmit.mock.lastCall?.[0]).toMatchObject({ monday: '9.5' })
})

// There is no initial data, so client_id is undefined where a number is asked for. No field can
// show that, which leaves the alert of the form.
test('a problem that belongs to no field shows all the same', async () => {
  show(
    <TestForm validation={z.object({ client_id: z.number() })}>
      <FormActions />
    </TestForm>,
  )
  await submit()
  expect(screen.getByRole('alert').textContent).toContain('[invalid_type.number.undefined]')
})

// A Profiler reports each commit in which something inside it was drawn.
test('typing draws only the field that is typed in', async () => {
  const drawn: string[] = []
  const measured = (name: string) => (
    <Profiler id={name} onRender={(id) => drawn.push(id)}>
      {field(name)}
    </Profiler>
  )
  show(
    <TestForm>
      {measured('first')}
      {measured('second')}
      <Profiler id="actions" onRender={(id) => drawn.push(id)}>
        <FormActions />
      </Profiler>
    </TestForm>,
  )
  // Forgets the draws of the mount. What follows counts the typing alone: four letters give four
  // times "first", and neither the second field nor the actions.
  drawn.length = 0
  await user.type(screen.getByLabelText('[first]'), 'Noor')
  expect(drawn).toEqual(Array(4).fill('first'))
})

/**
 * Without errors the request has no response at all, as when the server can't be reached. With
 * them it is a 422 that holds lists of texts by field name.
 */
const fail = (type?: string, errors?: Record<string, string[]>) => {
  const request = { url: '/', method: 'POST', headers: new Headers(), responseType: 'json' } as const
  const response = errors && { status: 422, headers: new Headers(), data: { errors } }
  return new ApiError(new RequestFailure('', request, response), 'Mislukt', { type })
}

// The form below has a field for name and none for slug, which decides whether a dialog is needed.
// The alerts are the elements with that role in the document, one unless a row says otherwise.
test.each([
  { what: 'a failure shows in the form and in a dialog', error: fail(), dialogs: 1 },
  {
    what: 'a wrong password shows in the form only',
    error: fail('Authentication:InvalidCredentials'),
    dialogs: 0,
  },
  {
    what: 'what a field tells needs no dialog',
    error: fail(undefined, { name: ['Bezet'] }),
    dialogs: 0,
    alerts: 2,
  },
  {
    what: 'what no field tells needs one',
    error: fail(undefined, { slug: ['Bezet'] }),
    dialogs: 1,
    alerts: 2,
  },
  { what: 'a form may keep its failures to itself', error: fail(), dialogs: 0, doNotShowErrorModal: true },
])('$what', async ({ error, dialogs, alerts = 1, doNotShowErrorModal }) => {
  const showError = vi.fn(async () => {})
  const onSubmit = vi.fn().mockRejectedValue(error)
  show(
    <FeedbackContext value={{ showError } as unknown as Feedback}>
      <TestForm onSubmit={onSubmit}>
        {field('name')}
        <FormActions doNotShowErrorModal={doNotShowErrorModal} />
      </TestForm>
    </FeedbackContext>,
  )
  await user.dblClick(screen.getByRole('button', { name: '[submit]' }))
  expect(await screen.findAllByRole('alert')).toHaveLength(alerts)
  // A double click may send the form once or twice, depending on whether the first failure is in
  // before the second click. So the dialogs are counted per send: with two sends and dialogs at 1,
  // two are expected.
  expect(showError).toHaveBeenCalledTimes(dialogs * onSubmit.mock.calls.length)
})

test.each([
  [true, 'a text', <TextInput key="text" />],
  [false, 'a text', <TextInput key="text" />],
  [true, 'a date', <DateInput key="date" />],
])(
  'what is typed while the form is saved keeps the page (can be saved from there: %s, %s)',
  async (canBeSaved, _, input) => {
    const leave = vi.fn()
    let answer = () => {}
    // Plays the part of an action that leaves the page when it has saved. If something was changed
    // in the meantime it hands its leave to the submission, and the form stays open.
    const onSubmit = vi.fn(async () => {
      // Asked for before the first wait, while the form is still in its call of onSubmit.
      const submission = getSubmission()!
      await new Promise<void>((resolve) => (answer = resolve))
      if (submission.hasLaterChanges()) submission.stay(leave, canBeSaved)
      else leave()
    })
    show(
      <TestForm initialData={{ name: 'Noor' }} onSubmit={onSubmit}>
        {field('name')}
        <FormField name="other">{input}</FormField>
        <FormActions />
      </TestForm>,
    )
    await submit()
    // Passes for a text as well as for a date, so that one test serves both inputs.
    await user.type(screen.getByLabelText('[other]'), '1-3')
    answer()
    await screen.findByText(canBeSaved ? '[save]' : '[take-along]')
    expect(leave).not.toHaveBeenCalled()

    // Enter sends the form again if it can be saved from there, which makes two calls. If it
    // can't, the key does nothing and the leave button is the way out.
    await user.type(screen.getByLabelText('[name]'), '{Enter}')
    expect(onSubmit).toHaveBeenCalledTimes(canBeSaved ? 2 : 1)
    // The second save made a promise of its own, and answer now ends that one.
    if (canBeSaved) answer()
    else await user.click(screen.getByRole('button', { name: '[leave]' }))
    await waitFor(() => expect(leave).toHaveBeenCalledOnce())
  },
)

/** Begins a save on the page of a form; gives what ends it. */
function startSave() {
  let endSave = () => {}
  void runEdit('/7', () => new Promise<void>((resolve) => (endSave = resolve)))
  // Looks up endSave when it is called: it gets its real value only when the edit begins, which
  // may be after this return.
  return () => endSave()
}

const InTheme = ({ children }: { children: ReactNode }) => (
  <ThemeProvider theme={theme}>{children}</ThemeProvider>
)

/**
 * The page has the address on which startSave runs its edit, so a form in here stands on a page
 * that is being saved.
 */
const InPage = ({ children }: { children: ReactNode }) => (
  <ThemeProvider theme={theme}>
    <PageRouteProvider
      route={{ key: 'show', path: '/7', component: () => null }}
      match={{ url: '/7', params: {} }}
      resources={{}}
      refetch={async () => ({})}
    >
      {children}
    </PageRouteProvider>
  </ThemeProvider>
)

// Only the name is changed by the user. The new data then bring another name, city and rate: the
// typed name must win, the city follows, and so does the rate, for which there is no field at all.
test('a form that was opened during a save of its page takes over what that has changed', async () => {
  const onSubmit = vi.fn()
  const drawForm = (initialData: object) => (
    <InPage>
      <TestForm initialData={initialData} onSubmit={onSubmit}>
        {field('name')}
        {field('city')}
        <FormActions />
      </TestForm>
    </InPage>
  )
  const endSave = startSave()
  const { rerender } = render(drawForm({ name: 'Noor', city: 'Ede', rate: 18 }))
  fireEvent.change(screen.getByLabelText('[name]'), { target: { value: 'Noortje' } })
  await submit()
  expect(onSubmit).not.toHaveBeenCalled()
  // Whatever waits for this promise goes on only when the test gives way, and by then the new data
  // below have been drawn.
  endSave()
  rerender(drawForm({ name: 'Nora', city: 'Epe', rate: 20 }))
  await waitFor(() => expect(onSubmit).toHaveBeenCalledOnce())
  expect(onSubmit.mock.lastCall?.[0]).toEqual({ name: 'Noortje', city: 'Epe', rate: 20 })
})

test('what a window only adds to its page waits for no save', async () => {
  const onSubmit = vi.fn()
  const endSave = startSave()
  render(
    <InPage>
      <TestForm initialData={{ name: 'Noor' }} staysInApp onSubmit={onSubmit}>
        <FormActions />
      </TestForm>
    </InPage>,
  )
  await submit()
  // Checked while the save is still running, which proves that the form didn't wait for it. The
  // save is ended afterwards so that no edit of this page runs on into the next test.
  expect(onSubmit).toHaveBeenCalledOnce()
  endSave()
})

/**
 * Stands for data in the store that others can change. It lives in the default store, which the
 * tests share, so each run has to set it back first.
 */
const cityAtom = atom('Ede')

const InOtherTab = ({ children }: { children: ReactNode }) => (
  <InPage>
    <StoreRest isResting>{children}</StoreRest>
  </InPage>
)

/**
 * The city has no field and comes from the store by way of the initial data, so what is sent tells
 * whether the form has followed the store.
 */
const SyncedForm = (props: Pick<FormOptions, 'onSubmit'>) => (
  <TestForm initialData={{ name: 'Noor', city: useStoreValue(cityAtom) }} {...props}>
    {field('name')}
    <FormActions />
  </TestForm>
)

// The same must hold where the form stands on no page, and where its store values are at rest:
// what it sends can't depend on being in sight.
test.each([
  ['', InPage],
  [' in a window over the pages', InTheme],
  [' in a tab that nobody sees any more', InOtherTab],
])('a form%s that is sent after a failed sync first takes over changes of others', async (_, Place) => {
  getDefaultStore().set(cityAtom, 'Ede')
  const onSubmit = vi.fn()
  const isOutdatedAtom = atom(true)
  // It takes two calls before the data count as up to date: the first returns with nothing done,
  // the second brings Epe. A form that was sent after one call would still have Ede.
  const sync = vi.fn(async () => {
    // on a new connection the first one may fail too
    if (sync.mock.calls.length < 2) return
    getDefaultStore().set(cityAtom, 'Epe')
    getDefaultStore().set(isOutdatedAtom, false)
  })
  render(
    <SyncContext value={{ sync, isOutdatedAtom } as unknown as SyncContextValue}>
      <Place>
        <SyncedForm onSubmit={onSubmit} />
      </Place>
    </SyncContext>,
  )
  fireEvent.change(screen.getByLabelText('[name]'), { target: { value: 'Noortje' } })
  await submit()
  await waitFor(() => expect(onSubmit).toHaveBeenCalledOnce())
  expect(onSubmit.mock.lastCall?.[0]).toEqual({ name: 'Noortje', city: 'Epe' })
})

// Here the form goes while its page is still being saved. What waited is then sent without further
// delay, unless somebody else has signed in, in which case it must be dropped.
test.each([
  ['is sent at once', false, 1],
  ['is never sent in the name of who signed in since', true, 0],
])('a form that is left while it waits for a save %s', async (_, isReplaced, count) => {
  const onSubmit = vi.fn()
  const authentication = { user: { id: 1 }, isReplaced: () => isReplaced } as unknown as Authentication
  const endSave = startSave()
  const { unmount } = render(
    <AuthContext value={authentication}>
      <InPage>
        <TestForm initialData={{ name: 'Noor' }} onSubmit={onSubmit}>
          {field('name')}
          <FormActions />
        </TestForm>
      </InPage>
    </AuthContext>,
  )
  await submit()
  unmount()
  // Gives the promises and effects that the unmount has set going the time to run.
  await act(async () => {})
  expect(onSubmit).toHaveBeenCalledTimes(count)
  // The end of the save must not send the form a second time, or as yet when it was dropped.
  await act(async () => endSave())
  expect(onSubmit).toHaveBeenCalledTimes(count)
})

test('a form that is closed during a save keeps nothing back for what was typed in it', async () => {
  let hasLaterChanges = () => false
  const onSubmit = () => {
    hasLaterChanges = getSubmission()!.hasLaterChanges
    // Never resolves, so the save is still going when the form is closed.
    return new Promise<void>(() => {})
  }
  const { unmount } = show(
    <TestForm initialData={{ name: 'Noor' }} onSubmit={onSubmit}>
      {field('name')}
      <FormActions />
    </TestForm>,
  )
  await submit()
  await user.type(screen.getByLabelText('[name]'), 'tje')
  // Asked before the unmount as well: without this check the false below could also mean that the
  // typing was never noticed.
  expect(hasLaterChanges()).toBe(true)
  unmount()
  expect(hasLaterChanges()).toBe(false)
})

/** Looks up a name for what is typed. */
function LookupInput({ lookUp }: { lookUp: (text: string) => Promise<string> }) {
  const { setValue } = useField<string>('name')
  const [isBusy, setIsBusy] = useState(false)
  // The hold lasts as long as the lookup, and a form that is sent meanwhile waits for it.
  useFieldHold('name', isBusy ? 'busy' : undefined)
  async function handleChange(event: ChangeEvent<HTMLInputElement>) {
    setIsBusy(true)
    // The name is set before the hold is let go. The other way round, a waiting form could be sent
    // without it.
    setValue(await lookUp(event.target.value))
    setIsBusy(false)
  }
  return <input onChange={handleChange} />
}

// Typing in this input doesn't change the form by itself: the value comes with the answer, which
// is here long after the form was sent. It has to count as a later change even so.
test('what an input finds for later typing counts as a change too', async () => {
  let find = (_name: string) => {}
  let hasLaterChanges = () => false
  const onSubmit = () => {
    hasLaterChanges = getSubmission()!.hasLaterChanges
    return new Promise<void>(() => {})
  }
  show(
    <TestForm initialData={{ name: 'Ede' }} onSubmit={onSubmit}>
      <LookupInput lookUp={() => new Promise((resolve) => (find = resolve))} />
      <FormActions />
    </TestForm>,
  )
  await submit()
  expect(hasLaterChanges()).toBe(false)
  await user.type(screen.getByRole('textbox'), '1')
  // Lets a turn of the event loop pass, so that the name that is found comes apart from the key
  // press that asked for it.
  await new Promise((resolve) => setTimeout(resolve))
  await act(async () => find('Epe'))
  expect(hasLaterChanges()).toBe(true)
})

// Each row gives a way to lose sight of the form. The first is handed a function that draws the
// same tree at rest; the second ignores that and presses Escape.
test.each([
  ['gone to another tab', (hide: () => void) => hide()],
  ['closed its window', () => user.keyboard('{Escape}')],
])('what is refused after a wait is told to whoever has %s', async (_, leave) => {
  let find = (_name: string) => {}
  const showError = vi.fn(async () => {})
  const onSubmit = vi.fn()
  const form = (isHidden: boolean) => (
    <ThemeProvider theme={theme}>
      <FeedbackContext value={{ showError } as unknown as Feedback}>
        <StoreRest isResting={isHidden}>
          <Modal closeOnEscape>
            <TestForm validation={z.object({ name: z.string().min(1) })} onSubmit={onSubmit}>
              <LookupInput lookUp={() => new Promise((resolve) => (find = resolve))} />
              <FormActions />
            </TestForm>
          </Modal>
        </StoreRest>
      </FeedbackContext>
    </ThemeProvider>
  )
  const { rerender } = render(form(false))
  // The name is missing, so this try is refused at once. The form is in sight and shows that
  // itself.
  await submit()
  expect(showError, 'the form itself tells').not.toHaveBeenCalled()
  await user.type(screen.getByRole('textbox'), '1')
  // Now the lookup holds the field, so this try has to wait. The user is gone by the time the
  // answer comes, an empty name that the schema refuses.
  await submit()
  await leave(() => rerender(form(true)))
  await act(async () => find(''))
  // The message in the form reaches nobody any more, so the refusal goes through the feedback, and
  // once only.
  await waitFor(() => expect(showError).toHaveBeenCalledExactlyOnceWith(new UnsentWrite('[refused]')))
  expect(onSubmit).not.toHaveBeenCalled()
})

/**
 * The form has a submit button outside its footer, so that it can still be sent when that is gone.
 * The name is undefined at first, which makes the schema refuse it.
 */
function FormWithRemovableFooter() {
  const [hasFooter, setHasFooter] = useState(true)
  return (
    <TestForm validation={z.object({ name: z.string() })}>
      {field('name')}
      <button type="submit">Klaar</button>
      <button type="button" onClick={() => setHasFooter(false)}>
        Zonder voet
      </button>
      {hasFooter && <FormActions submit={false}>Voet</FormActions>}
    </TestForm>
  )
}

test('the feedback stands above the footer, or at the end of a form without one', async () => {
  show(<FormWithRemovableFooter />)
  await user.click(screen.getByRole('button', { name: 'Klaar' }))
  expect(screen.getByRole('alert').nextSibling?.textContent).toBe('Voet')
  await user.click(screen.getByRole('button', { name: 'Zonder voet' }))
  // The alert has to move to the end of the form: it must neither go along with the footer nor
  // show up twice.
  expect(screen.getAllByRole('alert')).toHaveLength(1)
})

function Shifts() {
  // The ids serve as keys. With the index as key, taking away row 0 would leave its input to the
  // row that moves up.
  const { itemIds, append, remove } = useFieldArray({ name: 'shifts' })
  // The list is read whole here and by a pattern with a star below. The output shows both, so that
  // a test can compare them in one go.
  const [shifts] = useFormValues(['shifts'])
  return (
    <>
      {itemIds.map((id, index) => (
        <FormSection key={id} name={`shifts.${index}`}>
          {field('name', `Naam ${index}`)}
          <button type="button" onClick={() => remove(index)}>
            Weg {index}
          </button>
        </FormSection>
      ))}
      <button type="button" onClick={() => append({ id: 7, name: 'nieuw' })}>
        Erbij
      </button>
      <output>{JSON.stringify([shifts, useWatchFields('shifts.*.name')])}</output>
    </>
  )
}

function FormWithRemovableList() {
  const [isShown, setIsShown] = useState(true)
  return (
    <TestForm initialData={{ shifts: [{ name: 'a' }, { name: 'b' }] }}>
      <button type="button" onClick={() => setIsShown(!isShown)}>
        Lijst
      </button>
      {isShown && <Shifts />}
    </TestForm>
  )
}

// Starts with the rows a and b. Typing turns b into "typed", a new row is added and the first one
// removed, which leaves "typed" at index 0 with the new row behind it.
test('what is typed in a row stays with it, also when the list was off the screen', async () => {
  show(<FormWithRemovableList />)
  const press = (name: string) => user.click(screen.getByRole('button', { name }))
  // An output element has the role of status.
  const values = () => JSON.parse(screen.getByRole('status').textContent ?? '')
  await user.type(screen.getByLabelText('Naam 1'), 'typed')
  await press('Erbij')
  await press('Weg 0')
  const expected = [
    [{ name: 'typed' }, { id: 7, name: 'nieuw' }],
    ['typed', 'nieuw'],
  ]
  expect(values()).toEqual(expected)
  expect(screen.getByLabelText<HTMLInputElement>('Naam 0').value).toBe('typed')
  // Off the screen and back again: the rows are mounted anew, so their values can only come from
  // the form.
  await press('Lijst')
  await press('Lijst')
  expect(values()).toEqual(expected)
})

interface Job {
  title: string
  shifts: { name: string }[]
}

function EditForm({ job, onSubmit }: { job: Job; onSubmit: (data: object) => void }) {
  // The copy is a new object at each draw, and what was typed has to outlast that.
  const form = useForm({ initialData: { ...job }, onSubmit })
  return (
    <Form form={form}>
      {field('title')}
      <Shifts />
      <FormActions />
    </Form>
  )
}

// The typed text belongs to the row that came in as a, at index 0. The new data put another row
// before it, and neither has an id; text and focus must move along to index 1. The title wasn't
// touched, so it follows the record.
test('a form that is open follows its record, and sends that with what was typed', async () => {
  const onSubmit = vi.fn()
  const edit = (job: Job) => (
    <ThemeProvider theme={theme}>
      <EditForm job={job} onSubmit={onSubmit} />
    </ThemeProvider>
  )
  const { rerender } = render(edit({ title: 'Kok', shifts: [{ name: 'a' }] }))
  await user.type(screen.getByLabelText('Naam 0'), 'typed')
  rerender(edit({ title: 'Chef', shifts: [{ name: 'new' }, { name: 'a' }] }))
  expect(screen.getByLabelText<HTMLInputElement>('[title]').value).toBe('Chef')
  expect(focused()).toBe(screen.getByLabelText('Naam 1'))
  await submit()
  expect(onSubmit.mock.lastCall?.[0]).toEqual({ title: 'Chef', shifts: [{ name: 'new' }, { name: 'typed' }] })
})

test('a previewed form cannot be sent', async () => {
  const onSubmit = vi.fn()
  const { container } = show(
    <FormPreview title="Inschrijven">
      <TestForm onSubmit={onSubmit}>
        {field('name')}
        <FormActions />
      </TestForm>
    </FormPreview>,
  )
  await user.type(screen.getByLabelText('[name]'), 'Noor{Enter}')
  await submit()
  expect(onSubmit).not.toHaveBeenCalled()
  // Without a form element the browser has nothing to send at an Enter or a press of the button.
  expect(container.querySelector('form')).toBeNull()
})

test('a folded preview draws nothing', async () => {
  show(
    <FormPreview collapsible startCollapsed>
      <TestForm>{field('name')}</TestForm>
    </FormPreview>,
  )
  // A query by label finds hidden inputs too, so null means that the input isn't in the document
  // at all.
  expect(screen.queryByLabelText('[name]')).toBeNull()
  await user.click(screen.getByRole('button'))
  // Throws if the input isn't there, which makes it the check.
  screen.getByLabelText('[name]')
})

test('developers see the data of a form, but no secrets', async () => {
  // Each secret holds "geheim", so that one check covers them all, also the one that lies deeper.
  // The word shipping has the letters "pin" in it, as pin_code does, but it is no secret and must
  // stay visible.
  const secrets = { password: 'geheim1', pin_code: 'geheim2', apiKey: 'geheim3', login: { token: 'geheim4' } }
  show(<TestForm initialData={{ ...secrets, shipping: 'zichtbaar' }} />)
  // Control and Meta are held together, so it doesn't matter which of them the shortcut listens
  // for.
  await user.keyboard('{Control>}{Meta>}`{/Meta}{/Control}')
  await user.click(screen.getByRole('button', { name: 'Debug' }))
  const text = document.body.textContent
  expect(text).toContain('zichtbaar')
  expect(text).not.toContain('geheim')
})
