// The staff's pages of declared hours.
import { uniq } from 'es-toolkit/array'
import { DeclarationsAudit } from '@/blocks/declarations/audit/DeclarationsAudit'
import { DeclaredShiftsByMonth } from '@/blocks/declarations/declared/DeclaredShiftsByMonth'
import { usePageRoute } from '@/core/routes/pageRoute'
import { parseIdList } from '@/core/routes/paths'
import { useSyncModels } from '@/core/store/readers'
import type { Client, Location, Worker } from '@/domain/records/people'
import { Page } from '@/shell/page/Page'
import { ApprovableDeclarationsTable } from './ApprovableDeclarationsTable'
import { DeclarableShiftsTable } from './DeclarableShiftsTable'

export const DeclarableShiftsPage = () => (
  <Page type="Table">
    <DeclarableShiftsTable table={{ showPageInfo: true }} />
  </Page>
)

export const ApprovableDeclarationsPage = () => (
  <Page type="Table">
    <ApprovableDeclarationsTable />
  </Page>
)

export const AuditDeclarationsPage = () => (
  <Page type="Table">
    <DeclarationsAudit userType="Staff" />
  </Page>
)

const withoutTotals = { table: { showTotals: false }, list: { totalsItem: undefined } }

/** The shifts of the declarations that the address names. */
export function ViewDeclarationsPage() {
  const ids = parseIdList(usePageRoute()?.match.params.ids ?? '')
  const shiftIds = uniq(useSyncModels('declarations', ids).map(({ shift_id }) => shift_id))
  return (
    <Page type="Table" scroll>
      <DeclaredShiftsByMonth shiftIds={shiftIds} hideMonths tableProps={withoutTotals} />
    </Page>
  )
}

export const ClientDeclarableShiftsTab = ({ client }: { client: Client }) => (
  <DeclarableShiftsTable client={client} />
)

export const LocationDeclarableShiftsTab = ({ location }: { location: Location }) => (
  <DeclarableShiftsTable location={location} hideAttributes={['locations']} />
)

export const ClientAuditTab = ({ client }: { client: Client }) => (
  <DeclarationsAudit client={client} userType="Client" />
)

export const LocationAuditTab = ({ location }: { location: Location }) => (
  <DeclarationsAudit location={location} userType="Client" />
)

export const WorkerAuditTab = ({ worker }: { worker: Worker }) => (
  <DeclarationsAudit worker={worker} userType="Worker" />
)
