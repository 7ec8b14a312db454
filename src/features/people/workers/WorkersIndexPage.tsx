/*
 * Shows the agency's workers in a table with search, filters and saved views. Three nested
 * providers, for views, filters and the worker records, surround the page, so the table and the
 * filter sidebar sit inside the same context. The columns come from useWorkerAttributes, which
 * mixes plain fields with figures worked out per worker, such as the number of worked shifts and
 * the date of the next one.
 */
import { useToday } from '@/core/dates/useToday'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import { LaborRelation } from '@/domain/enums/people'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import type { Worker } from '@/domain/records/people'
import { countWorkedShifts, findNextShiftDate } from '@/domain/relationships/workerFigures'
import { useLaborRelations } from '@/domain/store/tenantSettings'
import { DataView } from '@/shell/dataviews/DataView'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { FiltersSidebar } from '@/shell/dataviews/filterEditors/FiltersSidebar'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { ViewsProvider } from '@/shell/views/ViewsProvider'
import { WorkerRolesCell } from './WorkerRolesCell'

/**
 * Names and email belong to the user behind a worker, hence the "user." paths; id and company_name
 * are the worker's own.
 */
const quickSearchAttributes = [
  ...['id', 'company_name', 'user.email'],
  ...['user.first_name', 'user.last_name_prefix', 'user.last_name'],
]

/** All workers of the agency. */
export function WorkersIndexPage() {
  const { t } = useI18n('staff')
  const addAction = {
    key: 'add',
    icon: 'plus',
    label: t('workers.add'),
    uri: staffRoutes.workers.create,
  } as const
  return (
    <ViewsProvider type="Worker">
      <FilterProvider type="Worker">
        <ResourceViewProvider
          resource="workers"
          quickSearchAttributes={quickSearchAttributes}
          defaultSortBy={{ attribute: 'user.last_name', direction: 'asc' }}
        >
          <Page type="Table" title={t('page-titles.workers>all')} actions={[addAction]}>
            <DataView<Worker>
              attributes={useWorkerAttributes()}
              table={{ showPageInfo: true }}
              linkTo={({ id }) => staffRoutes.workers.show(id).overview}
            />
            <FiltersSidebar />
          </Page>
        </ResourceViewProvider>
      </FilterProvider>
    </ViewsProvider>
  )
}

/**
 * The column's value is only the first name, while the cell shows the whole label of the worker.
 */
const NameCell = ({ row }: { row: Worker }) => <WorkerLabel worker={row} />

/**
 * This is a component because it calls a hook. It puts the count into words for the list, whereas
 * the table column has no render of its own and relies on the accessor's number.
 */
const WorkedShifts = ({ row }: { row: Worker }) =>
  useI18n().word('x-worked-shifts', { count: countWorkedShifts(row) })

function useWorkerAttributes() {
  const { t, attr, tt } = useI18n('staff.workers')
  const today = useToday()
  // The column for labor relations needs at least two of them: with 0 or 1 the entry below is
  // false instead of a column.
  const hasSeveralLaborRelations = useLaborRelations().length > 1
  return useColumns<DataViewAttribute<Worker>>(
    () => [
      {
        accessor: 'user.first_name',
        header: attr('name'),
        listRole: 'title',
        table: { minWidth: 180 },
        render: NameCell,
      },
      {
        accessor: 'company_name',
        listRole: 'meta',
        list: { icon: 'building', hidden: ({ company_name }) => !company_name },
      },
      { accessor: 'address.city' },
      {
        key: 'worked-shifts',
        accessor: countWorkedShifts,
        header: t('worked-shifts'),
        listRole: 'meta',
        table: { fixedWidth: 100 },
        list: { icon: 'calendar', header: false, render: WorkedShifts },
      },
      {
        key: 'next-shift',
        // The result depends on the current day, so today has to stay in the dependency list;
        // otherwise the column would keep counting from the day it was first built.
        accessor: (worker) => findNextShiftDate(worker, today),
        header: t('next-shift'),
        dataType: 'date',
        table: { fixedWidth: 105 },
      },
      hasSeveralLaborRelations && {
        accessor: 'labor_relations',
        dataType: LaborRelation,
        listRole: 'meta',
        table: { fixedWidth: 150 },
      },
      {
        key: 'roles',
        // The value is text with the titles in their stored order, so roles Kok and Bar give "Kok,
        // Bar" and a worker without roles gives an empty string. It holds all titles even where
        // WorkerRolesCell shows just a count.
        accessor: ({ roles = [] }) => roles.map(({ title }) => tt(title)).join(', '),
        header: attr('roles'),
        table: { minWidth: 175 },
        render: WorkerRolesCell,
      },
    ],
    [t, attr, tt, today, hasSeveralLaborRelations],
  )
}
