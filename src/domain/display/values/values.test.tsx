// @vitest-environment jsdom
import type { ReactNode } from 'react'
import { expect, test } from 'vitest'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { ShiftStatus } from '@/domain/enums/shifts'
import { EmailLink } from './EmailLink'
import { EnumIcon } from './EnumIcon'
import { EnumValueLabel } from './EnumValueLabel'
import { formatCurrencyRange } from './formatCurrencyRange'
import { HoursValue } from './HoursValue'
import { Percentage } from './Percentage'
import { PhoneLink } from './PhoneLink'
import { formatPhoneNumber } from './phoneNumber'
import { ValueDisplay } from './ValueDisplay'
import { WebsiteLink } from './WebsiteLink'

// Covers national and +31 notation, then what has to stay as written: a number of nine digits, one
// with "(0)", which breaks the run of digits, and one from another country. An empty string and
// zero count as no number.
test.each([
  ['0612345678', '06 - 123 456 78'],
  ['06-12345678', '06 - 123 456 78'],
  ['+31 6 12345678', '06 - 123 456 78'],
  ['+31201234567', '020 - 123 456 7'],
  ['061234567', '061234567'],
  ['+31 (0)6 12345678', '+31 (0)6 12345678'],
  ['+32470123456', '+32470123456'],
  ['', undefined],
  [0, undefined],
])('the phone number %j reads %j', (number, text) => {
  expect(formatPhoneNumber(number)).toBe(text)
})

/**
 * Ids left out on purpose of these lists, such as role 9, location 12 and worker 4, show the `#id`
 * fallback. The settings name the `night` rate alone, so `other` has to read as its own key.
 */
const records = {
  clients: [{ id: 5, name: 'Schoolkantines' }],
  flowConfigurations: [{ id: 2, title: 'Vaste tarieven' }],
  locations: [{ id: 3, name: 'Afdeling West' }],
  roles: [{ id: 1, title: { nl: 'Kok' }, icon: 'knife' }],
  shiftTypes: [{ id: 2, title: 'Vroege dienst' }],
  tenantSettings: [
    {
      id: 1,
      type: 'Salary',
      settings: { additional_rate_agreement_types: [{ key: 'night', label: 'Nacht' }] },
    },
  ],
}

// Several rows differ mainly in name, to show that the name decides: the same moment reads "08:30"
// as `starts_at` and with its date as `created_at`. List items have no separator in the text
// content, which is why the two dates run together.
test.each<[name: string | undefined, value: unknown, text: string]>([
  [undefined, null, '<dash>'],
  [undefined, [], '<dash>'],
  [undefined, true, '<check-circle>Ja'],
  [undefined, { starts_at: '2026-03-04 08:00:00', ends_at: '2026-03-04 16:30:00' }, '08:00 - 16:30'],
  ['worker_additional_rates', { night: 20, other: 5 }, 'Nacht: € 20,00other: € 5,00'],
  ['client_additional_rates', { night: 25 }, 'Nacht: € 25,00'],
  ['worker_vat_rate', 'Low', '<arrow-circle-down>9% btw (laag)'],
  ['audience', 'Everyone', '<star>Alle kandidaten'],
  ['status', 'Booked', '<handshake>Geboekt'],
  ['status', 'Signed', 'Signed'],
  ['date', '2026-03-04', '4 maart 2026'],
  ['date_of_birth', '1984-03-04', '1984-03-04'],
  ['starts_at', '2026-03-04 08:30:00', '08:30'],
  ['on_call_ends_at', '2026-03-04 08:30', '08:30'],
  ['created_at', '2026-03-04 08:30:00', '4 maart 2026 08:30'],
  ['phone', '+31612345678', '<phone>06 - 123 456 78'],
  ['role_id', 1, '<knife>Kok'],
  ['role_id', 9, '#9'],
  ['location_id', 3, 'Afdeling West'],
  ['location_id', 12, '#12'],
  ['client_id', 5, 'Schoolkantines'],
  ['flow_configuration_id', 2, 'Vaste tarieven'],
  ['shift_type_id', 2, 'Vroege dienst'],
  ['shift_type_id', 3, '#3'],
  ['worker_ids_in_concept', [4], '#4'],
  ['hourly_rate', 15.5, '€ 15,50'],
  ['total_amount_including_vat', 742.5, '€ 742,50'],
  ['hours_breaktime', 0.5, '0:30'],
  ['count', 12, '12'],
  ['dates', ['2026-03-04', '2026-03-05'], '4 maart 20265 maart 2026'],
  ['settings', { a: [1] }, '{"a":[1]}'],
])('%s of %j reads %s', (name, value, text) => {
  const { container } = renderForUser(<ValueDisplay name={name} value={value} />, records)
  // `readText` writes icons as their names in angle brackets, so a single string checks both icon
  // and text, as in `<knife>Kok`.
  expect(readText(container)).toBe(text)
})

// A null address means a link without an `href`. `WebsiteLink` knows no protocols but http and
// https, so in the fifth case it treats the whole text as an address.
test.each<[link: ReactNode, address: string | null]>([
  [<ValueDisplay key="1" value="info@vlot.example" />, 'mailto:info@vlot.example'],
  [<ValueDisplay key="2" value="https://vlot.example/werk" />, 'https://vlot.example/werk'],
  [<WebsiteLink key="3" url="vlot.example" />, 'https://vlot.example'],
  [<WebsiteLink key="4" url="//vlot.example" />, 'https://vlot.example'],
  [<WebsiteLink key="5" url="javascript:alert(1)" />, null],
  [<PhoneLink key="6" number="0612345678" />, 'tel:0612345678'],
])('links lead to the right place, and never run a script', (link, address) => {
  const { container } = renderForUser(link)
  // A missing `href` gives null but a missing link gives undefined, so the null case also proves
  // that the link is still drawn.
  expect(container.querySelector('a')?.getAttribute('href')).toBe(address)
})

// The first three write the dash as a character, unlike `EmptyValue`, whose dash is an icon.
test('what is missing shows a dash, or nothing', () => {
  const read = (content: ReactNode) => renderForUser(content).container.textContent
  expect(read(<EmailLink address={null} />)).toBe('-')
  expect(read(<PhoneLink number="" />)).toBe('-')
  expect(read(<EnumValueLabel enumeration={ShiftStatus} value={null} />)).toBe('-')
  // Compares the HTML, because an icon without text would leave the text content empty too.
  expect(renderForUser(<EnumIcon enumeration={ShiftStatus} value="Lost" />).container.innerHTML).toBe('')
})

// 1 of 3 is 33.33…, written with one decimal by default. A total of 0 counts as no total, so 12 is
// taken as the percentage itself and nothing is divided by zero. Without a value it is 0, which
// gets a plus as it isn't negative.
test.each<[props: Parameters<typeof Percentage>[0], text: string]>([
  [{ value: 1, total: 3 }, '33,3%'],
  [{ value: 12, total: 0 }, '12,0%'],
  [{ showSign: true }, '+0,0%'],
  [{ value: -5, showSign: true, format: '0' }, '-5%'],
])('the percentage of %j is %s', (props, text) => {
  // Can be called as a plain function, as it uses no hooks and returns a string.
  expect(Percentage(props)).toBe(text)
})

test('amounts and hours', () => {
  // The amounts are unsorted, so the range can't simply take the first and the last; equal ends,
  // as below, are written once.
  expect(formatCurrencyRange([12.5, 10, 11])).toBe('€ 10,00 - € 12,50')
  expect(formatCurrencyRange([5, 5])).toBe('€ 5,00')
  expect(readText(renderForUser(<HoursValue value={1.5} />).container)).toBe('1:30')
  // Zero hours count as none and show the dash instead of "0:00".
  expect(readText(renderForUser(<HoursValue value={0} />).container)).toBe('<dash>')
})
