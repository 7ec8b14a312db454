/*
 * Shows the alerts as a searchable table or list, the newest first, where each row links to the
 * page of its alert. The providers around the page hold the filter, the search and the sorting;
 * DataView draws the columns that useAlertAttributes describes. Most columns carry settings for
 * both views: widths for the table, icons and roles for the list.
 */
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import type { ShiftAlert } from '@/domain/records/shifts'
import { DataView } from '@/shell/dataviews/DataView'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { modelIcons } from '@/ui/icons/modelIcons'
import { ShiftAlertCreatedCell } from './ShiftAlertCreatedCell'

/** Every alert that was sent. */
export function ShiftAlertsIndexPage() {
  // The sorting goes by the created_at field of the record, not by the relative time that its cell
  // displays.
  return (
    <FilterProvider type="ShiftAlert">
      <ResourceViewProvider
        resource="shiftAlerts"
        quickSearchAttributes={['message']}
        defaultSortBy={{ attribute: 'created_at', direction: 'desc' }}
      >
        <Page type="Table">
          <DataView<ShiftAlert>
            attributes={useAlertAttributes()}
            table={{ showPageInfo: true }}
            list={{ itemIcon: modelIcons.shiftAlert.icon }}
            linkTo={({ id }) => staffRoutes.shifts.alerts.show(id)}
          />
        </Page>
      </ResourceViewProvider>
    </FilterProvider>
  )
}

/**
 * An alert that came without its recipients counts as 0 rather than failing on the length.
 */
const countRecipients = ({ recipients = [] }: ShiftAlert) => recipients.length

/**
 * The message is looked up under the current language, but rendered from the whole message object.
 * Both counts are derived, so their columns need a key of their own in place of a field name. The
 * translators and the locale are dependencies: without them the headers and the message path would
 * stay in the old language after a switch.
 */
function useAlertAttributes() {
  const { attr, word, tt } = useI18n()
  const { locale } = useLocale()
  return useColumns<DataViewAttribute<ShiftAlert>>(
    () => [
      { accessor: 'id', table: { fixedWidth: 80 } },
      {
        accessor: `message.${locale}`,
        header: attr('message'),
        // one that wasn't written in this language shows as it was
        render: ({ row }) => tt(row.message),
        listRole: 'title',
        table: { width: 3 },
      },
      {
        key: 'shift_count',
        header: word('shift_count'),
        // The accessor gives the bare number, so that 10 is more than 9; the words around it are
        // added by render alone.
        accessor: ({ shift_ids }) => shift_ids.length,
        render: ({ row }) => word('x-shifts', { count: row.shift_ids.length }),
        listRole: 'meta',
        list: { header: false, icon: modelIcons.shift.icon },
        table: { fixedWidth: 110 },
      },
      {
        key: 'worker_count',
        header: word('worker_count'),
        accessor: countRecipients,
        // Uses the same function as the accessor, so the text and the value behind it can't
        // differ.
        render: ({ row }) => word('x-workers', { count: countRecipients(row) }),
        listRole: 'meta',
        list: { header: false, icon: modelIcons.worker.icon },
        table: { fixedWidth: 140 },
      },
      {
        accessor: 'created_at',
        listRole: 'meta',
        render: ShiftAlertCreatedCell,
        list: { header: false },
        table: { minWidth: 180 },
      },
    ],
    [attr, word, tt, locale],
  )
}
