import { useMemo } from 'react'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { useSyncResources } from '@/core/store/readers'
import { useTenant } from '@/core/tenant/context'
import { now } from '@/domain/store/now'
import { CardList } from '@/shell/dataviews/list/CardList'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { summarizeToday } from './todayFigures'

/** The agency's day in figures; it speaks Dutch, as the planners among themselves. */
export function PlannerStatsGridItem() {
  const { tenant } = useTenant()
  const resources = useSyncResources('shifts', 'optations', 'workers')
  const today = toApiDate(now())
  const { open, atWork, createdToday, newWorkers, reactions } = useMemo(
    () => summarizeToday(resources, parseDate(today)),
    [resources, today],
  )
  return (
    <DashboardGridItem
      title={`${tenant.name} vandaag`}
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
            title: `Er staan ${open.positions} diensten open`,
            meta: [
              { key: 'locations', label: `${open.locations} locaties`, icon: modelIcons.location.icon },
              { key: 'today', label: `${open.today} voor vandaag`, icon: 'calendar-day' },
              { key: 'tomorrow', label: `${open.tomorrow} voor morgen`, icon: 'calendar-day' },
              { key: 'week', label: `${open.thisWeek} voor deze week`, icon: 'calendar-day' },
            ],
          },
          {
            key: 'at-work',
            icon: modelIcons.booking.icon,
            color: 'success',
            title: `Vandaag zijn er ${atWork.workers} kandidaten aan het werk`,
            meta: [
              { key: 'locations', label: `${atWork.locations} locaties`, icon: modelIcons.worker.icon },
              { key: 'shifts', label: `${atWork.shifts} diensten`, icon: modelIcons.worker.icon },
            ],
          },
          {
            key: 'created',
            icon: 'calendar-plus',
            color: 'secondary',
            title: `Er zijn vandaag ${createdToday} diensten aangemaakt`,
          },
          {
            key: 'workers',
            icon: 'address-card',
            color: 'tertiary',
            title: `Er zijn deze week ${newWorkers} nieuwe kandidaten ingeschreven`,
          },
          {
            key: 'reactions',
            icon: modelIcons.optation.icon,
            color: 'info',
            title: `Er zijn ${reactions.total} actieve kandidaat-reacties op diensten`,
            meta: [
              { key: 'workers', label: `${reactions.workers} kandidaten`, icon: modelIcons.worker.icon },
              { key: 'shifts', label: `${reactions.shifts} diensten`, icon: modelIcons.shift.icon },
              { key: 'yesterday', label: `${reactions.yesterday} gisteren`, icon: 'calendar' },
              { key: 'today', label: `${reactions.today} vandaag`, icon: 'calendar' },
            ],
          },
        ]}
      />
    </DashboardGridItem>
  )
}
