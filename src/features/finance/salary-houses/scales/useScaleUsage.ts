import { useAgreedRates } from '@/blocks/rates/useAgreedRates'
import { useRemovalQuestion } from '@/blocks/settings/useRemovalQuestion'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { listSteps } from '@/domain/rates/fields/rateChoices'
import type { RateAgreement, SalaryHouse, SalaryScale } from '@/domain/records/rates'

type House = Partial<SalaryHouse>

const isPaidBy = ({ id }: House, rate: RateAgreement): boolean =>
  rate.type === 'SalaryHouse' && rate.salary_house_id === id

/** Whether the house has the scale and the step that were agreed. */
function hasScaleOf({ rate_type, scales }: House, { scale_key, scale_step }: RateAgreement): boolean {
  const scale = rate_type === 'Scales' && scales?.find(({ key }) => key === scale_key)
  if (!scale) return false
  return !scale.has_steps || (typeof scale_step === 'number' && listSteps({ scale }).includes(scale_step))
}

/** How many agreements and placements lose their rate when the house becomes as it is filled in. */
export function useLostScaleRates(house: SalaryHouse | undefined, next: House): number {
  const agreed = useAgreedRates(house?.rate_type === 'Scales')
  if (!house) return 0
  const isLost = (rate: RateAgreement) =>
    isPaidBy(house, rate) && hasScaleOf(house, rate) && !hasScaleOf(next, rate)
  return agreed.filter((rates) => rates.some(isLost)).length
}

/** Whether anybody is paid by the house, which its scales alone don't do. */
export function useIsAgreed(house: SalaryHouse | undefined): boolean {
  const agreed = useAgreedRates(house !== undefined)
  return !!house && agreed.some((rates) => rates.some((rate) => isPaidBy(house, rate)))
}

/** Gives what asks before a scale goes by which people are paid: nobody could be booked on it any more. */
export function useScaleRemoval(house: SalaryHouse | undefined) {
  const namespace = 'modules.salary-houses.form.scales.in-use'
  const t = useBundleTranslator(namespace)
  const agreed = useAgreedRates(house !== undefined)
  const confirm = useRemovalQuestion(namespace)
  return (scale: Partial<SalaryScale> | undefined): Promise<boolean> => {
    const { length: count } = agreed.filter((rates) =>
      rates.some((rate) => house && scale?.key && isPaidBy(house, rate) && rate.scale_key === scale.key),
    )
    return confirm(scale?.title, count ? [t('agreements', { count })] : [])
  }
}
