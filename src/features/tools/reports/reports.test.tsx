// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { ReportBaseModel } from '@/domain/enums/reports'
import type { ReportConfiguration } from '@/domain/records/settings'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { GenerateReportForm } from './GenerateReportForm'
import { ReportsSubMenu } from './ReportsSubMenu'
import { reportFileName } from './reportFileName'

// The slug also splits before a digit and between capitals and a word, as in "q-1" and
// "fte-report". A title without letters or digits gives an empty slug, so its file name has
// nothing between the dash and the dot.
test.each([
  ['Uren per week Q1', 'uren-per-week-q-1'],
  ['Überstunden März', 'uberstunden-marz'],
  ['FTEReport', 'fte-report'],
  ['?!…', ''],
])('the report "%s" is saved as "%s"', (title, slug) => {
  // Five past ten in the evening in UTC is five past midnight at two hours ahead, so the expected
  // name carries the second of July: the stamp follows local time.
  const summerNight = new Date('2026-07-01T22:05:09Z')
  expect(reportFileName(title, 'ods', summerNight)).toBe(`20260702_000509-${slug}.ods`)
})

/**
 * The least a configuration needs, with no joins and a null filter; tests spread their own values
 * over it.
 */
const report = (id: number, title: string, base_model: ReportBaseModel): ReportConfiguration => ({
  ...{ id, title, base_model },
  ...{ joins: [], columns: {}, filter: null },
})

// Afwezigheid comes first by title and pulls the Shift group to the top, with report 3 before
// report 1 in it.
test('the menu lists reports by title, under what they are about', () => {
  const reportConfigurations = [
    report(1, 'Uren', 'Shift'),
    report(2, 'Klanten', 'Client'),
    report(3, 'Afwezigheid', 'Shift'),
  ]
  const { wrapper: Store } = createTestStore({ reportConfigurations }, { type: 'Staff' })
  const { container } = renderInTheme(
    <Store>
      <ReportsSubMenu />
    </Store>,
  )
  // Headings and links are read together in document order, which shows the grouping as well as
  // the sorting.
  const entries = [...container.querySelectorAll('h1, h2, h3, h4, a')]
  expect(entries.map((entry) => entry.getAttribute('href') ?? entry.textContent)).toEqual([
    ...[expect.stringContaining('Shift'), '/rapporten/3', '/rapporten/1'],
    ...[expect.stringContaining('Client'), '/rapporten/2'],
  ])
})

test('a report that fails is told and saved nowhere, and the choices stay', async () => {
  const saved = vi.fn()
  // Assigning onto URL itself keeps the constructor working and only puts the spy in place of
  // createObjectURL, which would be called to save a file.
  vi.stubGlobal('URL', Object.assign(URL, { createObjectURL: saved }))
  setTenantUrlPrefix(1)
  // The 500 carries a message of its own, which has to reach the screen.
  const fetch = vi.fn(async () => new Response('{"message":"Te groot"}', { status: 500 }))
  vi.stubGlobal('fetch', fetch)
  const { wrapper: Store } = createTestStore({ attributeConfigurations: [] }, { type: 'Staff' })
  const { container } = renderInTheme(
    <Store>
      <GenerateReportForm configuration={report(7, 'Uren', 'Shift')} />
    </Store>,
  )
  await userEvent.click(screen.getByRole('combobox', { name: /extension/ }))
  // The third option is ods, as the request body below confirms; it differs from the initial xlsx,
  // so a reset would be noticed.
  await userEvent.click(screen.getAllByRole('option')[2]!)
  await userEvent.click(screen.getByRole('button', { name: /download/ }))
  expect(await screen.findByText(/Te groot/)).toBeTruthy()
  // Exactly one call also means that the failed request is not repeated.
  expect(fetch).toHaveBeenCalledExactlyOnceWith(
    expect.stringMatching(/actions\/generate_report$/),
    expect.objectContaining({
      body: JSON.stringify({ report_configuration_id: 7, filter: null, download: true, extension: 'ods' }),
    }),
  )
  expect(saved).not.toHaveBeenCalled()
  // The form resets itself after a submit, but a failed one must leave the chosen file type, seen
  // here by its icon.
  expect(container.querySelector('[data-icon=file-spreadsheet]')).toBeTruthy()
})

// The key is a path: "copyOfShift.booking" is the join and "id" the field on it. The join must be
// listed in the configuration and is shown as the translated names of its steps.
test('a condition tells in words whose field it is about', () => {
  const condition = { key: 'copyOfShift.booking.id', type: 'Number', operator: '=' } as const
  const configuration = {
    ...report(7, 'Uren', 'Shift'),
    joins: ['copyOfShift.booking'],
    filter: { q: [condition] },
  }
  renderForUser(<GenerateReportForm configuration={configuration} />, { attributeConfigurations: [] })
  expect(screen.getByText('Kopie van dienst > Boeking')).toBeTruthy()
})
