// @vitest-environment jsdom
import { act, cleanup, render, renderHook, screen, waitFor } from '@testing-library/react'
import { Provider } from 'jotai'
import { type ReactNode, StrictMode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { httpClient } from '../api/client'
import { registerEnum } from '../enums/registry'
import { formatNumber } from '../numbers/format'
import { TenantContext } from '../tenant/context'
import type { Tenant } from '../tenant/tenant'
import { I18nBundleGate } from './I18nBundleGate'
import { I18nProvider } from './I18nProvider'
import { LocaleProvider, useLocale } from './locale'
import * as ownTexts from './ownTexts'
import { sumKeys } from './sumKeys'
import { type TranslationValue, translateValue } from './translationValue'
import { createTranslator } from './translator'
import { useI18n } from './useI18n'
import { useEnumLabel, useTranslateEnum } from './useTranslateEnum'

/**
 * The id returns in the storage keys of the tests below, such as `i18n-bundles-3-nl:main`.
 */
const tenant = { id: 3, name: 'Uitzendbureau Noord' } as Tenant

type Answer = Record<string, unknown> | 'fails'

/** Answers each request for texts by its path; a held one waits until it is released. */
function serveTexts(answers: Record<string, Answer>) {
  const requests: string[] = []
  // `hold` puts in an empty function, which a request for that path replaces with its own release.
  // A release must therefore come after the request; when two requests wait for one path, only the
  // later goes on.
  const held = new Map<string, () => void>()
  vi.stubGlobal('fetch', async (url: string) => {
    const path = url.split('/locales/')[1] ?? url
    requests.push(path)
    if (held.has(path)) await new Promise<void>((release) => held.set(path, release))
    // Looked up after the wait and on each request, so a test may change `answers` between two
    // tries.
    const answer = answers[path]
    if (!answer || answer === 'fails') return new Response('Not found', { status: 404 })
    // The loader looks for its bundles under the language, which is the start of the path:
    // 'nl/main+words.json' is answered under `nl`.
    return Response.json({ [path.slice(0, 2)]: answer })
  })
  return {
    requests,
    hold: (path: string) => held.set(path, () => {}),
    release: (path: string) => act(async () => held.get(path)?.()),
  }
}

/**
 * Each call has its own jotai store, so only localStorage carries texts from one call to the next.
 * StrictMode runs the effects twice on mounting, so `keepLoading` is also stopped and started
 * again.
 */
const show = (children: ReactNode, initialBundles = ['main', 'words']) =>
  render(
    <StrictMode>
      <Provider>
        <LocaleProvider>
          <TenantContext value={{ domain: null, tenant, refetch: async () => {} }}>
            <I18nProvider initialBundles={initialBundles}>{children}</I18nProvider>
          </TenantContext>
        </LocaleProvider>
      </Provider>
    </StrictMode>,
  )

function Greeting() {
  const { t, word } = useI18n('main.home')
  const { switchLocale } = useLocale()
  return (
    <button type="button" onClick={() => switchLocale('en')}>
      {t('greeting')} {word('yes')} {formatNumber(1.5)}
    </button>
  )
}

const Refusal = () => <p>{useI18n().word('no')}</p>

const StaffTitle = () => <h1>{useI18n('staff').t('title')}</h1>

const Link = ({ children }: { children?: ReactNode }) => <a href="/voorwaarden">{children}</a>

beforeEach(() => localStorage.clear())

// Unmounting comes first: it stops the timers of `keepLoading` before the real fetch is back.
afterEach(() => {
  cleanup()
  vi.unstubAllGlobals()
  vi.unstubAllEnvs()
  vi.restoreAllMocks()
})

const dutch = { main: { home: { greeting: 'Hallo' } }, words: { yes: 'Ja' } }
const english = { main: { home: { greeting: 'Hello' } }, words: { yes: 'Yes' } }

test('the app waits for its texts, and a switch of language keeps the old ones until the new are there', async () => {
  const server = serveTexts({ 'nl/main+words.json': dutch, 'en/main+words.json': english })
  server.hold('en/main+words.json')
  show(<Greeting />)
  expect(screen.getByRole('status').textContent).toBe('De vertalingen worden geladen...')
  const button = await screen.findByText('Hallo Ja 1,50')

  await act(async () => button.click())
  // The number is left out here: `switchLocale` changes the number format at once, so 1.50 may
  // already stand beside the Dutch words.
  expect(button.textContent).toMatch('Hallo Ja')
  await server.release('en/main+words.json')
  await waitFor(() => expect(button.textContent).toBe('Hello Yes 1.50'))
  expect(localStorage.getItem('i18n-bundles-3-en:words')).toMatch('"yes":"Yes"')
})

test('texts that the platform lacks come from the build, and its own ones win', async () => {
  // `yes` is null, which counts as lacking, so "Ja" must come from the build. `no` has a text and
  // keeps it, whatever the build says.
  serveTexts({
    'nl/main+words.json': { main: { home: { greeting: 'Hallo' } }, words: { no: 'Nou nee', yes: null } },
  })
  show(
    <>
      <Greeting />
      <Refusal />
    </>,
  )
  await screen.findByText('Hallo Ja 1,50')
  screen.getByText('Nou nee')
})

test('a text that a newer release has dropped stays where this build still shows it', async () => {
  // The stored texts show first and then serve as `lastTexts`. As `completeBundle` fails,
  // `fillTexts` puts "Hoi" into the empty `home` of the answer, while "Jawel" wins over the stored
  // "Ja". The null title must not stop the merge.
  localStorage.setItem('i18n-bundles-3-nl:main', '{"home":{"greeting":"Hoi"},"title":null}')
  localStorage.setItem('i18n-bundles-3-nl:words', '{"yes":"Ja"}')
  // its own texts went with its files
  vi.spyOn(ownTexts, 'completeBundle').mockRejectedValue(new TypeError('Failed to fetch'))
  vi.spyOn(console, 'warn').mockReturnValue()
  serveTexts({ 'nl/main+words.json': { main: { home: {} }, words: { yes: 'Jawel' } } })
  show(<Greeting />)
  await screen.findByText('Hoi Jawel 1,50')
})

// The sum may depend on the keys and their places, not on wording or order. A null must change it
// too: otherwise `completeTexts` would take the answer for complete and leave that text out.
test.each([
  ['in other words and another order', { c: 'Drie', a: { b: 'Twee' } }, true],
  ['with another key', { a: { d: 'Een' }, c: 'Twee' }, false],
  ['with a key elsewhere', { a: {}, b: 'Een', c: 'Twee' }, false],
  ['with an empty place', { a: { b: null }, c: 'Twee' }, false],
])('texts %s have the same keys: %j', (_, texts, isSame) => {
  expect(sumKeys(texts) === sumKeys({ a: { b: 'Een' }, c: 'Twee' })).toBe(isSame)
})

test('the texts of the last visit show at once and are replaced when new ones come', async () => {
  localStorage.setItem('i18n-bundles-3-nl:main', '{"home":{"greeting":"Hoi"}}')
  localStorage.setItem('i18n-bundles-3-nl:words', '{"yes":"Ja"}')
  const server = serveTexts({ 'nl/main+words.json': dutch })
  // As long as the answer is held, "Hoi Ja" can only come from storage. Both bundles then have
  // texts, so `loadBundles` resolves without waiting for the request.
  server.hold('nl/main+words.json')
  show(<Greeting />)
  const button = await screen.findByText('Hoi Ja 1,50')
  await server.release('nl/main+words.json')
  await waitFor(() => expect(button.textContent).toBe('Hallo Ja 1,50'))
})

test('the app waits until its first texts come, and tells once that it fails', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const error = vi.spyOn(console, 'error').mockImplementation(() => {})
  // What can't be parsed must count as nothing stored, and not break the start.
  localStorage.setItem('i18n-bundles-3-nl:main', '{broken')
  const answers: Record<string, Answer> = { 'nl/main+words.json': 'fails' }
  serveTexts(answers)
  const isTold = vi.fn()
  const stopListening = httpClient.addResponseHandler({
    failure(failure) {
      // The first request leaves `isToldBySender` false, so this records true: others may tell the
      // user. After a failure the loader sets it, and later tries record false.
      isTold(!failure.request.isToldBySender)
      return failure
    },
  })
  show(<Greeting />)
  await waitFor(() => expect(error).toHaveBeenCalledWith('Failed to load bundles', expect.any(Error)))
  expect(isTold).toHaveBeenLastCalledWith(true)
  expect(screen.queryByRole('button')).toBeNull()
  // The next try comes after 1 second and the one after that 2 seconds later, too late for the
  // default wait of 1 second.
  await waitFor(() => expect(isTold).toHaveBeenLastCalledWith(false), { timeout: 5000 })
  answers['nl/main+words.json'] = dutch
  await screen.findByText('Hallo Ja 1,50', undefined, { timeout: 5000 })
  // The client is shared by the tests in this file, so the handler has to go.
  stopListening()
})

test('a gate waits for its own bundles only the first time', async () => {
  const server = serveTexts({
    'nl/main+words.json': dutch,
    'nl/staff.json': { staff: { title: 'Planning' } },
  })
  const gate = (
    <I18nBundleGate bundles={['staff']}>
      <StaffTitle />
    </I18nBundleGate>
  )
  const { unmount } = show(gate)
  expect((await screen.findByRole('heading')).textContent).toBe('Planning')
  unmount()

  // The second visit has a new store and a new loader, and its request never gets an answer. The
  // title can only come from what the first visit stored.
  server.hold('nl/staff.json')
  show(gate)
  expect((await screen.findByRole('heading')).textContent).toBe('Planning')
})

const translate = createTranslator(
  {
    shifts: 'Eén dienst',
    shifts_plural: '{{count}} diensten',
    welcome: 'Welkom bij {{tenantName}}, {{name}}',
    agree: 'Lees de <1>voorwaarden</1> en het <2>beleid</2>.',
    terms: '{{name}} leest de <1>voorwaarden</1>',
    group: { inner: 'Binnen' },
  },
  'Noord',
)

// A numeric count other than 1 asks for the key with `_plural`: 0 gives "0 diensten", the string
// "2" stays singular, and `group.inner` with 2 shows its missing plural key in brackets. A value
// goes in as it stands, so `$&` is no replacement pattern and the `{{count}}` in it is not filled
// in turn, but the character that reverses the writing direction is dropped. `constructor`, which
// plain objects inherit, must count as missing.
test.each([
  ['shifts', { count: 1 }, 'Eén dienst'],
  ['shifts', { count: 0 }, '0 diensten'],
  ['shifts', { count: '2' }, 'Eén dienst'],
  ['shifts_plural', undefined, '0 diensten'],
  ['group.inner', { count: 2 }, '[group.inner_plural]'],
  ['welcome', undefined, 'Welkom bij Noord, {{name}}'],
  ['welcome', { name: '$& {{count}}' }, 'Welkom bij Noord, $& {{count}}'],
  ['terms', { name: 'Jan\u202e' }, 'Jan leest de <1>voorwaarden</1>'],
  ['group', undefined, '[group]'],
  ['constructor', { defaultValue: '' }, ''],
])('%s with %j reads %s', (key, params, expected) => {
  expect(translate(key, params)).toBe(expected)
})

// Tags count from 1 and the list from 0: `<1>` takes `tags[0]`, the link, and `<2>` finds nothing
// at index 1, which the message names.
test('numbered tags become components, and one without a component stands out', () => {
  const { container } = render(<p>{translate('agree', undefined, { tags: [Link], markdown: true })}</p>)
  expect(container.innerHTML).toBe(
    '<p>Lees de <a href="/voorwaarden">voorwaarden</a> en het ' +
      '<strong>No tag found in options at index 1!</strong>.</p>',
  )
  expect(render(<i>{translate('group.inner', {}, { tags: [Link] })}</i>).container.textContent).toBe('Binnen')
})

// Only the tag in the text itself becomes a link. The one in the name stays visible as characters,
// so a value can't add elements to the page.
test('what a value holds is no tag', () => {
  const text = translate('terms', { name: '<1>Klik</1>' }, { tags: [Link] })
  const { container } = render(<p>{text}</p>)
  expect(container.innerHTML).toBe(
    '<p>&lt;1&gt;Klik&lt;/1&gt; leest de <a href="/voorwaarden">voorwaarden</a></p>',
  )
})

// Dutch stands in where English is absent or empty. A plain string or number passes through, and
// the number stays a number.
test.each<[TranslationValue | string | number | null, string | number]>([
  [{ nl: 'Kok', en: 'Cook' }, 'Cook'],
  [{ nl: 'Kok', de: 'Koch' }, 'Kok'],
  [{ nl: 'Kok', en: '' }, 'Kok'],
  ['Kok', 'Kok'],
  [5, 5],
  ['[]', ''],
  [null, ''],
])('%j reads %s in English', (value, expected) => {
  expect(translateValue(value, 'en')).toBe(expected)
})

// Rendered without a provider, so the default context with its empty bundles applies. The two
// hooks differ for a missing title: `useEnumLabel` shows the key in brackets, `useTranslateEnum`
// gives an empty text.
test('enum titles; without texts every key shows as missing', () => {
  const Status = registerEnum('Status', ['Open'])
  const { result } = renderHook(() => ({ translateEnum: useTranslateEnum(), label: useEnumLabel(Status) }))
  const { translateEnum, label } = result.current
  expect([translateEnum(Status, 'Open'), label('Open'), label(null)]).toEqual(['', '[Open]', ''])
})

test.each([
  ['nl', '1 mei 2024 08:30', 'maandag', 'ongeveer 2 uur geleden', 'over ongeveer 2 uur', '1,50'],
  ['en', 'May 1st, 2024 08:30', 'Monday', 'about 2 hours ago', 'in about 2 hours', '1.50'],
  ['de', '1. Mai 2024 08:30', 'Montag', 'vor etwa 2 Stunden', 'in etwa 2 Stunden', '1,50'],
  ['fr', '1er mai 2024 08:30', 'lundi', 'il y a environ 2 heures', 'dans environ 2 heures', '1,50'],
] as const)('in %s dates and numbers read as %s, %s, %s, %s and %s', (locale, ...expected) => {
  const { result } = renderHook(useLocale, { wrapper: LocaleProvider })
  act(() => result.current.switchLocale(locale))
  // Both moments are fixed, so the outcome doesn't hang on the time of the run. `formatFuture`
  // gets them the other way round, as its first argument is the later one.
  const [from, now] = ['2024-05-01 08:30:00', '2024-05-01 10:30:00']
  const { formatDateTime, getWeekDayName, formatAgo, formatFuture } = result.current
  expect([
    ...[formatDateTime(from), getWeekDayName(1), formatAgo(from, now), formatFuture(now, from)],
    formatNumber(1.5),
  ]).toEqual(expected)
  expect(document.documentElement.lang).toBe(locale)
  // The number format is kept outside React and outlasts the hook, so it is put back for the tests
  // that follow.
  act(() => result.current.switchLocale('nl'))
})

// Amsterdam moves its clock at 01:00 UTC on both dates. In the first row it reads 02:50 and then
// 02:10, which is -40 minutes by the clock but 20 in truth; in the third 01:50 and 03:10, 80 by
// the clock. The second row would be 8 hours instead of 9, the last 24 instead of 23. Each length
// is under a day, so `buildSettings` hands date-fns the elapsed milliseconds and 0 instead of the
// dates.
test.each([
  ['2027-10-31T00:50:00Z', '2027-10-31T01:10:00Z', '20 minuten'],
  ['2027-10-30T20:00:00Z', '2027-10-31T05:00:00Z', 'ongeveer 9 uur'],
  ['2027-03-28T00:50:00Z', '2027-03-28T01:10:00Z', '20 minuten'],
  ['2027-03-27T21:00:00Z', '2027-03-28T20:00:00Z', 'ongeveer 23 uur'],
])('from %s until %s, while the clock is moved, pass %s', (from, until, expected) => {
  // In a zone such as UTC, clock and elapsed time agree, and these rows would pass even without
  // that step.
  vi.stubEnv('TZ', 'Europe/Amsterdam')
  const { result } = renderHook(useLocale, { wrapper: LocaleProvider })
  const { formatAgo, formatFuture } = result.current
  const [start, end] = [new Date(from), new Date(until)]
  expect([formatAgo(start, end), formatFuture(end, start)]).toEqual([
    `${expected} geleden`,
    `over ${expected}`,
  ])
})
