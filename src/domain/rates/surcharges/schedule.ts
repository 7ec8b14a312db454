import { sortBy } from 'es-toolkit/array'
import { setTimeOfDay, toApiDateTime } from '@/core/dates/parse'
import { roundToCents } from '@/domain/rates/money'
import type { SurchargeAmounts } from '@/domain/rates/types'
import type { WorkerRateAgreement } from '@/domain/records/people'
import type {
  AdditionalRates,
  HolidaySurcharge,
  SalaryHouse,
  SalaryHouseVersion,
  ShiftType,
  SurchargeRule,
} from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate, ApiTime, Money } from '@/domain/records/values'
import { getOverlappingShifts } from '@/domain/shifts/times'
import { getRateOfHouse } from '../worker/agreedRate'
import { getSalaryHouseHourlyRate } from '../worker/scales'
import { calculateSurchargeAmount } from './amount'
import { hasOnCallValue, normalAmounts, standbyAmounts } from './periods'
import { surchargeLimits, type TimedRule } from './spans'

/** A surcharge of a salary house with the whole hourly rate that it leads to. */
export interface SurchargeScheduleRow {
  key: string
  title: string
  /** Monday is 1, Sunday 7. */
  daysOfWeek?: number[] | null
  /** Of a holiday. */
  date?: ApiDate
  /** "22:00 - 06:00"; absent for the whole day. */
  times?: string
  hourlyRate: Money
  onCallRate?: Money
}

const isPresent = (value: unknown): boolean => value !== null && value !== undefined

/** Whether a surcharge is a plain window on some weekdays, as the week grid shows them. */
export const isSimpleSurcharge = (surcharge: Partial<TimedRule>): boolean =>
  isPresent(surcharge.from_time) &&
  isPresent(surcharge.until_time) &&
  isPresent(surcharge.days_of_week) &&
  !surchargeLimits.some((limit) => surcharge[limit])

/** The base rate at the top of a schedule: as given, else what the worker's agreement says. */
export function getScheduleBaseRate({
  baseRate,
  house,
  version,
  agreement,
  shiftType,
}: {
  baseRate?: Money | null
  house: SalaryHouse
  version: SalaryHouseVersion
  agreement?: WorkerRateAgreement | null
  shiftType?: ShiftType | null
}): Money {
  if (baseRate) return baseRate
  const rate = agreement?.rate.type === 'Empty' ? getRateOfHouse(house, version) : agreement?.rate
  switch (rate?.type) {
    case 'Fixed':
      return rate.fixed_rate ?? 0
    case 'ShiftTypeSet':
      return (shiftType && rate.shift_type_rates?.[shiftType.key]?.rate) ?? 0
    case 'SalaryHouse':
      return (
        (rate.scale_key &&
          getSalaryHouseHourlyRate({
            salaryHouse: house,
            scaleKey: rate.scale_key,
            scaleStep: rate.scale_step,
            date: version.valid_from ?? version.valid_through ?? new Date(),
          })) ||
        0
      )
    default:
      return 0
  }
}

const isHoliday = (surcharge: SurchargeRule | HolidaySurcharge): surcharge is HolidaySurcharge =>
  'date' in surcharge

function sortText(surcharge: SurchargeRule | HolidaySurcharge): string {
  if (isHoliday(surcharge)) return `ZZZ${surcharge.date}`
  if (!isSimpleSurcharge(surcharge)) return `XXX${surcharge.title}`
  const startHour = Number(surcharge.from_time?.slice(0, 2))
  return `${surcharge.days_of_week?.join('')}:${(startHour - 32) % 24}`
}

/** "22:00"; the end of a day is "00:00". */
export const formatClock = (time: ApiTime): string => time.slice(0, 5).replace('24:', '00:')

function formatWindow(
  from: ApiTime | null | undefined,
  until: ApiTime | null | undefined,
): string | undefined {
  const [start, end] = [from || '00:00', until || '24:00']
  if (start.startsWith('00:00') && end.startsWith('24:00')) return undefined
  return [start, end].map(formatClock).join(' - ')
}

interface HourlyRates {
  baseRate: Money
  additionalRates?: AdditionalRates | null
}

/** What is paid in the hours of a surcharge, when no other comes on top. */
function getRateWith(surcharge: SurchargeAmounts, { baseRate, additionalRates }: HourlyRates): Money {
  const input = { surcharge, additionalRates, baseRate: { withoutVat: baseRate }, vatRate: 'None' } as const
  return roundToCents(baseRate + calculateSurchargeAmount(input).withoutVat)
}

const overlapsShift = (
  { date, from_time, until_time }: HolidaySurcharge,
  shifts: readonly Shift[],
): boolean => {
  const [starts_at, ends_at] = [from_time, until_time].map((time) => toApiDateTime(setTimeOfDay(date, time)))
  return !!starts_at && !!ends_at && getOverlappingShifts([{ id: 0, starts_at, ends_at }], shifts).length > 0
}

/** The surcharges of a version: plain windows by weekday, then the others, then the holidays of the shifts. */
export function getSurchargeSchedule({
  house,
  version,
  shifts = [],
  ...rates
}: HourlyRates & {
  house: SalaryHouse
  version: SalaryHouseVersion
  shifts?: readonly Shift[]
}): SurchargeScheduleRow[] {
  const holidays = house.holiday_surcharges.filter((holiday) => overlapsShift(holiday, shifts))
  return sortBy([...(version.surcharges ?? []), ...holidays], [sortText]).map((surcharge) => ({
    key: surcharge.key,
    title: surcharge.title,
    ...(isHoliday(surcharge) ? { date: surcharge.date } : { daysOfWeek: surcharge.days_of_week }),
    times: formatWindow(surcharge.from_time, surcharge.until_time),
    hourlyRate: getRateWith(normalAmounts(surcharge), rates),
    onCallRate: hasOnCallValue(surcharge) ? getRateWith(standbyAmounts(surcharge), rates) : undefined,
  }))
}
