// The staff's pages of declared hours.
import { difference, uniq } from 'es-toolkit/array'
import { DeclarationsAudit } from '@/blocks/declarations/audit/DeclarationsAudit'
import { DeclaredShiftsByMonth } from '@/blocks/declarations/declared/DeclaredShiftsByMonth'
import { UnreadShifts } from '@/blocks/declarations/declared/UnreadShifts'
import { useApiQuery } from '@/core/actions/useApiQuery'
import { filterFromObject } from '@/core/filter/query'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { usePageRoute } from '@/core/routes/pageRoute'
import { parseIdList } from '@/core/routes/paths'
import { useSyncModels } from '@/core/store/readers'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { Declaration } from '@/domain/records/shifts'
import { Page } from '@/shell/page/Page'
import { ApprovableDeclarationsTable } from './ApprovableDeclarationsTable'
import { DeclarableShiftsTable } from './DeclarableShiftsTable'

/**
 * Page information is switched on here only; the tabs below reuse the same table for one client or
 * location without it.
 */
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

// an import makes thousands of them: only those in view are drawn
const wholeList = { inline: false, table: { showTotals: false }, list: { totalsItem: undefined } }

/** The shifts of the declarations that the address names. */
export function ViewDeclarationsPage() {
  const t = useBundleTranslator('components.declarations.declared-shifts')
  // Outside a route, or without ids in the address, an empty text is parsed instead of undefined.
  const ids = parseIdList(usePageRoute()?.match.params.ids ?? '')
  // The store answers at once, but only for the declarations it holds; what it lacks is worked out
  // next.
  const stored = useSyncModels('declarations', ids)
  // Asked for 1 and 2 while the store holds 1, this leaves 2. That remainder decides whether a
  // request is made at all, and until it has data the page shows the unread state instead of a
  // list that is short of shifts.
  const otherIds = difference(
    ids,
    stored.map(({ id }) => id),
  )
  // an import can be about work of long ago, which the store lacks
  const { records: others = [], ...query } = useApiQuery<Declaration>(
    '/resources/declarations',
    { filter: filterFromObject({ id: otherIds }), pageSize: 10_000 },
    { enabled: otherIds.length > 0 },
  )
  // Several declarations can belong to one shift, which must be listed once. Stored declarations
  // come first, then the ones that were read, so the ids follow that order and not the order in
  // the address.
  const shiftIds = uniq([...stored, ...others].map(({ shift_id }) => shift_id))
  return (
    <Page type="Table">
      {otherIds.length && !query.data ? (
        <UnreadShifts {...query} message={t('loading')} />
      ) : (
        <DeclaredShiftsByMonth shiftIds={shiftIds} hideMonths tableProps={wholeList} />
      )}
    </Page>
  )
}

export const ClientDeclarableShiftsTab = ({ client }: { client: Client }) => (
  <DeclarableShiftsTable client={client} />
)

/**
 * Each row would name the same location here, so that attribute is hidden.
 */
export const LocationDeclarableShiftsTab = ({ location }: { location: Location }) => (
  <DeclarableShiftsTable location={location} hideAttributes={['locations']} />
)

export const ClientAuditTab = ({ client }: { client: Client }) => (
  <DeclarationsAudit client={client} userType="Client" />
)

/**
 * A location is audited with the user type of a client, as in the client's own tab; only the
 * record that narrows the audit differs.
 */
export const LocationAuditTab = ({ location }: { location: Location }) => (
  <DeclarationsAudit location={location} userType="Client" />
)

export const WorkerAuditTab = ({ worker }: { worker: Worker }) => (
  <DeclarationsAudit worker={worker} userType="Worker" />
)
