import styled from '@emotion/styled'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Toolbar } from '@/shell/page/Toolbar'
import { CalendarPeriodNavigator } from '@/ui/calendar/CalendarPeriodNavigator'
import { modelIcons } from '@/ui/icons/modelIcons'
import { ownProps, space } from '@/ui/theme/styles'
import { PoolViewSwitch } from '../../pools/PoolViewSwitch'
import { usePlanning } from '../planningContext'
import { usePlanningTitle } from '../usePlanningTitle'
import { PlanningViewPeriod } from '../viewPeriod'
import { BoardSubject } from './BoardSubject'
import { PlanningToolbarActions } from './PlanningToolbarActions'
import { ShiftAudiences } from './ShiftAudiences'
import { ShiftFlowPresets } from './ShiftFlowPresets'

/** What is being planned, when, and what can be done with it. */
export function PlanningToolbar() {
  const t = useBundleTranslator('modules.planning.toolbar')
  const word = useBundleTranslator('words')
  const title = usePlanningTitle()
  const { planningPool, shifts, shiftsAreNotCreatedYet } = usePlanning()
  return (
    <Toolbar style={{ containerType: 'inline-size' }}>
      <Controls isFull={!shiftsAreNotCreatedYet}>
        <BoardSubject
          icon={modelIcons.planning.icon}
          kind={planningPool ? t('pool-planning') : word('planning')}
          title={title}
        />
        {planningPool && <PoolViewSwitch pool={planningPool} currentView="planning" />}
        <PeriodNavigator />
        <Facts>
          {shifts.length > 0 && !shiftsAreNotCreatedYet && (
            <>
              <ShiftFlowPresets shifts={shifts} />
              <ShiftAudiences shifts={shifts} />
            </>
          )}
        </Facts>
        <PlanningToolbarActions />
      </Controls>
    </Toolbar>
  )
}

function PeriodNavigator() {
  const { viewDate, setViewDate, viewPeriod, viewDateRange } = usePlanning()
  if (!viewPeriod) return null
  const { navigateBy, duration } = PlanningViewPeriod.enum[viewPeriod]
  return (
    <CalendarPeriodNavigator
      date={viewDate}
      onChange={setViewDate}
      duration={navigateBy ?? duration}
      customDateRange={viewDateRange}
      short
      forSyncShifts
    />
  )
}

/** In a narrow window the actions have a line of their own, also while there are none: the board doesn't jump. */
const Controls = styled('div', ownProps())<{ isFull: boolean }>`
  flex: 1 1 auto;
  display: flex;
  align-items: center;
  gap: ${space(0, 3)};
  min-width: 0;
  min-height: 5.1em;

  ${({ isFull, theme }) =>
    isFull &&
    `@container (max-width: 800px) {
      flex-wrap: wrap;
      padding: ${space(2, 0)({ theme })};

      > :last-child {
        flex: 0 0 100%;
      }
    }`}
`

/** What doesn't fit any more goes to a next line, which is out of sight. */
const Facts = styled.div`
  flex: 1 1 0;
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  column-gap: ${space(3)};
  min-width: 0;
  height: 48px;
  overflow: hidden;

  /* makes the first line as high as the box */
  &::before {
    content: '';
    height: 100%;
    margin-left: ${space(-3)};
  }
`
