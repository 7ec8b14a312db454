import { toApiDate } from '@/core/dates/parse'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import type { RateAgreement, SalaryHouse, SalaryScale } from '@/domain/records/rates'
import { dayOf } from '@/domain/validity'

/** Gives how many agreements and placements pay by a scale of the house; without a key by any of them. */
export function useScaleUsage(house: SalaryHouse | undefined): (scaleKey?: string) => number {
  const workerRateAgreements = useOptionalSyncResource(house && 'workerRateAgreements')
  const clientRateAgreements = useOptionalSyncResource(house && 'clientRateAgreements')
  const placements = useOptionalSyncResource(house && 'placements')
  return (scaleKey) => {
    const today = toApiDate(new Date())
    const isUser = (rate: RateAgreement | null | undefined) =>
      rate?.type === 'SalaryHouse' &&
      rate.salary_house_id === house?.id &&
      (!scaleKey || rate.scale_key === scaleKey)
    return [
      ...[...workerRateAgreements, ...clientRateAgreements].map(({ valid_through, rate }) => ({
        valid_through,
        rates: [rate],
      })),
      ...placements.map(({ valid_through, settings }) => ({
        valid_through,
        rates: [settings.rate_agreement_for_worker, settings.rate_agreement_for_client],
      })),
    ].filter(
      ({ valid_through, rates }) => !(valid_through && dayOf(valid_through) < today) && rates.some(isUser),
    ).length
  }
}

/** Gives what asks before a scale goes by which people are paid: nobody could be booked on it any more. */
export function useScaleRemoval(house: SalaryHouse | undefined) {
  const t = useBundleTranslator('modules.salary-houses.form.scales.in-use')
  const countUses = useScaleUsage(house)
  const feedback = useFeedback()
  return async (scale: Partial<SalaryScale> | undefined): Promise<boolean> => {
    const count = scale?.key ? countUses(scale.key) : 0
    if (!count) return true
    const answer = await feedback?.showDialog({
      title: t('title', { title: scale?.title }),
      message: [t('agreements', { count }), t('question')].join('\n\n'),
      buttons: ['Yes', 'No'],
    })
    return answer === true
  }
}
