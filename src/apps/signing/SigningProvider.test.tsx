// @vitest-environment jsdom
import { act, cleanup, renderHook } from '@testing-library/react'
import { useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { toApiDate } from '@/core/dates/parse'
import { useSigning } from '@/ui/pdf/signing/context'
import type { SigningField } from '@/ui/pdf/signing/field'
import { SigningProvider } from './SigningProvider'

// Unmounts the rendered hook after each test, so that no earlier provider keeps reacting to its
// atoms during the next one.
afterEach(cleanup)

/**
 * Fields start out as a Worker's empty Signature. The spread of `more` comes last, so a test can
 * override the type or add a value.
 */
const place = (key: string, page: number, y: number, x: number, more: Partial<SigningField> = {}) =>
  ({ key, page, y, x, type: 'Signature', party: 'Worker', ...more }) satisfies SigningField

interface Sent {
  path: string
  body: Record<string, unknown>
}

/** Opens a contract; each request waits until it is answered. */
function openContract(fields: SigningField[]) {
  // Requests in the order they were made. answerNext takes them off the front, so an empty list at
  // the end of a test shows that nothing else was sent.
  const sent: (Sent & { answer: (body?: object, status?: number) => void })[] = []
  // A request without a body, such as the verify call, is recorded as an empty object because of
  // the '{}' default.
  vi.stubGlobal('fetch', (url: string, { body = '{}' }: { body?: string }) => {
    return new Promise<Response>((resolve, reject) => {
      // 0 for none
      const answer = (reply: object = {}, status = 200) =>
        status ? resolve(new Response(JSON.stringify(reply), { status })) : reject(new TypeError('Failed'))
      // Drops everything up to and including /signing/ but keeps the query, so a test can match
      // 'verify?c=7&secret=geheim'.
      sent.push({ path: url.replace(/^.*\/signing\//, ''), body: JSON.parse(body), answer })
    })
  })
  setTenantUrlPrefix(1)
  const response = { fields, pdf_hash: 'hash' }
  const scrollTo = vi.fn()
  const wrapper = ({ children }: { children: ReactNode }) => (
    <SigningProvider response={response} secret="geheim" contractId={7} scrollTo={scrollTo}>
      {children}
    </SigningProvider>
  )
  const { result } = renderHook(
    () => {
      const signing = useSigning()
      // Subscribes to the atom, so result.current.fields follows each write.
      const shown = useAtomValue(signing.atoms.fields)
      return { signing, fields: shown, next: useAtomValue(signing.selectors.nextField) }
    },
    { wrapper },
  )
  const answerNext = async (path: string, reply?: object, status?: number) => {
    // A request may go out only after earlier promises have settled, so this waits for it instead
    // of expecting it at once.
    await vi.waitFor(() => expect(sent.length).toBeGreaterThan(0))
    const request = sent.shift()!
    expect(request.path).toBe(path)
    // Within act, the state changes that follow from the answer are rendered before the test reads
    // the result.
    await act(async () => request.answer(reply, status))
    return request.body
  }
  return { result, sent, scrollTo, answerNext }
}

test('the signer is led from field to field, past those that may stay empty', () => {
  const { result, scrollTo } = openContract([
    place('late', 1, 5, 5),
    place('right', 0, 100, 90),
    place('optional', 0, 20, 5, { type: 'TextInput' }),
    place('left', 0, 100, 9),
  ])
  // Page comes first, then y, then x: 'optional' at y 20 precedes both fields at y 100, of which x
  // 9 goes before x 90, and page 1 closes the list.
  expect(result.current.fields.map(({ key }) => key)).toEqual(['optional', 'left', 'right', 'late'])
  expect(result.current.next?.key).toBe('left')
  result.current.signing.goToField(result.current.next!)
  expect(scrollTo).toHaveBeenCalledWith({ pageIndex: 0, leftOffset: 9, bottomOffset: 762 })
})

test('a new signature replaces the old one everywhere, before the field that is edited', async () => {
  const old = { value: 'data:old' }
  const { result, sent, answerNext } = openContract([
    place('one', 0, 1, 0, old),
    place('edited', 0, 2, 0, old),
    place('empty', 0, 3, 0),
    place('two', 0, 4, 0, old),
    place('initials', 0, 5, 0, { ...old, type: 'Initials' }),
  ])
  // Not awaited here: the promise settles only after the requests below have been answered.
  const image = result.current.signing.storeSignature({ text: 'Wim' }, 'Signature', 'edited')
  const link = { contract_id: 7, invitation_secret: 'geheim' }
  expect(await answerNext('signature', { model: { id: 1 }, base64: 'data:new' })).toEqual({
    text: 'Wim',
    ...link,
  })
  expect(await answerNext('field')).toEqual({
    ...link,
    field_key: 'one',
    value: 'data:new',
    pdf_hash: 'hash',
  })
  // The second write goes straight to 'two': 'edited' is the excepted field, 'empty' has nothing
  // to replace, and 'initials' is of another type.
  expect(await answerNext('field')).toMatchObject({ field_key: 'two' })
  expect(await image).toBe('data:new')
  expect(sent).toEqual([])
  // 'edited' still shows the old image, since writing that field is left to whoever called
  // storeSignature.
  expect(result.current.fields.map(({ value }) => value)).toEqual([
    'data:new',
    'data:old',
    undefined,
    'data:new',
    'data:old',
  ])
  // Two fields were written, yet their type is listed once.
  expect(result.current.signing.enteredValuesForFieldTypes).toEqual(['Signature'])
})

test('answers in another order drop nothing, and a refused write changes nothing', async () => {
  const { result, sent } = openContract([place('one', 0, 1, 0), place('two', 0, 2, 0)])
  const { setFieldValue } = result.current.signing
  const [one, two] = result.current.fields
  const writes = [setFieldValue(one!, 'a'), setFieldValue(two!, 'b'), setFieldValue(two!, 'c')]
  // Attached before any answer arrives, so the rejection of the third write is already handled
  // when it comes.
  const outcomes = Promise.allSettled(writes)
  await act(async () => {
    sent[1]?.answer()
    sent[2]?.answer({ message: 'Nee' }, 409)
    // Lets the second field's write land while the first is still waiting. Had the first kept a
    // copy of the list from when it started, its later answer would wipe out 'b'.
    await writes[1]
    sent[0]?.answer()
    await outcomes
  })
  expect((await outcomes).map(({ status }) => status)).toEqual(['fulfilled', 'fulfilled', 'rejected'])
  // The refused 'c' leaves the 'b' that was accepted before it.
  expect(result.current.fields.map(({ value }) => value)).toEqual(['a', 'b'])
})

test('the contract is signed with what shows, whatever got no answer or was written in another window', async () => {
  const text = { type: 'TextInput', value: 'Utrecht' } as const
  const { result, sent, answerNext } = openContract([
    place('same', 0, 1, 0, text),
    place('changed', 0, 2, 0, text),
    place('cleared', 0, 3, 0, text),
    place('added', 0, 4, 0, { type: 'TextInput' }),
    place('date', 0, 5, 0, { type: 'CurrentDate', value: toApiDate(new Date()) }),
  ])
  const { settleFields } = result.current.signing
  const verify = 'verify?c=7&secret=geheim'
  // someone else with the same link has signed: this signer's answers aren't under it
  const forestalled = expect(settleFields()).rejects.toThrow('Je hebt al ondertekend.')
  // Nothing has been settled yet in this test, so the refusal reaches the caller.
  await answerNext(verify, { message: 'Je hebt al ondertekend.' }, 409)
  await forestalled

  const settled = settleFields()
  const elsewhere = { value: 'Amsterdam' }
  // What the platform answers where it differs from the screen. 'same' and 'date' aren't listed,
  // so they come back as shown and must cause no write.
  const held: Record<string, object> = { changed: elsewhere, cleared: { value: null }, added: elsewhere }
  await answerNext(verify, {
    fields: result.current.fields.map((field) => ({ ...field, ...held[field.key] })),
  })
  expect(await answerNext('field')).toMatchObject({ field_key: 'changed', value: 'Utrecht' })
  expect(await answerNext('field')).toMatchObject({ field_key: 'cleared', value: 'Utrecht' })
  // The signer sees this field empty while the platform holds 'Amsterdam', so it is cleared there
  // instead of written.
  expect(await answerNext('unset_field')).toMatchObject({ field_key: 'added' })
  await settled

  // signed from here, perhaps without an answer: the signing itself says so
  const refused = settleFields()
  await answerNext(verify, { message: 'Je hebt al ondertekend.' }, 409)
  await refused
  const lost = settleFields()
  const outcome = expect(lost).rejects.toThrow()
  // Status 0 makes fetch itself fail. That is no refusal, so settling rejects even though it
  // succeeded earlier.
  await answerNext(verify, undefined, 0)
  await outcome
  expect(sent).toEqual([])
})
