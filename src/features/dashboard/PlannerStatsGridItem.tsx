/*
 * Shows the agency's figures for today as five cards: open places, people at work, new shifts, new
 * workers and reactions. Synced shifts, optations and workers go into summarizeToday, and its
 * counts go into the translated labels. The day is read from the clock at each draw, so the item
 * has to be drawn again to notice that midnight has passed.
 */
import { useMemo } from 'react'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResources } from '@/core/store/readers'
import { useTenant } from '@/core/tenant/context'
import { CardList } from '@/shell/dataviews/list/CardList'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { summarizeToday } from './todayFigures'

/** The agency's day in figures. */
export function PlannerStatsGridItem() {
  const { t, word } = useI18n('staff.dashboard.today')
  const { tenant } = useTenant()
  const resources = useSyncResources('shifts', 'optations', 'workers')
  // As text, the day is the same value for each draw on one day. A Date would be a new object
  // every time and make the memo below useless.
  const today = toApiDate(new Date())
  // The text becomes a Date only in here. The figures are worked out anew when a record changes or
  // the day does: draws at 22:00 and 23:00 on 31 December share a result, one at 07:00 on 1
  // January does not.
  const { open, atWork, createdToday, newWorkers, reactions } = useMemo(
    () => summarizeToday(resources, parseDate(today)),
    [resources, today],
  )
  // Open figures count places, so one open shift for 3 workers adds 3. Today and tomorrow can fall
  // within this week as well, so the parts are not meant to add up to the number in the title: 5
  // open places may show as 3 for today, 1 for tomorrow and 4 for this week.
  return (
    <DashboardGridItem
      title={t('title', { agency: tenant.name })}
      icon="chart-pie-alt"
      size="medium"
      collapsible
      unpadded
    >
      <CardList
        items={[
          {
            key: 'open',
            icon: 'calendar-star',
            color: 'primary',
            title: t('open', { count: open.positions }),
            meta: [
              {
                key: 'locations',
                label: word('x-locations', { count: open.locations }),
                icon: modelIcons.location.icon,
              },
              { key: 'today', label: t('for-today', { shifts: open.today }), icon: 'calendar-day' },
              { key: 'tomorrow', label: t('for-tomorrow', { shifts: open.tomorrow }), icon: 'calendar-day' },
              { key: 'week', label: t('for-this-week', { shifts: open.thisWeek }), icon: 'calendar-day' },
            ],
          },
          {
            key: 'at-work',
            icon: modelIcons.booking.icon,
            color: 'success',
            title: t('at-work', { count: atWork.workers }),
            meta: [
              {
                key: 'locations',
                label: word('x-locations', { count: atWork.locations }),
                icon: modelIcons.worker.icon,
              },
              {
                key: 'shifts',
                label: word('x-shifts', { count: atWork.shifts }),
                icon: modelIcons.worker.icon,
              },
            ],
          },
          {
            key: 'created',
            icon: 'calendar-plus',
            color: 'secondary',
            title: t('created', { count: createdToday }),
          },
          {
            key: 'workers',
            icon: 'address-card',
            color: 'tertiary',
            title: t('new-workers', { count: newWorkers }),
          },
          {
            key: 'reactions',
            icon: modelIcons.optation.icon,
            color: 'info',
            title: t('reactions', { count: reactions.total }),
            meta: [
              {
                key: 'workers',
                label: word('x-workers', { count: reactions.workers }),
                icon: modelIcons.worker.icon,
              },
              {
                key: 'shifts',
                label: word('x-shifts', { count: reactions.shifts }),
                icon: modelIcons.shift.icon,
              },
              {
                key: 'yesterday',
                label: t('of-yesterday', { responses: reactions.yesterday }),
                icon: 'calendar',
              },
              { key: 'today', label: t('of-today', { responses: reactions.today }), icon: 'calendar' },
            ],
          },
        ]}
      />
    </DashboardGridItem>
  )
}
