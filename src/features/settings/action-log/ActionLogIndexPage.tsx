/*
 * Lists action runs in a table, newest start first, with a link from each row to the run's own
 * page. The providers supply filters and rows of 100 a page, and useAttributes describes the
 * columns. The request includes startedByUser because RunStarter takes a run with an id but no
 * user for the work of a deleted user.
 */
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import type { ActionLog } from '@/domain/records/messages'
import { ApiResourceViewProvider } from '@/shell/dataviews/ApiResourceViewProvider'
import { DataView } from '@/shell/dataviews/DataView'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { QuickFilters } from '@/shell/dataviews/quickFilters/QuickFilters'
import { Page } from '@/shell/page/Page'
import { modelIcons } from '@/ui/icons/modelIcons'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { shortenActionClass } from './actionLogEntry'
import { RunStarter } from './RunStarter'

/** All that the platform was told to do, or did by itself. */
export const ActionLogIndexPage = () => (
  <FilterProvider type="ActionLog">
    <ApiResourceViewProvider
      uri="/resources/action_log"
      options={{ include: ['startedByUser'], pageSize: 100 }}
      defaultSortBy={{ attribute: 'started_at', direction: 'desc' }}
    >
      <Page type="Table">
        <QuickFilters />
        <DataView<ActionLog>
          attributes={useAttributes()}
          linkTo={({ id }) => staffRoutes.settingsCustom.actionLog.show(id)}
        />
      </Page>
    </ApiResourceViewProvider>
  </FilterProvider>
)

/**
 * Folds outcome and time into one cell: a run that started at 10:00 and failed at 10:05 shows the
 * danger icon with 10:05. Only a run with neither outcome shows its start.
 */
function RunStatus({ row: { failed_at, completed_at, started_at } }: { row: ActionLog }) {
  const { formatDateTime } = useLocale()
  if (failed_at) {
    return <IconLabel icon="exclamation-triangle" color="danger" label={formatDateTime(failed_at)} />
  }
  return completed_at ? (
    <IconLabel icon="check-circle" color="success" label={formatDateTime(completed_at)} />
  ) : (
    <IconLabel icon="hourglass-half" color="primary" label={formatDateTime(started_at)} />
  )
}

/**
 * Called in the page's own render, above the providers it returns, so it can't read their context.
 */
function useAttributes() {
  const { attr } = useI18n()
  return useColumns<DataViewAttribute<ActionLog>>(
    () => [
      { accessor: 'id', table: { fixedWidth: 80 } },
      {
        accessor: 'action_class',
        listRole: 'title',
        width: 3,
        // Only the label is shortened; the row keeps its full class name.
        render: ({ row }) => (
          <IconLabel icon={modelIcons.action.icon} color="tertiary" label={shortenActionClass(row)} />
        ),
      },
      {
        accessor: 'started_at',
        header: attr('status'),
        listRole: 'meta',
        list: { header: false },
        table: { fixedWidth: 220 },
        render: RunStatus,
      },
      {
        accessor: 'started_by_user_id',
        listRole: 'meta',
        list: { header: false },
        width: 2,
        render: ({ row }) => <RunStarter run={row} />,
      },
    ],
    [attr],
  )
}
