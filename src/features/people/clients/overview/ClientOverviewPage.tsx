/*
 * Puts together the dashboard of one client. Whether the client is still unverified decides the
 * make-up: if so, the verification card leads and the statistics are left out, otherwise the cards
 * for waiting contacts take the first place. The locations are read here and not in their list,
 * because their number decides whether their card is there at all.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Client } from '@/domain/records/people'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { ScrollBox } from '@/ui/primitives/layout/ScrollBox'
import { ClientVerificationCard } from '../verification/ClientVerificationCard'
import { useClientVerificationState } from '../verification/useClientVerificationState'
import { WaitingContactCards } from '../verification/WaitingContactCards'
import { ActiveRequestsCard } from './ActiveRequestsCard'
import { ClientInfoCard } from './ClientInfoCard'
import { ClientStatisticsCard } from './ClientStatisticsCard'
import { LocationsList } from './LocationsList'

/** Who a client is, and what is going on there. */
export function ClientOverviewPage({ client }: { client: Client }) {
  const { word } = useI18n()
  const { clientIsUnverified } = useClientVerificationState(client)
  // those within the client don't know their address
  const locations = useSyncFilteredModels('locations', { client_id: client.id })
  // The client goes along to the locations list so that a location with neither a name nor a
  // client record still gets a title. The locations card is dropped when there are none, whereas
  // the requests card stays even without requests.
  return (
    <DashboardGrid>
      {clientIsUnverified ? (
        <ClientVerificationCard client={client} />
      ) : (
        <WaitingContactCards client={client} />
      )}
      <ClientInfoCard client={client} />
      {!clientIsUnverified && <ClientStatisticsCard client={client} />}
      {locations.length > 0 && (
        <DashboardGridItem
          title={word('locations')}
          icon={modelIcons.location.icon}
          count={locations.length}
          unpadded
        >
          <ScrollBox height={400}>
            <LocationsList
              locations={locations}
              client={client}
              uri={(id) => staffRoutes.clients.locations.show(id).$}
            />
          </ScrollBox>
        </DashboardGridItem>
      )}
      <ActiveRequestsCard client={client} />
    </DashboardGrid>
  )
}
