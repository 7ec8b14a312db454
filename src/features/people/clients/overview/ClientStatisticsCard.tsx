/*
 * Sums up a client's open and booked shifts in a card with two rows. The synced shifts and today's
 * date go through one summary function, and its results feed the titles and the details under
 * them. The rows differ in reach: only the booked one is held to the current ISO week.
 */
import { useMemo } from 'react'
import { formatShiftsDateRange } from '@/blocks/shifts/cells/recordHelpers'
import { parseDate } from '@/core/dates/parse'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import type { Client } from '@/domain/records/people'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { List } from '@/ui/lists/List'
import { summarizeClientShifts } from './clientFigures'

/** How much work a client has. */
export function ClientStatisticsCard({ client }: { client: Client }) {
  const { t, word } = useI18n('components.clients.statistics')
  const { locale } = useLocale()
  // Both statuses are asked for at once and parted again by the summary. Without Booked here the
  // second row would stay at zero.
  const shifts = useSyncFilteredModels('shifts', { client_id: client.id, status: ['Open', 'Booked'] })
  const today = useToday()
  // The date is parsed inside the memo, since a Date made on each render would be a new object
  // and, as a dependency, would defeat it. Three booked shifts of two workers this week give 3 in
  // the title and 2 for the workers.
  const { open, openLocations, booked, bookedWorkers } = useMemo(
    () => summarizeClientShifts(shifts, parseDate(today)),
    [shifts, today],
  )
  return (
    <DashboardGridItem title={t('title', { name: client.name })} icon="chart-pie-alt" collapsible unpadded>
      <List
        items={[
          {
            key: 'open',
            icon: 'star',
            color: 'primary',
            title: t('open-shifts', { count: open.length }),
            meta: open.length
              ? [
                  { key: 'period', icon: 'calendar', label: formatShiftsDateRange(open, { locale }) },
                  {
                    key: 'locations',
                    icon: modelIcons.location.icon,
                    label: word('x-locations', { count: openLocations }),
                  },
                ]
              : [],
          },
          {
            key: 'booked',
            ...modelIcons.booking,
            title: t('booked-shifts-this-week', { count: booked.length }),
            meta: booked.length
              ? [
                  {
                    key: 'workers',
                    icon: modelIcons.worker.icon,
                    label: word('x-workers', { count: bookedWorkers }),
                  },
                ]
              : [],
          },
        ]}
      />
    </DashboardGridItem>
  )
}
