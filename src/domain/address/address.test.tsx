// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { beforeEach, expect, test, vi } from 'vitest'
import { RequestFailure } from '@/core/api/client'
import { ApiError } from '@/core/api/errors'
import type { PostalAddress } from '@/domain/records/people'
import { TestForm } from '@/domain/store/testForm'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import { useFormData } from '@/ui/forms/useFormData'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { AddressDisplay } from './AddressDisplay'
import { AddressLookupField } from './AddressLookupField'
import { applyAnswer, changeByHand, changeSource, type EnteredAddress } from './enteredAddress'
import { formatAddress, formatAddressLine, formatPostalCode } from './format'
import { LocationNameField } from './LocationNameField'
import { findAddress } from './lookup'
import { useAddressSchema } from './schema'

const user = userEvent.setup()

/** The suffixes that exist at each number of the only street; undefined for the number alone. */
const street: Record<number, (string | undefined)[]> = { 10: [undefined, 'A', 'B'], 11: [undefined] }

/**
 * The fetch mock reads these three when it is called, so a test can change the register's
 * behaviour halfway.
 */
let requests: URL[]
let isDown: boolean
let answering: Promise<void> | undefined

beforeEach(() => {
  requests = []
  isDown = false
  answering = undefined
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (address) => {
    const url = new URL(String(address))
    requests.push(url)
    const [postcode, number] = url.searchParams.get('q')?.split(' ') ?? []
    // Another postal code, or a number that street lacks, gives no docs, and findAddress turns
    // that into false: 99 does not exist.
    const suffixes = postcode === '3511AB' ? (street[Number(number)] ?? []) : []
    const docs = suffixes.map((huisletter) => ({
      postcode,
      huisnummer: Number(number),
      huisletter,
      straatnaam: 'Dorpsstraat',
      woonplaatsnaam: 'Utrecht',
      wijknaam: 'Centrum',
      provincieafkorting: 'UT',
      centroide_ll: 'POINT(5.12 52.09)',
    }))
    // isDown is read after this wait, so its value counts when the answer is released, not when
    // the request came in.
    await answering
    return isDown ? new Response('', { status: 503 }) : Response.json({ response: { docs } })
  })
})

/**
 * The suffix 'achter' is not among the register's A and B at number 10, so a test that ends with
 * home unchanged shows that no answer was written over it.
 */
const home: EnteredAddress = {
  street: 'Dorpsstraat',
  house_number: 10,
  house_number_suffix: 'achter',
  postal_code: '3511AB',
  city: 'Utrecht',
  neighborhood: 'Centrum',
  province: 'UT',
  country_code: 'nl',
  geo_location: { type: 'Point', coordinates: [5.12, 52.09] },
  source: 'PDOK',
}

const handleSubmit = vi.fn()
const save = () => user.click(screen.getByRole('button', { name: /save/ }))

function show(address?: EnteredAddress) {
  const onData = vi.fn()
  handleSubmit.mockClear()
  // The lookup retries once, and React Query's usual pause of a second before that would use up
  // the default patience of findBy and waitFor. A new client also keeps answers, which never go
  // stale, from passing between tests.
  const cache = new QueryClient({ defaultOptions: { queries: { retryDelay: 0 } } })
  renderInTheme(
    <QueryClientProvider client={cache}>
      <TestForm data={{ address }} onData={onData} onSubmit={handleSubmit}>
        <AddressLookupField name="address" nullable />
        <SubmitButton label="save" />
      </TestForm>
    </QueryClientProvider>,
  )
  return () => onData.mock.lastCall?.[0].address
}

const input = (name: string) => screen.getByLabelText<HTMLInputElement>(`[${name}]`)

/**
 * Pasting puts the text in with one change, so 11 doesn't pass through 1; clear leaves the focus
 * in the field, where paste needs it.
 */
async function retype(name: string, text: string) {
  await user.clear(input(name))
  await user.paste(text)
}

test('a postal code and house number give the rest', async () => {
  const read = show()
  await user.type(input('postal_code'), '3511ab')
  expect(input('postal_code').value).toBe('3511 AB')
  await user.tab()
  await user.paste('10b')
  // The typed b finds the register's B because chooseSuffix ignores case, blanks and hyphens; the
  // register's spelling is the one kept.
  await waitFor(() => expect(read()).toEqual({ ...home, house_number_suffix: 'B' }))
  // There is one request in all: an incomplete postal code gives no key, and the b is left out of
  // the question.
  expect(requests.map(({ searchParams }) => [...searchParams.values()])).toEqual([
    ['3511AB 10', 'type:adres', 'huisnummer:10'],
  ])
  expect(input('house_number').value).toBe('10')
})

test('a postal code with a digit too many is no other code', async () => {
  show()
  await user.type(input('postal_code'), '35111ab')
  // The pattern in formatPostalCode is anchored at both ends; without the first anchor, 5111ab at
  // the end would match as a code.
  expect(input('postal_code').value).toBe('35111ab')
})

test('who types a postal code from abroad is told to fill in the address by hand', async () => {
  show()
  await user.type(input('postal_code'), '48599')
  await user.type(input('house_number'), '12')
  await save()
  expect((await screen.findAllByText(/no-results/)).length).toBeGreaterThan(0)
  expect(handleSubmit).not.toHaveBeenCalled()
})

test('homes that differ in the letter before their addition are told apart', async () => {
  const homes = [
    ['A', '01'],
    ['B', '01'],
    ['C', ''],
    ['', '2'],
  ]
  const docs = homes.map(([huisletter, huisnummertoevoeging]) => ({
    ...{ postcode: '3511AB', huisnummer: 34, straatnaam: 'Dorpsstraat', woonplaatsnaam: 'Utrecht' },
    ...{ huisletter, huisnummertoevoeging },
  }))
  // One Response is enough because findAddress is called once here; a body can't be read twice.
  vi.mocked(fetch).mockResolvedValue(Response.json({ response: { docs } }))
  const found = await findAddress({ postalCode: '3511AB', houseNumber: 34 })
  // Empty parts drop out before the hyphen is put in, so C without an addition stays C instead of
  // becoming "C-".
  expect(found).toMatchObject({ house_number_suffix_options: ['A-01', 'B-01', 'C', '2'] })
  const texts = { postalCode: '3511 AB', houseNumber: '34b01' }
  // What follows 34 is b01, which equals B-01 without case and hyphen; comparing the addition
  // alone would have found A-01 first.
  expect(found && applyAnswer(found, texts, null)).toMatchObject({ house_number_suffix: 'B-01' })
})

test('an address that was there stays as it is, until another number is typed', async () => {
  const read = show(home)
  await screen.findByLabelText('[suffix]')
  // The same postal code and number without a typed suffix make asksForSame true, so applyAnswer
  // hands back the current address.
  expect(read()).toEqual(home)
  await retype('house_number', '11')
  // An earlier suffix is carried over only where the register lists it, and 11 has none, so
  // 'achter' becomes null.
  await waitFor(() => expect(read()).toMatchObject({ house_number: 11, house_number_suffix: null }))
  // readAddressKey wants a digit first, so the blank in front has to be gone by then. A typed
  // suffix is kept even when the register doesn't list it.
  await retype('house_number', ' 11 bis A')
  await waitFor(() => expect(read()).toMatchObject({ house_number: 11, house_number_suffix: 'bis A' }))
})

test('an address that was stored without its province gets only that from the register', async () => {
  const read = show({ ...home, province: null })
  await waitFor(() => expect(read()).toEqual(home))
})

test('a lookup that fails keeps the address, and can be tried again', async () => {
  const read = show(home)
  await screen.findByLabelText('[suffix]')
  isDown = true
  await retype('house_number', '11')
  const notice = await screen.findByRole('alert')
  expect(notice.textContent).toContain('[failed]')
  // A failure is not an empty answer, which would have made the address null.
  expect(read()).toEqual(home)
  isDown = false
  await user.click(screen.getByRole('button', { name: /retry/ }))
  await waitFor(() => expect(read()).toMatchObject({ house_number: 11 }))
  expect(screen.queryByRole('alert')).toBe(null)
})

test('a form that is saved while an address is looked up waits for the new one', async () => {
  let answer = () => {}
  // A promise runs its executor at once, so answer is the real resolver before the form sends its
  // first request.
  answering = new Promise((resolve) => {
    answer = resolve
  })
  show(home)
  await retype('house_number', '11')
  await save()
  expect(handleSubmit).not.toHaveBeenCalled()
  answer()
  // The one click on save has to be enough: the submit goes through by itself once 11 is found.
  await waitFor(() => expect(handleSubmit).toHaveBeenCalledOnce())
  expect(handleSubmit.mock.lastCall?.[0].address).toMatchObject({ house_number: 11 })
})

test.each([
  ['11', true, '[failed]'],
  ['', false, '[intro]'],
])(
  'a house number "%s" without an answer is not saved as the earlier address',
  async (number, down, text) => {
    show(home)
    await screen.findByLabelText('[suffix]')
    isDown = down
    await retype('house_number', number)
    await save()
    await waitFor(() => expect(document.querySelector('[data-invalid]')?.textContent).toContain(text))
    // the form leads there, and typing goes on from then
    await waitFor(() => expect(document.activeElement).toBe(input('postal_code')))
    expect(handleSubmit).not.toHaveBeenCalled()
    isDown = false
    await retype('house_number', '10')
    await save()
    // The register has no 'achter' at 10, so equality with home shows that the earlier address was
    // held while the number was wrong or blank.
    await waitFor(() => expect(handleSubmit.mock.lastCall?.[0].address).toEqual(home))
  },
)

test('a number that does not exist clears the address, and its text stays to be mended', async () => {
  const read = show(home)
  await retype('house_number', '99')
  expect((await screen.findByRole('alert')).textContent).toContain('[no-results]')
  expect(read()).toBe(null)
  expect([input('postal_code').value, input('house_number').value]).toEqual(['3511 AB', '99'])
  await save()
  expect(handleSubmit).not.toHaveBeenCalled()
  await retype('house_number', '10')
  // The address was cleared, so applyAnswer builds it from the answer alone and 'achter' doesn't
  // return; comparing with home would fail.
  await waitFor(() => expect(read()).toMatchObject({ house_number: 10, city: 'Utrecht' }))
})

const NameField = () => <LocationNameField name="name" address={useFormData<PostalAddress>('address')} />

function showNamed(name: string) {
  const handleData = vi.fn()
  renderInTheme(
    <QueryClientProvider client={new QueryClient()}>
      <TestForm data={{ name, address: home }} onData={handleData}>
        <AddressLookupField name="address" />
        <NameField />
      </TestForm>
    </QueryClientProvider>,
  )
  return () => handleData.mock.lastCall?.[0]
}

// The first name is exactly what formatAddress makes of home, without a hyphen because the suffix
// starts with a letter, so it moves along. Hal 3 has nothing to do with the address and stays.
test.each([
  ['Dorpsstraat 10achter, Utrecht', 'Dorpsstraat 11, Utrecht'],
  ['Hal 3', 'Hal 3'],
])('a location called %j is called %j after it has moved', async (name, expected) => {
  const read = showNamed(name)
  // 99 clears the address on the way, so the name must still be known as the old address's after a
  // spell without one.
  await retype('house_number', '99')
  await waitFor(() => expect(read().address).toBeNull())
  expect(read().name).toBe(name)
  await retype('house_number', '11')
  await waitFor(() => expect(read()).toMatchObject({ name: expected, address: { house_number: 11 } }))
})

test.each([
  ['Dorpsstraat', 'Dorpsplein'],
  ['Dorp', 'Dorp'],
])('a location called %j is called %j once its street is typed by hand', async (name, expected) => {
  const read = showNamed(name)
  await user.click(screen.getByRole('button', { name: /manual-input.enable/ }))
  await user.clear(input('street'))
  // Typed key by key, the street passes through Dorp. At that moment the second name equals the
  // street, and it must not start to follow it from there.
  await user.type(input('street'), 'Dorpsplein')
  await waitFor(() => expect(read()).toMatchObject({ name: expected, address: { street: 'Dorpsplein' } }))
})

test('what was looked up in vain stands there already when the rest is typed by hand', async () => {
  const read = show()
  await user.type(input('postal_code'), '3511ab')
  await user.type(input('house_number'), '99c')
  await screen.findByRole('alert')
  await user.click(screen.getByRole('button', { name: /manual-input.enable/ }))
  // startByHand takes the blank out of 3511 AB and splits 99c into 99 and c, which keeps its case
  // as no register option replaces it.
  expect(read()).toEqual({
    ...{ postal_code: '3511AB', house_number: 99, house_number_suffix: 'c' },
    ...{ country_code: 'nl', source: 'ManualInput' },
  })
  await retype('house_number', '10')
  await user.click(screen.getByRole('button', { name: /manual-input.disable/ }))
  // With a postal code and number but no street or city, lacksPlace is true, so the address
  // doesn't count as found already and 10 is still looked up.
  await waitFor(() =>
    expect(read()).toMatchObject({ street: 'Dorpsstraat', house_number: 10, source: 'PDOK' }),
  )
})

test('what is changed by hand loses its place on the map, until it is looked up and the same again', async () => {
  const read = show(home)
  await user.click(screen.getByRole('button', { name: /manual-input.enable/ }))
  expect(read()).toEqual({ ...home, source: 'ManualInput' })
  await retype('city', 'Ede')
  // changeByHand drops both of these on any change; the province stays because the country is
  // still nl.
  const { geo_location, neighborhood, ...rest } = home
  expect(read()).toEqual({ ...rest, city: 'Ede', source: 'ManualInput' })
  await retype('city', 'Utrecht')
  await user.click(screen.getByRole('button', { name: /manual-input.disable/ }))
  // returnToLookup compares without the register's own details, so with Utrecht back the found
  // address returns whole, map position included.
  expect(read()).toEqual(home)
  await user.click(screen.getByRole('button', { name: /manual-input.enable/ }))
  await user.click(screen.getByRole('button', { name: /clear/ }))
  expect(read()).toBe(null)
  expect(input('postal_code').value).toBe('')
})

test('what the server says of a part stands at that part', async () => {
  show({ ...home, source: 'ManualInput' })
  const request = { url: '/', method: 'POST', headers: new Headers(), responseType: 'json' } as const
  const data = { errors: { 'address.city': ['Onbekend'], 'address.geo_location': ['Nergens'] } }
  const failure = new RequestFailure('', request, { status: 422, headers: new Headers(), data })
  handleSubmit.mockRejectedValueOnce(new ApiError(failure, 'Geweigerd'))
  await save()
  await waitFor(() => expect(input('city').getAttribute('aria-invalid')).toBe('true'))
  // Every invalid field is collected in page order, so a message that also turned up elsewhere
  // would fail the comparison.
  const texts = [...document.querySelectorAll('[data-invalid]')].map((field) => field.textContent)
  // there is no input for the place on the map
  expect(texts).toEqual(['[street]Nergens', '[city]Onbekend'])
})

test('an address that was stored without a country is a Dutch one, as it shows', () => {
  const address = { ...home, country_code: undefined, province: null }
  expect(changeSource(address, 'ManualInput')?.country_code).toBe('nl')
  // The country is filled in before changeByHand decides on the province; the other way round, GD
  // would be set to null.
  expect(changeByHand(address, { province: 'GD' })).toMatchObject({ country_code: 'nl', province: 'GD' })
})

test('an address that was never typed is none', async () => {
  const read = show()
  await user.click(screen.getByRole('button', { name: /manual-input.enable/ }))
  await user.click(screen.getByRole('button', { name: /manual-input.disable/ }))
  // Manual input leaves an object with a country and source, but isFilledIn looks at street,
  // number, postal code and city, so going back gives null.
  expect(read()).toBe(null)
})

test.each([
  [home, []],
  [{ ...home, country_code: 'be', province: null }, []],
  [{ ...home, province: null }, ['@missing_province']],
])('only a Dutch address needs a province (%#)', (address, messages) => {
  const { error } = useAddressSchema().safeParse(address)
  expect(error?.issues.map(({ message }) => message) ?? []).toEqual(messages)
})

test('how an address is written', () => {
  const address = { street: 'Dorpsstraat', house_number: 12, postal_code: '6711AB', city: 'Ede' }
  expect(formatAddressLine({ ...address, house_number_suffix: '3' })).toBe('Dorpsstraat 12-3, 6711AB Ede')
  const format = (house_number_suffix?: string) => formatAddress({ ...address, house_number_suffix })
  expect([format(), format('2'), format('a')]).toEqual([
    'Dorpsstraat 12, Ede',
    'Dorpsstraat 12-2, Ede',
    'Dorpsstraat 12a, Ede',
  ])
  // A missing number becomes an empty text that is dropped before joining, so no blank is left
  // before the comma.
  expect(formatAddress({ street: 'Dorpsstraat', city: 'Ede' })).toBe('Dorpsstraat, Ede')
  expect(['3511ab', '2000', null].map(formatPostalCode)).toEqual(['3511 AB', '2000', ''])
  const show = (country_code: 'nl' | 'be') =>
    renderInTheme(<AddressDisplay address={{ ...address, country_code, source: 'PDOK' }} />).container
  // The house number 12 and the postal code 6711 AB run together because textContent puts nothing
  // between elements.
  expect(show('nl').textContent).toMatch(/Dorpsstraat 126711 AB Ede$/)
  expect(show('be').textContent).toMatch(/Dorpsstraat 126711 AB Ede\[be\]$/)
})
