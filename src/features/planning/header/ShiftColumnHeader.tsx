import styled from '@emotion/styled'
import { memo } from 'react'
import { isWeekend } from '@/core/dates/calendar'
import { formatTime } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { OnCallShiftType } from '@/domain/enums/shifts'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import { ShiftCommentsBadge } from '@/domain/labels/ShiftCommentsBadge'
import type { ApiDate } from '@/domain/records/values'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { EnumValueIcon } from '@/ui/primitives/EnumValueIcon'
import {
  borderLine,
  fontSize,
  fontWeight,
  ownProps,
  radius,
  readableColor,
  surfaceBackground,
} from '@/ui/theme/styles'
import { type PlanningShift, usePlanning } from '../board/planningContext'
import { planningTransition } from '../board/planningTransition'
import { ShiftColumnMenuButton } from './ShiftColumnMenuButton'
import { useSelectedWorkerIdsOfShift } from './useSelectedWorkerIdsOfShift'

interface ShiftColumnHeaderProps {
  shift: PlanningShift
  /** Every second date has another shade. */
  odd: boolean
  showDate: boolean
  /** In pixels. */
  left: number
  /** The Tab key reaches this one. */
  isStop: boolean
}

/** A shift above its column. */
export const ShiftColumnHeader = memo(function ShiftColumnHeader({
  shift,
  odd,
  showDate,
  left,
  isStop,
}: ShiftColumnHeaderProps) {
  const tabIndex = isStop ? 0 : -1
  const { sections, viewIsCompact, showRolePerShift, showLocationPerShift, shiftsAreNotCreatedYet } =
    usePlanning()
  return (
    <Column odd={odd} style={{ left, width: sections.shifts.columnWidth }}>
      <DateLine isCompact={viewIsCompact}>
        {showDate && <ShiftDate date={shift.date} />}
        <ShiftCommentsBadge shift={shift} tabIndex={tabIndex} />
      </DateLine>
      <Times>
        {shift.shift_type?.code ?? formatTime(shift.starts_at)}
        {!shift.shift_type && !viewIsCompact && <EndOrType shift={shift} />}
      </Times>
      <ShiftFillCounter shift={shift} />
      {(showRolePerShift || showLocationPerShift) && <ShiftMarks shift={shift} />}
      {!shiftsAreNotCreatedYet && <ShiftColumnMenuButton shift={shift} tabIndex={tabIndex} />}
    </Column>
  )
})

function ShiftDate({ date }: { date: ApiDate }) {
  const { formatDate } = useLocale()
  return (
    <>
      <WeekDay isWeekend={isWeekend(date)}>{formatDate(date, 'cccccc')}</WeekDay>{' '}
      <strong>{formatDate(date, 'd')}</strong>{' '}
    </>
  )
}

const EndOrType = ({ shift }: { shift: PlanningShift }) =>
  shift.on_call_shift_type ? (
    <>
      {' '}
      <EnumValueIcon enumeration={OnCallShiftType} value={shift.on_call_shift_type} />
    </>
  ) : (
    ` - ${formatTime(shift.ends_at)}`
  )

/** How many of the workers who are needed are selected. */
function ShiftFillCounter({ shift }: { shift: PlanningShift }) {
  const { viewIsCompact } = usePlanning()
  const selected = useSelectedWorkerIdsOfShift(shift.id).length
  const needed = shift.number_of_workers ?? 1
  const isFull = selected === needed
  return (
    <Counter isFull={isFull}>
      <IconGlyph icon={isFull ? 'check-circle' : 'user'} />{' '}
      {viewIsCompact ? !isFull && needed - selected : `${selected} / ${needed}`}
    </Counter>
  )
}

function ShiftMarks({ shift }: { shift: PlanningShift }) {
  const { showRolePerShift, showLocationPerShift, roleColors, locationColors } = usePlanning()
  const titleOfRole = useTitleOfRole()
  return (
    <Marks>
      {showRolePerShift && (
        <RoleBar
          title={shift.role && titleOfRole(shift.role)}
          style={{ background: roleColors[shift.role_id] }}
        />
      )}
      {showLocationPerShift && (
        <span title={getLocationTitle(shift.location)} style={{ color: locationColors[shift.location_id] }}>
          <IconGlyph icon="triangle" />
        </span>
      )}
    </Marks>
  )
}

const Column = styled('div', ownProps())<{ odd: boolean }>`
  position: absolute;
  top: 0;
  bottom: 0;
  display: flex;
  flex-direction: column;
  align-items: center;
  justify-content: flex-end;
  gap: 2px;
  border-left: ${borderLine};
  background: ${({ odd, theme }) => (odd ? surfaceBackground('OddItem')({ theme }) : 'none')};
  font-variant-numeric: tabular-nums;
  white-space: nowrap;
  ${planningTransition('left', 'width')}
`

const DateLine = styled('div', ownProps())<{ isCompact: boolean }>`
  min-height: 1.5em;
  font-size: ${({ isCompact, theme }) => fontSize(isCompact ? 0 : 2)({ theme })};
`

const WeekDay = styled('span', ownProps())<{ isWeekend: boolean }>`
  color: ${({ isWeekend, theme }) => readableColor(isWeekend ? 'secondary' : 'muted')({ theme })};
`

const Times = styled.div`
  font-size: ${fontSize(0)};
`

const Counter = styled('div', ownProps())<{ isFull: boolean }>`
  font-size: ${fontSize(0)};
  font-weight: ${fontWeight('bold')};
  color: ${({ isFull, theme }) => readableColor(isFull ? 'success' : 'attention')({ theme })};
`

const Marks = styled.div`
  display: flex;
  align-items: center;
  justify-content: center;
  gap: 6px;
  width: 100%;
  height: 10px;
  font-size: 8px;
`

const RoleBar = styled.span`
  width: 25%;
  height: 4px;
  border-radius: ${radius('full')};
`
