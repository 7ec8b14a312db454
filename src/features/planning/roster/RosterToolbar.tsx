/*
 * Heads the roster with its subject and the control for moving through time. A roster with a pool
 * gets its own wording and a switch to the pool's other views. Picking a date calls `setViewDate`,
 * from which the provider derives a new range, and that range comes back here as the one the
 * navigator shows.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Toolbar } from '@/shell/page/Toolbar'
import { CalendarPeriodNavigator } from '@/ui/calendar/CalendarPeriodNavigator'
import { modelIcons } from '@/ui/icons/modelIcons'
import { BoardSubject } from '../board/toolbar/BoardSubject'
import { PoolViewSwitch } from '../pools/PoolViewSwitch'
import { useRoster } from './rosterContext'
import { RosterViewPeriod } from './rosterViewPeriod'
import { useRosterTitle } from './useRosterTitle'

/** Whose roster it is, and of which days. */
export function RosterToolbar() {
  const t = useBundleTranslator('modules.roster.toolbar')
  const word = useBundleTranslator('words')
  const title = useRosterTitle()
  const { planningPool, viewDate, setViewDate, viewPeriod, viewDateRange } = useRoster()
  // A period can set a step that differs from its length; without `navigateBy`, one step moves by
  // the whole `duration`.
  const { navigateBy, duration } = RosterViewPeriod.enum[viewPeriod]
  return (
    // what doesn't fit in a narrow window goes on in a next line
    <Toolbar style={{ flexWrap: 'wrap', minHeight: '4.6em', containerType: 'inline-size' }}>
      <BoardSubject
        icon={modelIcons.roster.icon}
        kind={planningPool ? t('planning-roster') : word('roster')}
        title={title}
      />
      {planningPool && <PoolViewSwitch pool={planningPool} currentView="roster" />}
      <CalendarPeriodNavigator
        date={viewDate}
        onChange={setViewDate}
        duration={navigateBy ?? duration}
        customDateRange={viewDateRange}
        forSyncShifts
      />
    </Toolbar>
  )
}
