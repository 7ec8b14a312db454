/*
 * Lists jobs with quick filters above them. It is handed no jobs itself: `DataView` has to find
 * them in the providers around it, so this must be rendered inside a resource view for jobs. The
 * two props fetch nothing and merely decide which names are left out of the rows.
 */
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Client, Location } from '@/domain/records/people'
import type { Job } from '@/domain/records/shifts'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { QuickFilters } from '@/shell/dataviews/quickFilters/QuickFilters'
import { modelIcons } from '@/ui/icons/modelIcons'

interface JobsListProps {
  /** Whose jobs these are, which then goes without saying. */
  client?: Client
  /**
   * Outranks `client`: with a location both the client's and the location's name are hidden, with
   * a client alone just the client's.
   */
  location?: Location
}

/** The jobs around it. */
export const JobsList = ({ client, location }: JobsListProps) => (
  <>
    <QuickFilters />
    <DataView<Job>
      alwaysAs="List"
      attributes={attributes}
      hideAttributes={location ? ['client.name', 'location.name'] : client && ['client.name']}
      list={{
        itemIcon: ({ archived_at }) => (archived_at ? 'box' : modelIcons.job.icon),
        itemColor: ({ archived_at }) => (archived_at ? 'muted' : 'primary'),
      }}
      linkTo={({ id }) => staffRoutes.jobs.show(id).$}
    />
  </>
)

function OpenShiftCount({ row }: { row: Job }) {
  const word = useBundleTranslator('words')
  return word('x-open-shifts', { count: row.open_shifts?.length ?? 0 })
}

/**
 * A component of its own because `useI18n` is a hook, which the constant array below could not
 * call.
 */
const JobTitle = ({ row }: { row: Job }) => useI18n().tt(row.title)

/**
 * Kept outside the component, so the array is the same on each render. `JobsList` reads it only
 * when it renders, by which time the whole module has run.
 */
const attributes: DataViewAttribute<Job>[] = [
  { accessor: 'title', listRole: 'title', list: { render: JobTitle } },
  {
    accessor: 'role_id',
    dataType: 'roleId',
    listRole: 'meta',
    list: { hidden: ({ role }) => !role },
  },
  {
    accessor: 'client.name',
    listRole: 'meta',
    list: { ...modelIcons.client, hidden: ({ client }) => !client },
  },
  {
    accessor: 'location.name',
    listRole: 'meta',
    list: { ...modelIcons.location, hidden: ({ location }) => !location?.name },
  },
  {
    key: 'open_shifts',
    listRole: 'meta',
    list: { icon: 'calendar', render: OpenShiftCount, hidden: ({ open_shifts }) => !open_shifts?.length },
  },
]
