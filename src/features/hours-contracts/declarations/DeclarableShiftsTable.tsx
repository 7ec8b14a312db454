/*
 * Lists the workers who still have to declare shifts up to a chosen date, for all clients or
 * within the given client or location. The date is kept state and goes into the hook that supplies
 * the workers; those feed the search, the view and the export. One set of attributes describes the
 * columns for both the view and the export button.
 */
import { isString } from 'es-toolkit'
import { type ComponentProps, useMemo } from 'react'
import { useToday } from '@/core/dates/useToday'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { useColumns } from '@/domain/cells/useColumns'
import type { Location } from '@/domain/records/people'
import type { ApiDate } from '@/domain/records/values'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { buildColumns, DataView } from '@/shell/dataviews/DataView'
import type { SortBy } from '@/shell/dataviews/dataContext'
import { TableExportButton } from '@/shell/dataviews/export/TableExportButton'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { QuickSearch } from '@/shell/dataviews/QuickSearch'
import { useKeptState } from '@/shell/routes/useKeptState'
import { DateInput } from '@/ui/dates/DateInput'
import { modelIcons } from '@/ui/icons/modelIcons'
import { IconLink } from '@/ui/lists/IconLink'
import { Flex } from '@/ui/primitives/layout/Flex'
import { FlexSpacer } from '@/ui/primitives/layout/FlexSpacer'
import { ToolbarRow } from '@/ui/table/ToolbarRow'
import type { DeclarableWorker } from './declarableWorkers'
import { RefreshButton } from './RefreshButton'
import { type DeclarableShiftsScope, useDeclarableShifts } from './useDeclarableShifts'

/**
 * Takes the options of the data view along, except the attributes, which the table makes itself.
 */
interface DeclarableShiftsTableProps
  extends DeclarableShiftsScope,
    Omit<ComponentProps<typeof DataView<DeclarableWorker>>, 'attributes'> {}

/**
 * Paths into the display part of a worker, where the texts to search are ready made.
 */
const searchedAttributes = ['display.workerName', 'display.locationNames']
/**
 * Checks what was kept before it is used again. Null has to pass, because an emptied date is a
 * choice too; for the rest it only tests for text, not for a valid date.
 */
const isDateOrNone = (kept: unknown): kept is ApiDate | null => kept === null || isString(kept)
const byName: SortBy = { attribute: 'display.workerName', direction: 'asc' }

/** Who still has to declare worked shifts. */
export function DeclarableShiftsTable({ client, location, table, ...view }: DeclarableShiftsTableProps) {
  const { word } = useI18n()
  const today = useToday()
  // Undefined means that nobody has chosen yet, null that the date was emptied on purpose.
  const [chosenDate, setChosenDate] = useKeptState<ApiDate | null | undefined>(
    'until',
    undefined,
    isDateOrNone,
  )
  // Using ?? here would turn an emptied date back into today. Now undefined gives today, null
  // stays null and asks without a date, and '2026-03-10' is used as it is.
  const beforeDate = chosenDate === undefined ? today : chosenDate
  const { workers, isLoading, isFetching, error, refetch } = useDeclarableShifts({
    client,
    location,
    beforeDate,
  })
  const attributes = useDeclarableWorkerAttributes()
  // The export needs built columns rather than attributes; they are built again only when the
  // attributes change.
  const columns = useMemo(() => buildColumns(attributes), [attributes])
  // The order of the props on the view matters: a caller's linkTo replaces the default because
  // view is spread after it, while attributes, table and list come later and can't be replaced
  // through that spread.
  return (
    <DataProvider
      records={workers}
      quickSearchAttributes={searchedAttributes}
      defaultSortBy={byName}
      isLoading={isLoading}
      isFetching={isFetching}
      error={error}
      refetch={refetch}
    >
      <ToolbarRow wrap padding={[2, 3]}>
        <QuickSearch />
        <DateInput
          nullable
          beginLabel={word('through').toLowerCase()}
          aria-label={word('through')}
          value={beforeDate}
          onChange={setChosenDate}
        />
        <FlexSpacer />
        <RefreshButton onRefresh={refetch} />
        <TableExportButton columns={columns} filename="nog-niet-gedeclareerde-shifts" />
      </ToolbarRow>
      <DataView<DeclarableWorker>
        linkTo={({ id }) => staffRoutes.workers.show(id).declareShifts}
        {...view}
        attributes={attributes}
        table={table}
        list={{ itemIcon: modelIcons.worker.icon }}
      />
    </DataProvider>
  )
}

function useDeclarableWorkerAttributes() {
  const { t, word, attr } = useI18n('components.declarations.declarable-shifts-table')
  return useColumns<DataViewAttribute<DeclarableWorker>>(
    () => [
      {
        accessor: 'display.workerName',
        header: attr('worker_id'),
        listRole: 'title',
        table: {
          // Leads to the same page as the row itself, so the name also works as a link of its own.
          render: ({ row: { id, display } }) => (
            <IconLink icon={modelIcons.worker.icon} to={staffRoutes.workers.show(id).declareShifts}>
              {display.workerName}
            </IconLink>
          ),
        },
      },
      {
        key: 'locations',
        accessor: 'display.locationNames',
        header: attr('location_id'),
        listRole: 'meta',
        table: { width: 2, render: ({ row: { locations } }) => <LocationLinks locations={locations} /> },
        list: {
          icon: modelIcons.location.icon,
          header: false,
          // Plain text, as opposed to the links in the table, but with the same limit: three
          // locations are named, four become a count.
          render: ({ row: { locations, display } }) =>
            locations.length > maxLocations
              ? word('x-locations', { count: locations.length })
              : display.locationNames.join(', '),
        },
      },
      { accessor: 'display.shiftCount', header: t('number-of-shifts'), listRole: 'meta' },
      {
        // The titles are joined into one text. A function has no path to take a name from, so the
        // column gets its own key.
        accessor: ({ display }) => display.payoutMethodTitles.join(', '),
        key: 'payout-methods',
        header: t('payout-methods'),
        minWidth: 145,
      },
      {
        accessor: 'display.firstDate',
        header: t('first-date'),
        dataType: 'date',
        listRole: 'meta',
        table: { fixedWidth: 140 },
      },
      {
        accessor: 'display.lastDate',
        header: t('last-date'),
        dataType: 'date',
        listRole: 'meta',
        table: { fixedWidth: 140 },
      },
    ],
    [t, word, attr],
  )
}

/**
 * The highest number of locations still shown by name. It may stand below the code that uses it,
 * because that code runs at render time, after the module has loaded.
 */
const maxLocations = 3

function LocationLinks({ locations }: { locations: readonly Location[] }) {
  const { word } = useI18n()
  // Keeps a row from growing tall for a worker with many locations; the count is then plain text
  // without links.
  if (locations.length > maxLocations) return word('x-locations', { count: locations.length })
  // Each link goes to the declarable shifts of that location, unlike the rest of the row, which
  // leads to the worker.
  return (
    <Flex wrap gap={[1, 3]}>
      {locations.map((location) => (
        <IconLink
          key={location.id}
          icon={modelIcons.location.icon}
          to={staffRoutes.clients.locations.show(location.id).declarableShifts}
        >
          {getLocationTitle(location)}
        </IconLink>
      ))}
    </Flex>
  )
}
