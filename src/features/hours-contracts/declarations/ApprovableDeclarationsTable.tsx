/*
 * Lists the parties that still have to approve declared hours, with the number and dates of the
 * shifts that wait for them. Each party from the hook becomes a row with a name, a count and a
 * first and last date, so that searching and sorting work on plain values. The data provider
 * shares these rows with the search field and the view, and a row links to the page where its
 * hours can be approved.
 */
import { useMemo } from 'react'
import {
  type ApprovableDeclarationsScope,
  useShiftsWithApprovableDeclarations,
} from '@/blocks/declarations/audit/useShiftsWithApprovableDeclarations'
import { formatShiftsDateRange } from '@/blocks/shifts/cells/recordHelpers'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { useColumns } from '@/domain/cells/useColumns'
import type { ApprovalParty } from '@/domain/declarations/approvableShifts'
import { UserType } from '@/domain/enums/people'
import { LocationLabel } from '@/domain/labels/LocationLabel'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import { UserLabel } from '@/domain/labels/UserLabel'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { SortBy } from '@/shell/dataviews/dataContext'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { QuickSearch } from '@/shell/dataviews/QuickSearch'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { FlexSpacer } from '@/ui/primitives/layout/FlexSpacer'
import { ToolbarRow } from '@/ui/table/ToolbarRow'
import { RefreshButton } from './RefreshButton'

/**
 * The added fields are derived from the party itself; both dates are missing when it has no
 * shifts.
 */
interface PartyRow extends ApprovalParty {
  display_name: string
  shift_count: number
  earliest_shift_date?: string
  latest_shift_date?: string
}

/**
 * Finds rows by the computed name, not by the users who approve.
 */
const searchedAttributes = ['display_name']
const longestWaitingFirst: SortBy = { attribute: 'earliest_shift_date', direction: 'asc' }

/** Where those who have to approve can do so; staff do it in their place. */
function getAuditPage({ type, location, worker }: ApprovalParty): string | undefined {
  // Staff comes first, so such a row leads to the general page even if it carries a location.
  // After that a location goes before a worker, and a party with neither gets no link.
  if (type === 'Staff') return staffRoutes.administration.auditDeclarations
  if (location) return staffRoutes.clients.locations.show(location.id).auditDeclarations
  return worker && staffRoutes.workers.show(worker.id).auditDeclarations
}

/** Who still has to approve declared hours. */
export function ApprovableDeclarationsTable(scope: ApprovableDeclarationsScope) {
  const nameOfWorker = useNameOfWorker()
  const { parties, isLoading, isFetching, error, refetch } = useShiftsWithApprovableDeclarations(scope)
  // Rows are rebuilt only when the parties or the naming function change, which keeps the records
  // stable for the provider between renders.
  const rows = useMemo(
    () =>
      parties.map((party): PartyRow => {
        // The map makes a new array, so sorting leaves the party's shifts as they were. Dates
        // written year first sort by time as plain text: 2026-03-12 and 2026-03-02 give the 2nd as
        // earliest and the 12th as latest.
        const dates = party.shifts.map(({ date }) => date).sort()
        // The name follows what the party has: a location's title, else the worker's name, else
        // 'Planner'.
        return {
          ...party,
          display_name: party.location
            ? getLocationTitle(party.location)
            : party.worker
              ? nameOfWorker(party.worker)
              : 'Planner',
          shift_count: party.shifts.length,
          earliest_shift_date: dates[0],
          latest_shift_date: dates.at(-1),
        }
      }),
    [parties, nameOfWorker],
  )
  // The attributes come from a hook called inside this JSX, so no early return or condition may be
  // put before it.
  return (
    <DataProvider
      records={rows}
      quickSearchAttributes={searchedAttributes}
      defaultSortBy={longestWaitingFirst}
      isLoading={isLoading}
      isFetching={isFetching}
      error={error}
      refetch={refetch}
    >
      <ToolbarRow padding={[2, 3]}>
        <QuickSearch />
        <FlexSpacer />
        <RefreshButton onRefresh={refetch} />
      </ToolbarRow>
      <DataView<PartyRow> attributes={usePartyAttributes()} linkTo={getAuditPage} />
    </DataProvider>
  )
}

function usePartyAttributes() {
  const { word, attr } = useI18n()
  const { locale } = useLocale()
  // One set of attributes serves both table and list: the table and list keys adjust each of them,
  // and listRole gives a place in the list.
  return useColumns<DataViewAttribute<PartyRow>>(
    () => [
      { accessor: 'type', dataType: UserType, listRole: 'label', table: { fixedWidth: 145 } },
      {
        accessor: 'display_name',
        listRole: 'title',
        table: {
          width: 2,
          // Chooses in the same order as display_name, so that the label shown matches the text
          // that is searched and sorted.
          render: ({ row: { location, worker, display_name } }) =>
            location ? (
              <LocationLabel location={location} showClient />
            ) : worker ? (
              <UserLabel user={worker.user} name={display_name} />
            ) : (
              display_name
            ),
        },
      },
      {
        accessor: 'users',
        disableSorting: true,
        table: { width: 2, render: ({ row }) => <Approvers {...row} /> },
      },
      {
        accessor: 'shift_count',
        listRole: 'meta',
        table: { fixedWidth: 100 },
        list: {
          icon: 'calendar',
          header: false,
          // The table shows the bare number under its header; the list has no header here, so the
          // word goes with it.
          render: ({ row }) => word('x-shifts', { count: row.shift_count }),
        },
      },
      { accessor: 'earliest_shift_date', dataType: 'date', table: { fixedWidth: 140 } },
      { accessor: 'latest_shift_date', dataType: 'date', table: { fixedWidth: 140 } },
      {
        key: 'dates',
        // Meant for the list only, where one range replaces the two date columns of the table. The
        // locale is a dependency of the columns because of this text.
        accessor: ({ shifts }) => formatShiftsDateRange(shifts, { locale }),
        listRole: 'meta',
        table: false,
        list: { icon: 'calendar-day', header: false },
      },
    ],
    [word, attr, locale],
  )
}

function Approvers({ type, users = [] }: ApprovalParty) {
  const { t } = useI18n('modules.declarations.shifts-with-approvable-declarations')
  // A client without users has nobody who can approve, so that is shown as a warning. Other types
  // without users just leave the cell empty.
  if (type === 'Client' && !users.length) {
    return <IconLabel icon="exclamation-triangle" color="danger" label={t('no-client-contact')} />
  }
  return (
    <Flex wrap gap={[1, 3]}>
      {users.map((user) => (
        <UserLabel key={user.id} user={user} />
      ))}
    </Flex>
  )
}
