/*
 * Checks createForm without drawing anything: each test builds a form on its own jotai store
 * through setUp, drives it by calls such as register, setValue, holdField and handleSubmit, and
 * then reads the atoms or the calls of the onSubmit mock. Many tests start a submit without
 * awaiting it, change something, and only then let it go on, so the order of their lines is part
 * of what they check.
 */
import { createStore } from 'jotai'
import { expect, test, vi } from 'vitest'
import { z } from 'zod/v3'
import { getSubmission } from '@/core/actions/submission'
import { UnansweredWrite } from '@/core/actions/unansweredWrite'
import { RequestFailure } from '@/core/api/client'
import { ApiError } from '@/core/api/errors'
import { createForm } from './createForm'
import type { FormOptions, FormValues } from './form'
import { toPathPart } from './paths'

/**
 * The form gets its options through a function that spreads them anew at each call, so a test may
 * change its options object between two submits. The onSubmit mock is made once, and initialData
 * is handed over once at the start. A test passes isShown to act as if the form was closed.
 */
function setUp(options: Partial<FormOptions> = {}, isShown = () => true) {
  const store = createStore()
  const onSubmit = vi.fn(options.onSubmit ?? (async () => {}))
  const form = createForm<FormValues>(store, options.initialData, () => ({ ...options, onSubmit }), isShown)
  return {
    form,
    onSubmit,
    data: () => store.get(form.atoms.formDataSelector),
    errors: () => store.get(form.atoms.validationErrorsSelector),
    field: (path: string) => store.get(form.getFieldAtom(path)),
    read: store.get,
  }
}

test('holds the registered fields, and what it started from without markers', () => {
  const client = { $model: 'Client', id: 2, name: 'X' }
  const { form, data } = setUp({ initialData: { id: 1, client } })
  expect(data()).toEqual({ id: 1, client: { id: 2, name: 'X' } })
  // Values are matched to paths by position: email gets the first one, while client.name has none
  // and keeps the 'X' it started from.
  form.register(['email', 'client.name'], ['a@b.nl'])
  expect(data()).toEqual({ id: 1, client: { id: 2, name: 'X' }, email: 'a@b.nl' })
  // The marker is left out of the form's data only; the object that the caller passed in must not
  // be changed.
  expect(client.$model).toBe('Client')
})

test('a field that is unregistered goes, and comes back with the value it had', () => {
  const { form, data } = setUp({ initialData: { email: 'old', phone: '06' } })
  form.register(['email', 'phone'])
  form.setValue('email', 'new')
  form.unregister('email')
  expect(data()).toEqual({ phone: '06' })
  // No value is given here, so 'new' can only come from what the form kept while the field was
  // away; going back to the initial data would give 'old'.
  form.register('email')
  expect(data()).toEqual({ email: 'new', phone: '06' })
})

const address = z.object({ address: z.object({ street: z.string().min(1), city: z.string().min(1) }) })

test.each([
  { registered: ['address'], shown: { address: ['street', 'city'] }, others: [] },
  {
    registered: ['address.city', 'address'],
    shown: { 'address.city': ['city'], address: ['street'] },
    others: [],
  },
  { registered: ['street'], shown: {}, others: ['address.street', 'address.city'] },
])('puts problems at the nearest of $registered', async ({ registered, shown, others }) => {
  const initialData = { address: { street: '', city: '' } }
  const { form, errors, onSubmit, read } = setUp({ initialData, validation: address })
  form.register(registered)
  await form.handleSubmit()
  const lastKeys = Object.entries(errors()).map(([path, list]) => [
    path,
    list.map((error) => error.path?.at(-1)),
  ])
  expect(Object.fromEntries(lastKeys)).toEqual(shown)
  expect(Object.keys(read(form.atoms.otherErrorsAtom))).toEqual(others)
  expect(onSubmit).not.toHaveBeenCalled()
})

test('errors carry the label, and go when the next validation passes', async () => {
  const { form, errors, onSubmit } = setUp({ validation: z.object({ name: z.string().min(2) }) })
  form.register('name', ['J'], 'Naam')
  await form.handleSubmit()
  expect(errors()).toMatchObject({ name: [{ message: '@too_small.string', label: 'Naam', minimum: 2 }] })
  form.setValue('name', 'Jan')
  // Typing a good value doesn't clear the error by itself; it stays until the next submit
  // validates again.
  expect(errors()).toHaveProperty('name')
  await form.handleSubmit()
  expect(errors()).toEqual({})
  expect(onSubmit).toHaveBeenCalledWith({ name: 'Jan' }, form.setValue)
})

test('sends once however often it is pressed, with the data of the first press', async () => {
  let finish = () => {}
  const { form, onSubmit, read } = setUp({
    onSubmit: () => new Promise<void>((resolve) => (finish = resolve)),
  })
  form.register('name', ['Jan'])
  const event = { preventDefault: vi.fn(), stopPropagation: vi.fn() }
  const first = form.handleSubmit(event)
  form.setValue('name', 'Piet')
  // The second press has to return while the first is still pending, or this await would never
  // end. By the time finish is called, onSubmit must have replaced the empty function, or the
  // first submit would stay open.
  await form.handleSubmit(event)
  expect(read(form.atoms.isSubmittingAtom)).toBe(true)
  finish()
  await first
  expect(onSubmit.mock.calls).toEqual([[{ name: 'Jan' }, form.setValue]])
  // The press that is ignored must also stop the browser from sending the form itself.
  expect(event.preventDefault).toHaveBeenCalledTimes(2)
  expect(read(form.atoms.isSubmittingAtom)).toBe(false)
})

test('waits for a field that is busy, and ends when that field goes away', async () => {
  const { form, onSubmit, errors } = setUp()
  form.register('city', ['Ede'])
  // Starts a submit while the field is busy and only then ends the wait. The promise is returned
  // rather than awaited before end(), as the submit can't finish until then.
  const press = (end: () => void) => {
    form.holdField('input', 'city', 'busy')
    const sent = form.handleSubmit()
    end()
    return sent
  }
  // A field that goes away while busy ends the wait without a send; the same goes for one that
  // ends with a message, which then shows at its path.
  await press(() => form.releaseField('input'))
  await press(() => form.holdField('input', 'city', { message: 'Onbekend' }))
  expect(onSubmit).not.toHaveBeenCalled()
  expect(errors()).toMatchObject({ city: [{ message: 'Onbekend' }] })
  form.setValue('city', 'Epe')
  form.holdField('input', 'city', undefined)
  expect(errors()).toEqual({})
  await press(() => form.holdField('input', 'city', undefined))
  expect(onSubmit).toHaveBeenCalledWith({ city: 'Epe' }, form.setValue)
})

test('whoever goes on while a field is busy stays there once it is sent, and hears when it is not', async () => {
  const onLateRefusal = vi.fn()
  const places: unknown[] = []
  // The page is read inside onSubmit, since the submission is looked up while the handler runs. It
  // is the one that holdPage gave.
  const onSubmit = () => void places.push(getSubmission()?.waitedFrom)
  const { form } = setUp({ holdPage: () => '/klanten/1', onLateRefusal, onSubmit })
  form.holdField('input', 'city', 'busy')
  const sent = form.handleSubmit()
  form.holdField('input', 'city', undefined)
  await sent
  expect([places, onLateRefusal.mock.calls]).toEqual([['/klanten/1'], []])

  form.holdField('input', 'city', 'busy')
  const unsent = form.handleSubmit()
  form.releaseField('input')
  await unsent
  // The count of places stays at 1 because the second submit wasn't sent; [[]] means one call of
  // onLateRefusal, without arguments.
  expect([places.length, onLateRefusal.mock.calls]).toEqual([1, [[]]])
})

test('closed while it waits for earlier changes, it is sent as it was, with its lists', async () => {
  let isShown = true
  let endEdits = () => {}
  const findEarlierEdits = () => new Promise<string>((resolve) => (endEdits = () => resolve('/')))
  const initialData = { name: '', fees: [{ value: 2 }] }
  const options = { initialData, findEarlierEdits, validation: z.object({ name: z.string().min(2) }) }
  const { form, onSubmit, errors } = setUp(options, () => isShown)
  form.register(['name', 'fees.0.value'])
  form.registerFieldArray('fees')
  // what is wrong shows at once
  await form.handleSubmit()
  // Nothing has called endEdits yet, so this submit could only end because a failed validation
  // doesn't wait for the earlier edits.
  expect(Object.keys(errors())).toEqual(['name'])
  form.setValue('name', 'Loon')
  const sending = form.handleSubmit()
  isShown = false
  // Closing the form takes its list away during the wait. The fees must still be sent, so the data
  // has to be held from the moment of the press, not gathered afterwards.
  form.unregisterFieldArray('fees')
  endEdits()
  await sending
  expect(onSubmit.mock.calls.map(([data]) => data)).toEqual([{ name: 'Loon', fees: [{ value: 2 }] }])
})

test('closed while it waits, it is not sent when its user had to look at what others may have changed', async () => {
  const onFailure = vi.fn()
  let isShown = true
  // The form closes during the wait itself. Its notice is empty both before and after, yet the
  // submit is refused: with the form closed, nobody can look again.
  const findEarlierEdits = async () => {
    isShown = false
    return '/'
  }
  const options = { findEarlierEdits, notice: () => [], noticeChangedText: 'Look first', onFailure }
  const { form, onSubmit } = setUp(options, () => isShown)
  await form.handleSubmit()
  expect(onSubmit).not.toHaveBeenCalled()
  expect(onFailure.mock.lastCall).toMatchObject([{ message: 'Look first' }])
})

test('a form tells each time that something new came during its wait, and is sent when nothing did', async () => {
  const arrivals = ['Bo', 'Jo']
  const booked: string[] = []
  const told = new Set<unknown>()
  // The extra await makes the booking arrive during the wait and not before it. The list grows to
  // ['Bo'], then to ['Bo', 'Jo'], and stays the same at the third submit.
  const { form, onSubmit, read } = setUp({
    async findEarlierEdits() {
      await Promise.resolve()
      booked.push(...arrivals.splice(0, 1))
      return '/'
    },
    noticeChangedText: 'Look first',
    // A fresh copy each time, so that a list taken before the wait doesn't grow along with booked.
    // It also means that equal lists must be compared by content, or the third submit would be
    // refused too.
    notice: () => [...booked],
  })
  form.register('name', ['Jan'])
  for (const _ of ['Bo', 'Jo']) {
    await form.handleSubmit()
    expect(read(form.atoms.submitErrorAtom)).toMatchObject({ message: 'Look first' })
    told.add(read(form.atoms.submitErrorAtom))
    expect(read(form.atoms.isSubmittingAtom)).toBe(false)
  }
  expect(onSubmit).not.toHaveBeenCalled()
  await form.handleSubmit()
  expect(onSubmit).toHaveBeenCalledOnce()
  // the same one wouldn't be shown again
  expect(told.size).toBe(2)
})

test('a mistake in an input without a field of its own goes once it is mended, or the input is gone', async () => {
  const { form, read } = setUp()
  // Two inputs share one entry of the other errors, told apart by their first argument. Mending
  // one must leave the message of the other, and the entry goes with the last.
  form.holdField('input', '', { message: 'Geen tijd' })
  form.holdField('other', '', { message: 'Te veel' })
  await form.handleSubmit()
  form.holdField('input', '', undefined)
  expect(read(form.atoms.otherErrorsAtom)).toMatchObject({ '': [{ message: 'Te veel' }] })
  form.releaseField('other')
  expect(read(form.atoms.otherErrorsAtom)).toEqual({})
})

test('what is typed but not confirmed goes along', async () => {
  const { form, onSubmit } = setUp({ initialData: { skills: ['Koken'] } })
  form.register('skills')
  // A hold may also be a function: the submit calls it before it gathers the data, so the value
  // set here is already in what is sent.
  form.holdField('input', 'skills', () => form.setValue('skills', ['Koken', 'Bakken']))
  await form.handleSubmit()
  expect(onSubmit).toHaveBeenCalledWith({ skills: ['Koken', 'Bakken'] }, form.setValue)
})

test('a validation that breaks is the form’s error', async () => {
  const error = new Error('Stuk')
  const customValidateCallback = () => {
    throw error
  }
  const { form, read, onSubmit } = setUp({ customValidateCallback })
  // The submit resolves although the callback throws: without throwSubmitErrors a failure is only
  // stored.
  await form.handleSubmit()
  expect([read(form.atoms.submitErrorAtom), onSubmit.mock.calls]).toEqual([error, []])
})

const refuse = (status: number, errors?: unknown) => {
  const request = { url: '/', method: 'POST', headers: new Headers(), responseType: 'json' } as const
  const response = { status, headers: new Headers(), data: { message: 'Geweigerd', errors } }
  return new ApiError(new RequestFailure('', request, response), 'Geweigerd')
}

test('shows what the server says at the field that it is about, or the nearest', async () => {
  const error = refuse(422, {
    email: ['Al in gebruik'],
    'address.city': ['Onbekend'],
    'rates.125': ['Te hoog'],
    'rates.100%basis': ['Te laag'],
    'rows.1.day': ['Weg'],
  })
  const { form, errors, read } = setUp({ onSubmit: () => Promise.reject(error) })
  // The reply names the rates by their plain keys, while the fields are registered under what
  // toPathPart makes of them, so the form has to match the two.
  const rates = ['125', '100%basis'].map((key) => `rates.${toPathPart(key)}`)
  form.register(['email', 'address', ...rates])
  form.nameRow('rows.1', 'dinsdag')
  await form.handleSubmit()
  expect(errors()).toMatchObject({
    email: [{ message: 'Al in gebruik' }],
    address: [{ message: 'Onbekend', part: 'city' }],
    [rates[0]!]: [{ message: 'Te hoog' }],
    [rates[1]!]: [{ message: 'Te laag' }],
  })
  // No field is registered at or above this path, so the message goes to the other errors, with
  // the name given to rows.1 to tell which row is meant.
  expect(read(form.atoms.otherErrorsAtom)).toMatchObject({
    'rows.1.day': [{ message: 'Weg', rows: ['dinsdag'] }],
  })
  expect(read(form.atoms.submitErrorAtom)).toBe(error)
})

test('sends texts as the schema trims them, and what it knows nothing of', async () => {
  const validation = z.object({ rows: z.array(z.object({ name: z.string().trim().min(1) })) })
  const rows = [{ name: ' Noord ', info: ' a ' }]
  const { form, onSubmit } = setUp({ validation, initialData: { rows, since: null } })
  await form.handleSubmit()
  // By default zod drops keys that a schema doesn't name, so sending its output alone would lose
  // info and since. Both must go along as they were, info with its spaces.
  expect(onSubmit.mock.lastCall?.[0]).toEqual({ rows: [{ name: 'Noord', info: ' a ' }], since: null })
})

test('white space alone is no text, but may be a password', async () => {
  const letter = { type: 'doc', content: [{ type: 'text', text: ' ' }] }
  const { form, onSubmit, errors } = setUp({ validation: z.object({ name: z.string().min(1) }) })
  // The name has two characters and would pass min(1) as typed; it fails because white space alone
  // counts as empty. The same happens inside title, but not in the text node of a letter, nor in a
  // password. Later ' Jan ' keeps its outer spaces, as this schema doesn't trim.
  const fields = { name: '  ', address: ' \n', title: { nl: 'Kok', en: ' ' }, letter, 'mail.password': ' ' }
  form.register(Object.keys(fields), Object.values(fields))
  await form.handleSubmit()
  expect(errors()).toMatchObject({ name: [{ message: '@too_small.string' }] })
  form.setValue('name', ' Jan ')
  await form.handleSubmit()
  expect(onSubmit.mock.lastCall?.[0]).toEqual({
    ...{ name: ' Jan ', address: '', title: { nl: 'Kok', en: '' }, letter, mail: { password: ' ' } },
  })
})

test('a caller that waits for the submit hears of its failure', async () => {
  const options = { throwSubmitErrors: true, validation: z.object({ name: z.string() }) }
  const { form } = setUp({ ...options, onSubmit: () => Promise.reject(new Error('Offline')) })
  // The name isn't registered yet, so its value is missing and validation fails before onSubmit
  // can reject with 'Offline'.
  await expect(form.handleSubmit()).rejects.toThrow('Validation failed')
  form.register('name', ['Jan'])
  await expect(form.handleSubmit()).rejects.toThrow('Offline')
})

// The numbers are the total calls of onSubmit after each of three submits. With a question, the
// second submit gets false and stays at 1, and the third gets true and makes it 2. Without one,
// every submit sends.
test.each([
  ['goes out again only once the user says so', 'Gelukt?', [1, 1, 2]],
  ['does no harm twice, and simply goes out again', undefined, [1, 2, 3]],
])('what may have been saved already %s', async (_, question, sent) => {
  const confirmRepeat = vi.fn().mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  const onSubmit = vi.fn().mockRejectedValue(new UnansweredWrite('Geen antwoord', question, {}))
  const { form, data } = setUp({ initialData: { name: 'Jan' }, onSubmit, confirmRepeat })
  form.register('name', ['Piet'])
  for (const count of sent) {
    await form.handleSubmit()
    expect(onSubmit).toHaveBeenCalledTimes(count)
    expect(data()).toEqual({ name: 'Piet' })
  }
})

test('what sends nothing asks nothing, and leaves the question to what does', async () => {
  const confirmRepeat = vi.fn(async () => true)
  const onSubmit = vi.fn().mockRejectedValueOnce(new UnansweredWrite('Geen antwoord', 'Gelukt?', {}))
  const options: Partial<FormOptions> = { initialData: { name: 'Jan' }, onSubmit, confirmRepeat }
  const { form } = setUp(options)
  await form.handleSubmit()
  // Without confirmRepeat the second submit passes without asking, but the question stays open: it
  // is put at the third, once the callback is back.
  options.confirmRepeat = undefined
  await form.handleSubmit()
  options.confirmRepeat = confirmRepeat
  expect(confirmRepeat).not.toHaveBeenCalled()
  await form.handleSubmit()
  expect(confirmRepeat).toHaveBeenCalledOnce()
})

test('resets after a submit that succeeds, unless someone has typed on', async () => {
  const onSubmit = vi.fn().mockRejectedValueOnce(new Error('Offline'))
  const { form, data } = setUp({ initialData: { name: 'Jan' }, onSubmit, autoResetAfterSubmit: true })
  form.register('name', ['Piet'])
  await form.handleSubmit()
  expect(data()).toEqual({ name: 'Piet' })
  const saving = form.handleSubmit()
  // Typed while the save is under way, so a reset would lose it. The next submit has no such
  // change and goes back to the initial 'Jan', not to the registered 'Piet'.
  form.setValue('name', 'Kees')
  await saving
  expect(data()).toEqual({ name: 'Kees' })
  await form.handleSubmit()
  expect(data()).toEqual({ name: 'Jan' })
})

test('a handler that changes its data leaves the form as it was', async () => {
  const { form, data } = setUp({
    initialData: { address: { city: 'Delft' } },
    // The change is made in a nested object, so a shallow copy of the data wouldn't be enough to
    // protect the form.
    onSubmit: (values) => void Object.assign(values.address as object, { city: '' }),
  })
  await form.handleSubmit()
  expect(data()).toEqual({ address: { city: 'Delft' } })
})
