/*
 * Runs the address lookup against a stubbed global `fetch`, so no request goes out, and checks
 * both what is sent and how the answer is mapped. `parsePoint` is called directly with good and
 * bad texts. The stub is taken away after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { lookupAddress, parsePoint } from './addressSearch'

afterEach(() => vi.unstubAllGlobals())

const found = {
  weergavenaam: 'Dorpsstraat 10A, 3511AB Utrecht',
  straatnaam: 'Dorpsstraat',
  woonplaatsnaam: 'Utrecht',
  postcode: '3511AB',
  gemeentenaam: 'Utrecht',
  buurtnaam: 'Centrum',
  huisnummer: 10,
  huisletter: 'A',
  provincienaam: 'Utrecht',
  provincieafkorting: 'UT',
  centroide_ll: 'POINT(5.12 52.09)',
}

const answerWith = (body: unknown, status = 200) => {
  const request = vi.fn(async (_url: string, _options: RequestInit) => Response.json(body, { status }))
  vi.stubGlobal('fetch', request)
  return request
}

test('finds addresses without telling the service who asks', async () => {
  // The second document has nothing but a name: its missing fields become undefined instead of
  // failing the whole answer.
  const request = answerWith({ response: { docs: [found, { weergavenaam: 'Zee' }], numFoundExact: true } })
  const { results, exactMatch } = await lookupAddress('dorp & 10')
  expect(exactMatch).toBe(true)
  expect(results).toMatchObject([
    { display: found.weergavenaam, houseNumber: 10, houseNumberSuffix: 'A', latLng: [5.12, 52.09] },
    { display: 'Zee', latLng: undefined },
  ])
  const [url, options] = request.mock.calls[0] ?? []
  // The space becomes `+` and the `&` becomes `%26`, so the typed text stays one value of `q`.
  expect(url).toMatch(/\/bzk\/locatieserver\/search\/v3_1\/free\?q=dorp\+%26\+10$/)
  expect(options).toMatchObject({ credentials: 'omit' })
})

test('a refusal is an error, not an empty list', async () => {
  // An empty body would fail the schema as well; the text "503" shows that the status is checked
  // first.
  answerWith({}, 503)
  await expect(lookupAddress('Utrecht')).rejects.toThrow('503')
})

// The pattern takes no minus sign and at most one decimal point, so such texts give undefined and
// not `NaN`.
test.each([
  ['POINT(5 52.5)', [5, 52.5]],
  ['POINT(-5.1 52)', undefined],
  ['POINT(5.1.2 52)', undefined],
  ['LINESTRING(5 52)', undefined],
  [undefined, undefined],
])('the point in %s is %j', (text, point) => {
  expect(parsePoint(text)).toEqual(point)
})
