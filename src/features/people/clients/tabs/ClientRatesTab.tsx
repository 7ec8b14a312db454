/*
 * Lays out the rate data of one client as cards in a grid. The client rate agreements come first,
 * but only if a hook says that they are to be shown; worker rate agreements, margin formulas and
 * salary houses are there regardless. The lists get the client and find their own records.
 */
import { MarginFormulasList } from '@/blocks/rates/MarginFormulasList'
import { RateAgreementsList } from '@/blocks/rates/RateAgreementsList'
import { SalaryHousesList } from '@/blocks/rates/SalaryHousesList'
import { useShowsClientRates } from '@/blocks/rates/useShowsClientRates'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import type { Client } from '@/domain/records/people'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'

/** What a client pays, what workers earn there, and the rules by which one follows from the other. */
export function ClientRatesTab({ client }: { client: Client }) {
  const { t, word } = useI18n('modules.client-rates.grid')
  const showsClientRates = useShowsClientRates({ client })
  // Goes through the synced margin formulas without narrowing them to this client, so a single one
  // that starts from the worker rate is enough. Without formulas the result is false.
  const someFollowWages = useSyncResource('marginFormulas').some(
    ({ source_rate }) => source_rate === 'WorkerRate',
  )
  // The message about counting from the client rate sits within the first card, so it needs both
  // conditions and never appears when that card is hidden.
  return (
    <DashboardGrid>
      {showsClientRates && (
        <DashboardGridItem
          size="fullWidth"
          icon="coins"
          title={t('client-rate-agreements')}
          collapsible
          unpadded
        >
          {someFollowWages && (
            <InfoMessage unimportant message={t('counts-from-client-rate')} padding={[1, 3]} />
          )}
          <RateAgreementsList modelType="ClientRateAgreement" client={client} />
        </DashboardGridItem>
      )}
      <DashboardGridItem
        size="fullWidth"
        icon="coins"
        title={t('worker-rate-agreements')}
        collapsible
        unpadded
      >
        <RateAgreementsList modelType="WorkerRateAgreement" client={client} height={400} showQuickSearch />
      </DashboardGridItem>
      <DashboardGridItem
        icon={modelIcons.marginFormula.icon}
        title={word('margin-formulas')}
        collapsible
        unpadded
      >
        <MarginFormulasList client={client} />
      </DashboardGridItem>
      <DashboardGridItem
        icon={modelIcons.salaryHouse.icon}
        title={word('salary-houses')}
        collapsible
        unpadded
      >
        <SalaryHousesList client={client} />
      </DashboardGridItem>
    </DashboardGrid>
  )
}
