import styled from '@emotion/styled'
import { clamp } from 'es-toolkit'
import { memo } from 'react'
import { addDays } from '@/core/dates/calendar'
import { getIsoWeekNumber } from '@/core/dates/format'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import type { Shift } from '@/domain/records/shifts'
import { hoverMedia } from '@/ui/layout/breakpoints'
import {
  fontSize,
  fontWeight,
  ownProps,
  readableColor,
  space,
  themeColor,
  visibleColor,
} from '@/ui/theme/styles'
import { timetableDayWidth } from './measures'
import { useWeekMarks, type WeekMarks } from './useWeekMarks'
import { alignToDay, countWeeksBetween, getWeekKey } from './weeks'

export interface WeekStripProps {
  date: Date
  onChangeDate?: (date: Date) => void
  /** Their weeks get marks. */
  shifts?: readonly Shift[]
}

/** Weeks that can be chosen before this one, and as many after it. */
const reach = 30

/** Weeks in view, of which the chosen one is the third. */
const weeksInView = 8
const weeksBefore = 2

/** The week numbers around a date, with marks for open and booked shifts. */
export function WeekStrip({ shifts, ...props }: WeekStripProps) {
  // most changes of shifts leave the marks as they are
  return <Strip marks={useSteadyValue(useWeekMarks(shifts))} {...props} />
}

interface StripProps extends Omit<WeekStripProps, 'shifts'> {
  marks: WeekMarks
}

const Strip = memo(function Strip({ date, onChangeDate, marks }: StripProps) {
  const word = useBundleTranslator('words')
  const today = new Date()
  const distance = countWeeksBetween(today, date)
  const first = clamp(distance, -reach, reach) + reach - weeksBefore

  return (
    <Line>
      {word('week')}
      <Frame>
        <Weeks style={{ transform: `translateX(${-first * timetableDayWidth}rem)` }}>
          {Array.from({ length: 2 * reach + 1 }, (_, index) => {
            const week = index === reach ? alignToDay(today, 1) : addDays(today, 7 * (index - reach))
            const key = getWeekKey(week)
            const [hasOpen, hasBooked] = [marks.open.has(key), marks.booked.has(key)]
            const isCurrent = index - reach === distance
            return (
              <Week
                key={key}
                type="button"
                isCurrent={isCurrent}
                isEmpty={!hasOpen && !hasBooked}
                aria-current={isCurrent || undefined}
                aria-label={`${word('week')} ${getIsoWeekNumber(week)}`}
                // what is out of view can't be reached by key either
                inert={index < first || index >= first + weeksInView}
                disabled={!onChangeDate}
                onClick={() => onChangeDate?.(week)}
              >
                {getIsoWeekNumber(week)}
                <Dots>
                  {hasOpen && <Dot color="primary" />}
                  {hasBooked && <Dot color="success" />}
                  {!hasOpen && !hasBooked && <Dot color="muted" />}
                </Dots>
              </Week>
            )
          })}
        </Weeks>
      </Frame>
    </Line>
  )
})

const Line = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(1)};
  font-size: ${fontSize(1)};
  color: ${readableColor('muted')};
`

const Frame = styled.div`
  width: 12.5rem;
  overflow: hidden;
  mask-image: linear-gradient(to right, transparent 0%, black 5%, black 90%, transparent 100%);
`

const Weeks = styled.div`
  display: flex;
  transition: transform 300ms ease-out;
`

const Week = styled('button', ownProps())<{ isCurrent: boolean; isEmpty: boolean }>`
  flex: none;
  display: flex;
  flex-direction: column;
  align-items: center;
  justify-content: center;
  gap: 2px;
  width: ${timetableDayWidth}rem;
  height: ${timetableDayWidth}rem;
  padding: 0;
  border: none;
  background: none;
  font: inherit;
  font-size: ${fontSize(0)};
  font-weight: ${fontWeight('bold')};
  line-height: 1;
  color: ${({ isCurrent, isEmpty, theme }) =>
    readableColor(isCurrent ? 'primary' : isEmpty ? 'muted' : 'body')({ theme })};

  &:enabled {
    cursor: pointer;
  }

  &:focus-visible {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: -2px;
  }

  ${hoverMedia} {
    &:enabled:hover {
      color: ${readableColor('primary')};
    }
  }
`

const Dots = styled.span`
  display: flex;
  gap: 2px;
`

const Dot = styled('span', ownProps('color'))<{ color: ThemeColorName }>`
  width: 3px;
  height: 3px;
  border-radius: 50%;
  background: ${({ color, theme }) => themeColor(color)({ theme })};
`
