/*
 * Sums up the selected shifts in three cards: their number and dates, their workers and their
 * locations. It takes the records from the data context and the selected ids from the selection,
 * so it has to stand inside the providers of both. Workers and locations are looked up by the ids
 * on the shifts, and their names are cut to a short list.
 */
import { uniq } from 'es-toolkit'
import { formatShiftsDateRange } from '@/blocks/shifts/cells/recordHelpers'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModels } from '@/core/store/readers'
import { useNameOfLocation, useNameOfWorker } from '@/domain/labels/namesakes'
import type { Shift } from '@/domain/records/shifts'
import { useDataContext } from '@/shell/dataviews/dataContext'
import { CardList } from '@/shell/dataviews/list/CardList'
import { useSelection } from '@/shell/dataviews/table/useSelection'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { MetaItem } from '@/ui/lists/MetaList'

/** So many names are listed. */
const mostNames = 5

/** What the selected of the shifts around it come to. */
export function ShiftSelectionSummary() {
  const word = useBundleTranslator('words')
  const { locale } = useLocale()
  const { selection } = useSelection()
  const nameOfWorker = useNameOfWorker()
  const nameOfLocation = useNameOfLocation()
  // A set keeps the filter below quick when many shifts are selected.
  const selected = new Set(selection)
  // Without a data context the list is empty, and the cards show counts of zero. A selected id
  // that has no record here doesn't count.
  const shifts = (useDataContext<Shift>()?.records ?? []).filter(({ id }) => selected.has(id))
  // Several shifts can share a worker, so each id is asked for once: shifts of workers 4, 4 and 7
  // ask for 4 and 7.
  const workers = useSyncModels('workers', uniq(shifts.map(({ worker_id }) => worker_id)))
  const locations = useSyncModels('locations', uniq(shifts.map(({ location_id }) => location_id)))

  // Seven names give five and an item for 2 more; exactly five give no such item. The index is the
  // key because two names may be the same.
  const listNames = (names: readonly string[]): MetaItem[] => [
    ...names.slice(0, mostNames).map((label, index) => ({ key: index, label })),
    ...(names.length > mostNames
      ? [
          {
            key: 'more',
            icon: 'ellipsis-h' as const,
            label: word('x-more', { count: names.length - mostNames }),
          },
        ]
      : []),
  ]
  // The titles count the models that were found, also those whose names are cut from the list.
  return (
    <CardList
      margin={0}
      items={[
        {
          key: 'shifts',
          icon: 'calendar',
          title: word('x-shifts', { count: shifts.length }),
          meta: [{ key: 'dates', icon: 'calendar', label: formatShiftsDateRange(shifts, { locale }) }],
        },
        {
          key: 'workers',
          ...modelIcons.worker,
          title: word('x-workers', { count: workers.length }),
          meta: listNames(workers.map(nameOfWorker)),
        },
        {
          key: 'locations',
          ...modelIcons.location,
          title: word('x-locations', { count: locations.length }),
          meta: listNames(locations.map(nameOfLocation)),
        },
      ]}
    />
  )
}
