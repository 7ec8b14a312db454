/*
 * Tabulates the hourly rates that follow from the surcharges of a salary house version, below a
 * row with the base rate. The base rate is determined first, since the schedule's rows are
 * calculated from it, together with any additional rates. Each row then gets its days as text from
 * a hook that knows the locale and the screen size.
 */
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import {
  getScheduleBaseRate,
  getSurchargeSchedule,
  type SurchargeScheduleRow,
} from '@/domain/rates/surcharges/schedule'
import type { WorkerRateAgreement } from '@/domain/records/people'
import type { AdditionalRates, SalaryHouse, SalaryHouseVersion, ShiftType } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import type { Money } from '@/domain/records/values'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { formatCurrency } from '@/ui/money'
import { RateTable } from './RateTable'

/**
 * The salary house and its version are required; the agreement, base rate and shift type refine
 * the base rate that the schedule starts from.
 */
interface SurchargesScheduleProps {
  house: SalaryHouse
  version: SalaryHouseVersion
  agreement?: WorkerRateAgreement | null
  baseRate?: Money | null
  additionalRates?: AdditionalRates | null
  shiftType?: ShiftType | null
  showOnCall?: boolean
  /** Adds the holidays that these lie in. */
  shifts?: readonly Shift[]
}

/** The hourly rates that the surcharges of a salary house lead to. */
export function SurchargesSchedule({
  showOnCall,
  shifts,
  additionalRates,
  ...baseRateInput
}: SurchargesScheduleProps) {
  const t = useBundleTranslator('components.rates.surcharges-schema')
  const daysOf = useDaysText()
  // The rest object goes to the base rate calculation as a whole, so a prop that isn't taken out
  // in the parameters ends up there too.
  const { house, version, agreement } = baseRateInput
  const baseRate = getScheduleBaseRate(baseRateInput)
  // an agreement of another type may still hold those of an earlier fixed rate
  const agreedRates = agreement?.rate.type === 'Fixed' ? agreement.rate.fixed_additional_rates : undefined
  // Additional rates that are passed in win as a whole from those of a fixed agreement; the two
  // aren't merged. Null counts as not passed, but an empty object does count and hides the agreed
  // ones.
  const rows = getSurchargeSchedule({
    house,
    version,
    shifts,
    baseRate,
    additionalRates: additionalRates ?? agreedRates,
  })
  // The on-call column is added to the head, the base row and the surcharge rows under the same
  // condition, which keeps the number of cells equal. A row's on-call rate is compared with
  // undefined, so that a rate of 0 is still written.
  return (
    <RateTable>
      <thead>
        <tr>
          <td />
          <th>{t('days')}</th>
          <th>{t('times')}</th>
          <th className="text-right">{t('rate')}</th>
          {showOnCall && <th className="text-right">{t('on-call-rate')}</th>}
        </tr>
      </thead>
      <tbody>
        <tr>
          <th scope="row">{t('base')}</th>
          <td />
          <td />
          <td className="text-right nowrap">{formatCurrency(baseRate)}</td>
          {showOnCall && <td />}
        </tr>
        {rows.map((row) => (
          <tr key={row.key}>
            <th scope="row">{row.title}</th>
            {/* the date of a holiday may break, or a phone has no room left for the rate */}
            <td className={row.date ? undefined : 'nowrap'}>{daysOf(row)}</td>
            <td className="nowrap">{row.times}</td>
            <td className="text-right nowrap">{formatCurrency(row.hourlyRate)}</td>
            {showOnCall && (
              <td className="text-right nowrap">
                {row.onCallRate !== undefined && formatCurrency(row.onCallRate)}
              </td>
            )}
          </tr>
        ))}
      </tbody>
    </RateTable>
  )
}

/**
 * Returns a function because hooks can't be called inside the loop over the rows; this way they
 * run once per render of the table.
 */
function useDaysText(): (row: SurchargeScheduleRow) => string {
  const t = useBundleTranslator('components.rates.surcharges-schema')
  const { formatDate, formatWeekDays } = useLocale()
  const isSmall = useIsTouchOrSmallScreen()
  return ({ date, daysOfWeek }) => {
    // A date goes before weekdays, so a row that has both is described by its date.
    if (date) return formatDate(date)
    if (!daysOfWeek) return ''
    // All seven days get one phrase. Fewer are left to the locale, which writes Monday to Friday
    // as a range; on a touch or small screen it is told so.
    return daysOfWeek.length === 7 ? t('all-days') : formatWeekDays(daysOfWeek, isSmall)
  }
}
