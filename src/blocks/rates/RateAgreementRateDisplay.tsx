/*
 * Shows an agreed rate as a row of figures, followed by a note on VAT. The type of the rate picks
 * the component that draws it: a fixed amount, an amount for each shift type or a scale of a
 * salary house, while an empty rate shows just the name of its type. Fixed and shift type amounts
 * are read from the rate itself and share one filter for additional rates. A scale is looked up in
 * its house, for a day that depends on the agreement's period.
 */
import styled from '@emotion/styled'
import { useToday } from '@/core/dates/useToday'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useSyncModel } from '@/core/store/readers'
import { Figures } from '@/domain/display/values/Figures'
import { formatCurrencyRange } from '@/domain/display/values/formatCurrencyRange'
import { RateAgreementType } from '@/domain/finance/enums'
import { VatNote } from '@/domain/labels/VatNote'
import { useAgreedScaleTitle } from '@/domain/rates/fields/useSalaryScaleLookup'
import { getSalaryHouseHourlyRate } from '@/domain/rates/worker/scales'
import { useAdditionalRateLabel } from '@/domain/rates/worker/useAdditionalRateLabel'
import type { AdditionalRates, RateAgreement } from '@/domain/records/rates'
import { findNearestDay, type ValidityPeriod } from '@/domain/validity'
import { formatCurrency } from '@/ui/money'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { Text } from '@/ui/primitives/text/Text'
import { space } from '@/ui/theme/styles'
import { RateSummaryColumn, RateSummaryRow } from './RateSummaryRow'

interface RateAgreementRateDisplayProps {
  rate: RateAgreement
  /** Of many shift types only the lowest and the highest rate. */
  compact?: boolean
  /** When the agreement holds: one that is over, or still to come, has the wages of then. */
  period?: ValidityPeriod
}

/** What is agreed on an hourly rate, in a line; only that of a client can include VAT. */
export const RateAgreementRateDisplay = (props: RateAgreementRateDisplayProps) => (
  <WithNote>
    <AgreedRate {...props} />
    <VatNote isIncluded={props.rate.vat_is_included} />
  </WithNote>
)

function AgreedRate({ rate, compact, period }: RateAgreementRateDisplayProps) {
  const translateEnum = useTranslateEnum()
  switch (rate.type) {
    case 'Fixed':
      return <FixedRate rate={rate} />
    case 'ShiftTypeSet':
      return <ShiftTypeRates rate={rate} compact={compact} />
    case 'SalaryHouse':
      return <ScaleRate rate={rate} period={period} />
    case 'Empty':
      return <Text bold>{translateEnum(RateAgreementType, 'Empty')}</Text>
    default:
      // A type without a case of its own shows up as text instead of breaking the page around it.
      return `Unknown rate agreement type: ${rate.type}`
  }
}

/** A client who pays the worker's surcharges has no other rates: those of an earlier choice are stored, out of sight. */
const listAdditionalRates = (
  { apply_worker_rate_surcharges: applied }: RateAgreement,
  rates: AdditionalRates | null | undefined,
) => (applied && applied !== 'None' ? [] : Object.entries(rates ?? {}))

/**
 * The base rate is labelled only if additional rates stand beside it, to tell them apart. A
 * fixed_rate of 20 with an additional rate of 25 gives two labelled columns; 20 alone gives one
 * column without a label.
 */
function FixedRate({ rate }: RateAgreementRateDisplayProps) {
  const nameRate = useAdditionalRateLabel()
  const additionalRates = listAdditionalRates(rate, rate.fixed_additional_rates)
  return (
    <RateSummaryRow>
      <RateSummaryColumn label={additionalRates.length > 0 && nameRate(null)}>
        {formatCurrency(rate.fixed_rate)}
      </RateSummaryColumn>
      {additionalRates.map(([key, amount]) => (
        <RateSummaryColumn key={key} label={nameRate(key)}>
          <Text bold>{formatCurrency(amount)}</Text>
        </RateSummaryColumn>
      ))}
    </RateSummaryRow>
  )
}

function ShiftTypeRates({ rate, compact }: RateAgreementRateDisplayProps) {
  const nameRate = useAdditionalRateLabel()
  // The set decides which columns there are and in what order, not the stored rates: an amount
  // under a key that the set lacks isn't shown. Without a set the list is empty, and so is the
  // row.
  const shiftTypes = useSyncModel('shiftTypeSets', rate.shift_type_set_id)?.shift_types ?? []
  const rates = rate.shift_type_rates ?? {}
  // One or two types are shown in full even when compact. In a range a type without a rate counts
  // as 0, so 18, 22 and a type without one are passed on as 18, 22 and 0. Additional rates are
  // left out of it.
  if (compact && shiftTypes.length > 2) {
    return (
      <RateSummaryRow>
        <Text bold>{formatCurrencyRange(shiftTypes.map(({ key }) => rates[key]?.rate ?? 0))}</Text>
      </RateSummaryRow>
    )
  }
  // Unlike in the range, a missing rate goes to formatCurrency as it is and not as 0. Each column
  // holds the additional rates of its own shift type.
  return (
    <RateSummaryRow>
      {shiftTypes.map(({ key, code }) => (
        <RateSummaryColumn key={key} label={code}>
          <Text bold>{formatCurrency(rates[key]?.rate)}</Text>
          {listAdditionalRates(rate, rates[key]?.additional_rates).map(([additionalKey, amount]) => (
            <SmallText key={additionalKey}>
              {nameRate(additionalKey)} {formatCurrency(amount)}
            </SmallText>
          ))}
        </RateSummaryColumn>
      ))}
    </RateSummaryRow>
  )
}

function ScaleRate({ rate, period }: RateAgreementRateDisplayProps) {
  const nameScale = useAgreedScaleTitle()
  const today = useToday()
  const salaryHouse = useSyncModel('salaryHouses', rate.salary_house_id)
  // The title, the name of the scale and the wage all come from the house, so without it there is
  // nothing to show. The hooks stand above this return to run on each render.
  if (!salaryHouse) return null
  // The rate holds only a scale and a step, no amount: the wage is worked out from the house for
  // one day. That day comes from both today and the period, so that an agreement that has ended
  // isn't shown with a wage of today.
  const hourlyRate = getSalaryHouseHourlyRate({
    salaryHouse,
    scaleKey: rate.scale_key,
    scaleStep: rate.scale_step,
    date: findNearestDay(today, period),
  })
  return (
    <RateSummaryRow>
      <RateSummaryColumn label={salaryHouse.title}>
        <Wrapping>
          {nameScale(salaryHouse, rate)}
          <Text muted>
            {' '}
            <Figures>({formatCurrency(hourlyRate)})</Figures>
          </Text>
        </Wrapping>
      </RateSummaryColumn>
    </RateSummaryRow>
  )
}

/** The note belongs to the amounts before it. */
const WithNote = styled(RateSummaryRow)`
  column-gap: ${space(2)};
`

/** Longer than a phone is wide. */
const Wrapping = styled.span`
  white-space: normal;
`
