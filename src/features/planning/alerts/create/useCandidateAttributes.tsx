/*
 * Describes the columns and list fields for the workers who can be called, each once for a table
 * and, where that differs, for a list. The hook ties them to the selected shifts and the language,
 * while the small components below draw the cells that need more than a value: how many shifts
 * someone can do, and why they were found. Those get the whole worker as `row` and keep no state
 * of their own.
 */
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { labelled } from '@/core/text/labelled'
import { useColumns } from '@/domain/cells/useColumns'
import { CommunicationChannel } from '@/domain/enums/communication'
import { PlanningWorkerCategory } from '@/domain/planning/planningWorker'
import { getPoolTypeColor, getPoolTypeIcon } from '@/domain/workers/useWorkerPools'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { MetaList } from '@/ui/lists/MetaList'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { EnumValueIcon } from '@/ui/primitives/EnumValueIcon'
import { IconLabel } from '@/ui/primitives/IconLabel'
import type { PlannedWorker } from '../../candidates/planningCandidates'
import { PlanningSortWorkersBy } from '../../candidates/sortWorkersBy'
import { AlertWorkerRateCell } from './AlertWorkerRateCell'
import { useSelectedAlertShifts } from './useSelectedAlertShifts'

/** What staff see of each worker whom they may call. */
export function useCandidateAttributes() {
  const { t, attr, word } = useI18n('modules.shift-alerts.create.worker-selection')
  const { formatAgo } = useLocale()
  const getOrderLabel = useEnumLabel(PlanningSortWorkersBy)
  // The rate is shown for the first selected shift only. With no shift selected this is undefined,
  // and the column is left out.
  const shiftId = useSelectedAlertShifts().shifts[0]?.id
  // The list is rebuilt only when one of the dependencies at the end changes, so whatever a new
  // column reads from the hook belongs there too.
  return useColumns<DataViewAttribute<PlannedWorker>>(
    () => [
      { key: 'worker', accessor: 'id', header: word('worker'), dataType: 'workerId', listRole: 'title' },
      {
        key: 'origin',
        listRole: 'tag',
        render: OriginIcon,
        table: { fixedWidth: 50 },
        list: { header: false, render: Origin },
      },
      shiftId !== undefined && {
        key: 'rate',
        header: attr('worker_rate'),
        listRole: 'meta',
        table: { fixedWidth: 120 },
        list: { icon: 'coins' },
        // A rate belongs to a worker and a shift together, so the cell gets both ids instead of a
        // value from the row.
        render: ({ row }) => <AlertWorkerRateCell workerId={row.id} shiftId={shiftId} />,
      },
      {
        key: 'distance',
        header: getOrderLabel('Distance'),
        accessor: ({ distance_to_location }) => distance_to_location,
        dataType: 'distance',
        listRole: 'meta',
        table: { fixedWidth: 100 },
        list: {
          icon: 'street-view',
          // Tests for undefined, so that a distance of 0 still shows.
          hidden: ({ distance_to_location }) => distance_to_location === undefined,
        },
      },
      {
        accessor: 'most_recent_received_shift_alert.created_at',
        header: t('previous-shift-alert'),
        listRole: 'meta',
        // A table keeps the cell of a worker without an alert, so it needs something to show for
        // it.
        render: ({ value }) => (value ? formatAgo(String(value)) : <EmptyValue />),
        table: { fixedWidth: 180 },
        list: {
          icon: 'bell',
          color: 'attention',
          // A list can leave the field out altogether for those who were never called.
          hidden: ({ most_recent_received_shift_alert: alert }) => !alert,
          // A list item has no column header above it, so the label goes into the text.
          render: ({ value }) => labelled(t('previous-shift-alert'), formatAgo(String(value))),
        },
      },
      {
        key: 'availability',
        header: word('availability'),
        listRole: 'meta',
        table: { fixedWidth: 100 },
        list: {
          header: false,
          // Someone with neither kind of shift would get an empty field. One unavailable shift is
          // enough to show it.
          hidden: ({ available_shift_ids, unavailable_shift_ids }) =>
            available_shift_ids.length + unavailable_shift_ids.length === 0,
        },
        render: Availability,
      },
      {
        key: 'channels',
        accessor: ({ shift_alert_preference }) => shift_alert_preference.channels,
        dataType: CommunicationChannel,
        listRole: 'meta',
      },
    ],
    [t, attr, word, formatAgo, getOrderLabel, shiftId],
  )
}

/**
 * Counts shifts, each kind with its own icon and colour. With 2 available and 1 unavailable both
 * numbers show; a count of 0 drops its item, so a worker without either gets an empty list.
 */
const Availability = ({ row }: { row: PlannedWorker }) => (
  <MetaList
    useColorForText
    items={[
      row.available_shift_ids.length > 0 && {
        key: 'available',
        icon: 'thumbs-up',
        color: 'success',
        label: row.available_shift_ids.length,
      },
      row.unavailable_shift_ids.length > 0 && {
        key: 'unavailable',
        icon: 'thumbs-down',
        color: 'danger',
        label: row.unavailable_shift_ids.length,
      },
    ]}
  />
)

/** Why a worker is in the list, where there is little room. */
function OriginIcon({ row: { is_manually_added_to_planning, categories } }: { row: PlannedWorker }) {
  const t = useBundleTranslator('modules.shift-alerts.create.worker-selection')
  // Being added by hand goes before any category, as staff want to recognise their own additions.
  // For the others only the first category fits here.
  return is_manually_added_to_planning ? (
    <IconGlyph icon="user-plus" color="attention" title={t('manually-added')} />
  ) : (
    <EnumValueIcon enumeration={PlanningWorkerCategory} value={categories[0]} />
  )
}

/** Why a worker is in the list. */
function Origin({
  row: { is_manually_added_to_planning, worker_pools, categories },
}: {
  row: PlannedWorker
}) {
  const t = useBundleTranslator('modules.shift-alerts.create.worker-selection')
  const getLabel = useEnumLabel(PlanningWorkerCategory)
  // The pools and the category of someone who was added by hand are not shown, as they aren't why
  // the worker is here.
  if (is_manually_added_to_planning) {
    return <IconLabel icon="user-plus" color="attention" label={t('manually-added')} />
  }
  // May be undefined when a worker has no categories; the item below is then left out and only the
  // pools remain.
  const [category] = categories
  // All pools come first, then the one category. Pools use their id as key, so two pools with the
  // same title remain separate items.
  return (
    <MetaList
      items={[
        ...worker_pools.map((pool) => ({
          key: pool.id,
          icon: toIconName(getPoolTypeIcon(pool)),
          color: getPoolTypeColor(pool),
          label: pool.title,
        })),
        category && {
          key: 'category',
          icon: toIconName(PlanningWorkerCategory.enum[category].icon),
          label: getLabel(category),
        },
      ]}
    />
  )
}
