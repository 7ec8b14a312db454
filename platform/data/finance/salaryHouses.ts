/*
 * Inserts the three sets of wage rules of the demo: for care roles, for the other roles and for
 * the self-employed. Small tables of scales are expanded twice, by describeScale into the range of
 * steps and by hourlyRatesOf into a rate for each step, and these two must agree. versionsOf joins
 * the rates and surcharges into a version for last year and one for this year. The year comes from
 * the demo's own date, so the periods and holidays move along with it.
 */
import type {
  HolidaySurcharge,
  SalaryHouse,
  SalaryHouseVersion,
  SalaryScale,
  SalaryScaleRate,
  SurchargeRule,
} from '@/domain/records/rates'
import { type Demo, round } from '../demo'
import { type DemoRole, forRoles } from '../settings/roles'

/**
 * Short form of a scale. The hourly rate is this year's wage at the lowest step, and 0 steps means
 * a single rate.
 */
interface Scale {
  key: string
  title: string
  hourlyRate: number
  steps: number
}

const careScales: Scale[] = [
  { key: 'fwg35', title: 'FWG 35', hourlyRate: 17.1, steps: 6 },
  { key: 'fwg40', title: 'FWG 40', hourlyRate: 18.4, steps: 6 },
  { key: 'fwg45', title: 'FWG 45', hourlyRate: 20.2, steps: 6 },
]

const otherScales: Scale[] = [
  { key: 'a', title: 'Schaal A', hourlyRate: 15.1, steps: 0 },
  { key: 'b', title: 'Schaal B', hourlyRate: 16.2, steps: 0 },
  { key: 'c', title: 'Schaal C', hourlyRate: 17.9, steps: 0 },
]

/**
 * The key is made of the letters of the title, filled up with zeros to 16 characters: 'Avond'
 * gives 'avond' and 11 zeros. Titles within one list must therefore differ in their letters. A
 * time that is left out becomes null.
 */
const surcharge = (
  title: string,
  percentage: number,
  days: number[] | null,
  from?: string,
  until?: string,
): SurchargeRule => ({
  key: title
    .toLowerCase()
    .replace(/[^a-z]/g, '')
    .padEnd(16, '0')
    .slice(0, 16),
  title,
  is_global: false,
  is_cumulative: false,
  days_of_week: days,
  from_time: from ? `${from}:00` : null,
  until_time: until ? `${until}:00` : null,
  percentage,
  on_call_percentage: 50,
})

/**
 * The night rule names no days and the weekend rules name no times, so they overlap early on
 * Saturday and Sunday. None of them is cumulative. The end of the evening is written as 24:00,
 * which keeps it later than its start.
 */
const irregularHours = [
  surcharge('Avond', 122, [1, 2, 3, 4, 5], '20:00', '24:00'),
  surcharge('Nacht', 144, null, '00:00', '07:00'),
  surcharge('Zaterdag', 138, [6]),
  surcharge('Zondag', 160, [7]),
]

const selfEmployedHours = [surcharge('Nacht', 120, null, '00:00', '07:00'), surcharge('Zondag', 125, [7])]

/**
 * The year is part of the key, so the lists of two years can be joined without equal keys.
 */
const holidays = (year: number, percentage: number): HolidaySurcharge[] =>
  [
    ['nieuwjaar', 'Nieuwjaarsdag', '01-01'],
    ['koningsdag', 'Koningsdag', '04-27'],
    ['eerste-kerstdag', 'Eerste kerstdag', '12-25'],
    ['tweede-kerstdag', 'Tweede kerstdag', '12-26'],
  ].map(([key, title = '', day]) => ({
    key: `${key}-${year}`,
    date: `${year}-${day}`,
    title,
    from_time: '00:00:00',
    until_time: '24:00:00',
    is_cumulative: false,
    percentage,
  }))

/**
 * Each step adds 0.65 before the raise is applied. Step 5 of FWG 35 is 17.1 + 5 * 0.65 = 20.35,
 * and with a factor of 0.97 that is 19.7395 before rounding. A scale without steps gets one rate,
 * with null as its step.
 */
const hourlyRatesOf = ({ key, hourlyRate, steps }: Scale, raise: number): SalaryScaleRate[] =>
  steps
    ? Array.from({ length: steps }, (_, step) => ({
        scale_key: key,
        scale_step: step,
        hourly_rate: round((hourlyRate + step * 0.65) * raise),
      }))
    : [{ scale_key: key, scale_step: null, hourly_rate: round(hourlyRate * raise) }]

/**
 * Steps count from 0, so 6 steps run from 0 through 5, the same numbers that hourlyRatesOf gives
 * to the rates.
 */
const describeScale = ({ key, title, steps }: Scale): SalaryScale => ({
  key,
  title,
  has_steps: steps > 0,
  min_step: steps ? 0 : null,
  max_step: steps ? steps - 1 : null,
})

/** Last year's wages and, from New Year's Day, those of now. */
function versionsOf(year: number, scales: Scale[], surcharges: SurchargeRule[]): SalaryHouseVersion[] {
  // Common to both versions, so a new year changes the wages and not the surcharges. The old
  // version has no start and the new one no end, and they meet at New Year without a gap.
  const version = { breaktime_algorithm: 'LowestRate' as const, surcharges, vat_rate: null }
  return [
    {
      ...version,
      valid_through: `${year - 1}-12-31`,
      rates: scales.flatMap((scale) => hourlyRatesOf(scale, 0.97)),
    },
    { ...version, valid_from: `${year}-01-01`, rates: scales.flatMap((scale) => hourlyRatesOf(scale, 1)) },
  ]
}

export interface DemoSalaryHouses {
  care: SalaryHouse
  general: SalaryHouse
  selfEmployed: SalaryHouse
}

export function addSalaryHouses({ database, today }: Demo, roles: readonly DemoRole[]): DemoSalaryHouses {
  const year = Number(today.slice(0, 4))
  const shared = { target: 'WorkerRate' as const, labor_relation: 'Salaried' as const }
  // The general house takes the roles that are not in this list, so each role falls under exactly
  // one of the two.
  const careRoles = roles.filter(({ industry }) => industry === 'care')
  // Both houses for employees list the holidays of this year and the next, the one for the
  // self-employed those of this year. That last house holds surcharges alone, which is why its
  // scales are null and its rates empty.
  return {
    care: database.insert('salaryHouses', {
      ...shared,
      title: 'Cao Zorg',
      shift_filter: forRoles(careRoles),
      rate_type: 'Scales',
      scales: careScales.map(describeScale),
      versions: versionsOf(year, careScales, irregularHours),
      holiday_surcharges: [year, year + 1].flatMap((each) => holidays(each, 200)),
      sort_order: 1,
    }),
    general: database.insert('salaryHouses', {
      ...shared,
      title: 'Cao Uitzendkrachten',
      shift_filter: forRoles(roles.filter((role) => !careRoles.includes(role))),
      rate_type: 'Scales',
      scales: otherScales.map(describeScale),
      versions: versionsOf(year, otherScales, irregularHours),
      holiday_surcharges: [year, year + 1].flatMap((each) => holidays(each, 200)),
      sort_order: 2,
    }),
    selfEmployed: database.insert('salaryHouses', {
      target: 'WorkerRate',
      title: 'Toeslagen zzp',
      labor_relation: 'SelfEmployed',
      shift_filter: { q: [] },
      rate_type: 'OnlySurcharges',
      scales: null,
      versions: [
        { breaktime_algorithm: 'LowestRate', rates: [], surcharges: selfEmployedHours, vat_rate: 'High' },
      ],
      holiday_surcharges: holidays(year, 150),
      sort_order: 3,
    }),
  }
}
