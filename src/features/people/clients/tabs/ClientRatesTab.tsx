import { MarginFormulasList } from '@/blocks/rates/MarginFormulasList'
import { RateAgreementsList } from '@/blocks/rates/RateAgreementsList'
import { SalaryHousesList } from '@/blocks/rates/SalaryHousesList'
import { useRulesOfContext } from '@/blocks/rates/useRulesOfContext'
import { useShowsClientRates } from '@/blocks/rates/useShowsClientRates'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { useListJoiner } from '@/core/titles/useListJoiner'
import type { Client } from '@/domain/records/people'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'

/** What a client pays, what workers earn there, and the rules by which one follows from the other. */
export function ClientRatesTab({ client }: { client: Client }) {
  const { t, word } = useI18n('modules.client-rates.grid')
  const showsClientRates = useShowsClientRates({ client })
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
          <FollowingPricesMessage client={client} />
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

/** Much of the work may be at other prices than those that are agreed with the client. */
function FollowingPricesMessage({ client }: { client: Client }) {
  const t = useBundleTranslator('modules.client-rates.grid')
  const joinList = useListJoiner()
  const titles = useRulesOfContext(useSyncResource('marginFormulas'), { client })
    .filter(({ source_rate }) => source_rate === 'WorkerRate')
    .map(({ title }) => title)
  if (!titles.length) return null
  const message = t('price-follows', { count: titles.length, formulas: joinList(titles) })
  return <InfoMessage unimportant message={message} padding={[1, 3]} />
}
