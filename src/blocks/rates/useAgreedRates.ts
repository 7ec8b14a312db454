/*
 * Gathers agreed rates from worker agreements, client agreements and placements, one inner list
 * per record, and leaves out records whose last day has passed.
 */
import { toApiDate } from '@/core/dates/parse'
import { useOptionalSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import type { RateAgreement } from '@/domain/records/rates'
import { dayOf } from '@/domain/validity'

/** The rates of each agreement and placement that hasn't ended; none until they are asked for. */
export function useAgreedRates(isAsked: boolean): RateAgreement[][] {
  const workerRateAgreements = useOptionalSyncResource(isAsked ? 'workerRateAgreements' : null)
  const clientRateAgreements = useOptionalSyncResource(isAsked ? 'clientRateAgreements' : null)
  const placements = useOptionalSyncResource(isAsked ? 'placements' : null)
  const today = toApiDate(new Date())
  // A record whose last day is today still counts, and one without a last day never ends.
  const lasts = ({ valid_through }: { valid_through?: string | null }) =>
    !valid_through || dayOf(valid_through) >= today
  // An agreement gives a list of one rate, a placement a list of up to two.
  return [
    ...[...workerRateAgreements, ...clientRateAgreements].filter(lasts).map(({ rate }) => [rate]),
    ...placements
      .filter(lasts)
      .map(({ settings }) =>
        compact([settings.rate_agreement_for_worker, settings.rate_agreement_for_client]),
      ),
  ]
}
