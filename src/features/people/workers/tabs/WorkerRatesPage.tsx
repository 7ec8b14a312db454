/*
 * Shows the rate agreements of one worker in full-width, collapsible cards. The worker's own rates
 * are always there, while those for clients depend on useShowsClientRates. Both cards use the same
 * list and differ in the model type they ask for.
 */
import { RateAgreementsList } from '@/blocks/rates/RateAgreementsList'
import { useShowsClientRates } from '@/blocks/rates/useShowsClientRates'
import { useI18n } from '@/core/i18n/useI18n'
import type { Worker } from '@/domain/records/people'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'

/** What a worker earns, and what clients pay for this worker. */
export function WorkerRatesPage({ worker }: { worker: Worker }) {
  const { t, word } = useI18n('modules.worker.rates.grid')
  // Decided per worker; when false, the whole second card is left out, so no empty heading
  // remains.
  const showsClientRates = useShowsClientRates({ worker })
  return (
    <DashboardGrid>
      <DashboardGridItem
        size="fullWidth"
        icon="coins"
        title={t('worker-rate-agreements')}
        collapsible
        unpadded
      >
        <RateAgreementsList modelType="WorkerRateAgreement" worker={worker} />
      </DashboardGridItem>
      {showsClientRates && (
        <DashboardGridItem
          size="fullWidth"
          icon="coins"
          title={word('client-rate-agreements')}
          collapsible
          unpadded
        >
          <RateAgreementsList modelType="ClientRateAgreement" worker={worker} />
        </DashboardGridItem>
      )}
    </DashboardGrid>
  )
}
