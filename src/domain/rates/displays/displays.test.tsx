// @vitest-environment jsdom
import { renderHook, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { parseDate } from '@/core/dates/parse'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import {
  buildClientAgreement,
  buildResources,
  buildSalaryHouse,
  buildSurcharge,
  buildWorkerAgreement,
  christmas,
  evening,
  formulaLine,
  night,
  saturday,
} from '@/domain/rates/fixtures'
import type { AppliedSurcharge, EffectiveRate, OnCallRates } from '@/domain/rates/types'
import type { CostComponentType, LaborRelation } from '@/domain/records/enumKeys'
import type { RateAgreement } from '@/domain/records/rates'
import { createTestStore } from '@/domain/store/testStore'
import { EffectiveRatesTable } from './EffectiveRatesTable'
import { buildMarginExpression } from './marginExpression'
import { SurchargesSchedule } from './SurchargesSchedule'
import { SurchargeValue } from './SurchargeValue'
import { useRateAgreementDescription } from './useRateAgreementDescription'

const { costComponents } = buildResources()

function writeFormula(lines: [type: CostComponentType, value?: number][], compact = false): string {
  const entries = lines.map(([type, value]) => {
    const { cost_component_id } = formulaLine(type)
    const component = costComponents.find(({ id }) => id === cost_component_id)
    if (!component) throw new Error(`No component of type ${type}`)
    return { component, value }
  })
  return buildMarginExpression(entries, { compact, nameOf: (type) => type })
    .map((token) => {
      if (token.kind === 'operator') return `<${token.icon}>`
      return token.kind === 'bracket' ? token.text : token.label
    })
    .join(' ')
}

test.each<[lines: [CostComponentType, number?][], compact: boolean, text: string]>([
  [
    [['SalaryBase'], ['MediationPercentage', 30], ['CostsAmount', 1]],
    false,
    'SalaryBase <times> 1,3 <plus> € 1,00',
  ],
  [
    [['SalaryBase'], ['MediationAmount', 2], ['MediationPercentage', 12.5]],
    false,
    '( SalaryBase <plus> € 2,00 ) <times> 1,125',
  ],
  [[['SalaryBase'], ['MediationPercentage', 30], ['CostsAmount', -1]], true, '<times> 1,3 <minus> € 1,00'],
  [
    [
      ['CostsPercentage', 28],
      ['MediationPercentage', 12],
      ['CostsAmount', 2],
      ['MediationPercentage', 5],
    ],
    true,
    '( <times> 1,28 <times> 1,12 <plus> € 2,00 ) <times> 1,05',
  ],
  [[['MediationAmount', -2]], false, '<minus> € 2,00'],
  [[['MediationPercentage', 10]], false, '<0> <times> 1,1'],
])('the formula %j reads as a sum', (lines, compact, text) => {
  expect(writeFormula(lines, compact)).toBe(text)
})

const component = {
  component: costComponents[0]!,
  rate: { withoutVat: 15, withVat: 18.15 },
  vatRate: 'High',
} as const

const period = (from: string, until: string, fields: Partial<EffectiveRate> = {}): EffectiveRate => ({
  from: parseDate(`2026-03-04 ${from}`),
  until: parseDate(`2026-03-04 ${until}`),
  rate: component.rate,
  components: [component],
  ...fields,
})

const rows = () => screen.getAllByRole('row').map(({ textContent }) => textContent)
const records = { tenantSettings: [] }

test('a break is not paid; only where VAT is charged it shows', () => {
  const rates = [period('18:00', '20:00', { hoursBreaktime: 0.5 })]
  const show = (laborRelation: LaborRelation, isClientRate = false) => {
    const table = (
      <EffectiveRatesTable rates={rates} laborRelation={laborRelation} isClientRate={isClientRate} />
    )
    renderForUser(table, records)
    return rows()
  }
  expect(show('Salaried')).toEqual([
    expect.not.stringContaining('btw'),
    '18:0020:00€ 15,000,501,50€ 22,50',
    '€ 22,50',
  ])
  const withVat = [
    expect.stringContaining('incl. btw'),
    '18:0020:00€ 15,00€ 18,150,501,50€ 22,5021%€ 27,23',
    '€ 22,50€ 4,73€ 27,23',
  ]
  expect(show('SelfEmployed')).toEqual(withVat)
  expect(show('Salaried', true)).toEqual(withVat)
})

const standby: AppliedSurcharge = {
  key: 'sleep',
  title: 'Slaapdienst',
  percentage: 50,
  onCall: { used: 'notCalled', called: { percentage: 150 }, notCalled: { percentage: 50 } },
}

test('on-call rates have columns only when a period has them', () => {
  const rate = (withoutVat: number) => ({ withoutVat, withVat: withoutVat })
  const onCall: OnCallRates = {
    called: rate(22.5),
    notCalled: rate(7.5),
    used: 'notCalled',
    componentsCalled: [],
    componentsNotCalled: [],
  }
  const rates = [period('18:00', '20:00'), period('20:00', '22:00', { surcharges: [standby], onCall })]
  renderForUser(<EffectiveRatesTable rates={rates} laborRelation="Salaried" showBothOnCallRates />, records)
  expect(rows()[0]).toContain('Tarief wachtdienst niet opgeroepenTarief wachtdienst opgeroepen')
  expect(rows()[1]).toBe('18:0020:00€ 15,002,00€ 30,00')
  expect(rows()[2]).toBe('20:0022:00Slaapdienst (-50% / +50%)€ 7,50€ 22,50€ 15,002,00€ 30,00')
  renderForUser(<EffectiveRatesTable rates={rates} laborRelation="Salaried" />, records)
  expect(rows()[2]).toContain('Slaapdienst (-50%)Niet opgeroepen')
})

test.each<[amounts: Partial<AppliedSurcharge>, text: string]>([
  [{ additionalRateKey: 'weekend', amount: 2 }, 'weekend'],
  [{ amount: 2, percentage: 150 }, '€ +2,00'],
  [{ percentage: 150 }, '+50%'],
  [{ percentage: 117.5 }, '+17,5%'],
  [{}, '<dash>'],
])('the surcharge %j adds %s', (amounts, text) => {
  const surcharge = { key: 'a', title: 'a', ...amounts }
  expect(readText(renderForUser(<SurchargeValue surcharge={surcharge} />, records).container)).toBe(text)
})

test('the surcharges of a version with the rates that they lead to', () => {
  const house = buildSalaryHouse([saturday, night, evening], { holiday_surcharges: [christmas] })
  renderForUser(<SurchargesSchedule house={house} version={house.versions[0]!} baseRate={15} />)
  expect(rows().slice(1)).toEqual([
    expect.stringContaining('€ 15,00'),
    'night[all-days]00:00 - 06:00€ 22,50',
    'eveningmaandag - vrijdag20:00 - 00:00€ 18,75',
    'saturdayzaterdag€ 22,50',
  ])
  // also where the next cells are empty
  const heads = [...document.querySelectorAll('tbody th[scope="row"]')]
  expect(heads.map(({ textContent }) => textContent)).toEqual(['[base]', 'night', 'evening', 'saturday'])
})

test.each<[type: RateAgreement['type'], hourlyRate: string]>([
  ['Fixed', '€ 40,00'],
  ['SalaryHouse', '€ 15,00'],
  ['Empty', '€ 15,00'],
])(
  'with a weekend rate from a fixed rate, the schedule of an agreement of type %s says %s',
  (type, hourlyRate) => {
    const house = buildSalaryHouse([buildSurcharge({ key: 'weekend', additional_rate_key: 'weekend' })])
    const agreement = buildWorkerAgreement({ type, fixed_additional_rates: { weekend: 40 } })
    renderForUser(<SurchargesSchedule {...{ house, agreement }} version={house.versions[0]!} baseRate={15} />)
    expect(rows()[2]).toContain(hourlyRate)
  },
)

const places = {
  clients: [
    { id: 7, name: 'De Linde' },
    { id: 8, name: 'Bos' },
  ],
  locations: [{ id: 3, name: 'Centrum' }],
  roles: [{ id: 2, title: { nl: 'Kok' } }],
}

test.each<[kind: 'client' | 'worker', rate: Partial<RateAgreement>, title: string]>([
  ['client', {}, 'De Linde'],
  ['client', { location_ids: [3] }, 'Centrum'],
  ['worker', { client_ids: [7, 8] }, '[general]'],
  ['worker', { role_ids: [2] }, 'Kok'],
  ['worker', { role_ids: [2], location_ids: [3] }, 'Centrum (Kok)'],
  ['client', { role_ids: [2] }, 'De Linde (Kok)'],
  ['worker', { role_ids: [2], client_ids: [7, 8] }, '[general]'],
  ['worker', { client_ids: [] }, '[general]'],
])('the agreement of a %s for %j is called %s', (kind, rate, title) => {
  const build = kind === 'client' ? buildClientAgreement : buildWorkerAgreement
  const agreement = build({ type: 'Fixed', ...rate })
  const { wrapper } = createTestStore(places, { type: 'Staff' })
  const { result } = renderHook(() => useRateAgreementDescription(agreement), { wrapper })
  expect(result.current?.title).toBe(title)
})
