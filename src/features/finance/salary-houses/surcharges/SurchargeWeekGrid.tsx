import styled from '@emotion/styled'
import { useId, useRef } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { formatClock } from '@/domain/rates/surcharges/schedule'
import type { SurchargeRule } from '@/domain/records/rates'
import type { ApiTime } from '@/domain/records/values'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { HiddenText } from '@/ui/primitives/text/HiddenText'
import {
  borderLine,
  contrastColor,
  fontSize,
  ownProps,
  radius,
  solidColor,
  space,
  themeColor,
} from '@/ui/theme/styles'
import { SurchargeBlock } from './SurchargeBlock'
import { useGridSelection } from './useGridSelection'
import {
  type GridArea,
  type GridPoint,
  listAreaDays,
  listSurchargeAreas,
  placeGridArea,
  spanGridArea,
  surchargeWeekDays,
  toTimeOfDay,
  weekGridHeaderHeight,
  weekGridRowHeight,
} from './weekGrid'

interface SurchargeWeekGridProps {
  /** Those that `fitsWeekGrid`. */
  surcharges: readonly SurchargeRule[]
  numberOfHourMarks?: number
  roundCursorToMinutes?: number
  /** Monday is 1, Sunday 7; the end of a day is "24:00:00". */
  onAddSurcharge: (from: ApiTime, until: ApiTime, days: number[]) => void
  onEditSurcharge: (key: string) => void
}

/** Surcharges over the days and hours of a week, where dragging adds one. */
export function SurchargeWeekGrid({
  surcharges,
  numberOfHourMarks = 12,
  roundCursorToMinutes = 30,
  onAddSurcharge,
  onEditSurcharge,
}: SurchargeWeekGridProps) {
  const t = useBundleTranslator('components.salary.surcharges.week-grid')
  const { getWeekDayName } = useLocale()
  const isSmall = useIsTouchOrSmallScreen()
  const days = useRef<HTMLDivElement>(null)
  const helpId = useId()
  const { cursor, selection, gridHandlers, surfaceHandlers } = useGridSelection({
    days,
    stepMinutes: roundCursorToMinutes,
    onSelect: (area) =>
      onAddSurcharge(toTimeOfDay(area.fromMinutes), toTimeOfDay(area.untilMinutes), listAreaDays(area)),
  })
  const markCount = isSmall ? numberOfHourMarks / 2 : numberOfHourMarks
  const labelWidth = isSmall ? 2.5 : 7.5

  return (
    <Grid labelWidth={labelWidth} markCount={markCount} {...gridHandlers}>
      <Header>
        {Array.from({ length: markCount }, (_, index) => {
          const time = toTimeOfDay((index * 24 * 60) / markCount)
          return <span key={time}>{formatClock(time)}</span>
        })}
      </Header>
      {surchargeWeekDays.map((day) => (
        <Day
          key={day}
          ref={cursor?.byKey && cursor.row === day - 1 ? scrollIntoSight : undefined}
          endsPartOfWeek={day === 5 || day === 7}
        >
          {getWeekDayName(day, isSmall)}
        </Day>
      ))}
      <Days ref={days}>
        <Surface
          role="application"
          tabIndex={0}
          aria-label={t('label')}
          aria-describedby={helpId}
          {...surfaceHandlers}
        />
        <HiddenText id={helpId}>{t('help')}</HiddenText>
        {surcharges.map((surcharge) =>
          listSurchargeAreas(surcharge).map((area) => (
            <SurchargeBlock
              key={`${surcharge.key}-${area.firstRow}`}
              surcharge={surcharge}
              style={{ ...placeGridArea(area), pointerEvents: selection && 'none' }}
              onClick={() => onEditSurcharge(surcharge.key)}
            />
          )),
        )}
        {cursor && <Marker cursor={cursor} selection={selection} />}
      </Days>
    </Grid>
  )
}

/** The arrow keys lead to days that are out of sight; the pointer doesn't. */
const scrollIntoSight = (day: HTMLElement | null) => day?.scrollIntoView({ block: 'nearest' })

/** Where the pointer or the arrow keys are, and what they have selected. */
function Marker({ cursor, selection }: { cursor: GridPoint; selection: GridArea | undefined }) {
  const t = useBundleTranslator('components.salary.surcharges.week-grid')
  const { getWeekDayName } = useLocale()
  /** Whole, also at the end of the day. */
  const keepInSight = (left: string, width: string) => `min(${left}, 100% - ${width})`
  const writeTime = (minutes: number) => formatClock(toTimeOfDay(minutes))
  const writeDays = ([first = 1, ...others]: readonly number[]) => {
    const last = others.at(-1)
    if (last === undefined) return getWeekDayName(first)
    if (others.length === surchargeWeekDays.length - 1) return t('all-days')
    return [first, last].map((day) => getWeekDayName(day)).join(others.length === 1 ? ', ' : ' - ')
  }
  const { left, top, ...size } = placeGridArea(selection ?? spanGridArea(cursor, cursor))
  if (selection) {
    return (
      <Selection role="status" style={{ left: keepInSight(left, leastSelectionWidth), top, ...size }}>
        <span>{writeDays(listAreaDays(selection))}</span>
        <span>
          {writeTime(selection.fromMinutes)} - {writeTime(selection.untilMinutes)}
        </span>
      </Selection>
    )
  }
  return (
    <Cursor role="status" style={{ left: keepInSight(left, cursorWidth), top }}>
      <IconGlyph icon="plus-circle" />
      <HiddenText>{getWeekDayName(cursor.row + 1)}</HiddenText> {writeTime(cursor.minutes)}
    </Cursor>
  )
}

const Grid = styled('div', ownProps())<{ labelWidth: number; markCount: number }>`
  --label-width: ${({ labelWidth }) => labelWidth}rem;
  --mark-width: calc(100% / ${({ markCount }) => markCount});
  position: relative;
  flex: 1 1 auto;
  min-width: 0;
  overflow: clip;
  border: ${borderLine};
  border-radius: ${radius()};
  user-select: none;
`

/** Above the day, when it is light. */
const Header = styled.div`
  position: relative;
  display: flex;
  align-items: center;
  height: ${weekGridHeaderHeight}px;
  margin-left: var(--label-width);
  font-size: ${fontSize(0)};

  > span {
    flex: 1 1 0;
    min-width: 0;
    padding-left: ${space(1)};
  }

  &::after {
    content: '';
    position: absolute;
    inset: auto 0 0;
    height: 3px;
    background: linear-gradient(to right, black, #f09b00 40%, #f09b00 70%, black);
  }
`

const Day = styled('div', ownProps())<{ endsPartOfWeek: boolean }>`
  position: relative;
  display: flex;
  align-items: center;
  box-sizing: content-box;
  height: ${weekGridRowHeight}px;
  padding-left: ${space(2)};
  border-bottom: 1px ${({ endsPartOfWeek }) => (endsPartOfWeek ? 'dotted' : 'solid')}
    ${themeColor('border')};
  font-size: ${fontSize(1)};
`

/** Over the rows, with a line at every mark. */
const Days = styled.div`
  position: absolute;
  inset: ${weekGridHeaderHeight}px 0 0 var(--label-width);
  background: linear-gradient(to right, ${themeColor('border')} 1px, transparent 1px) 0 0 / var(--mark-width) 100%;
`

const Surface = styled.div`
  position: absolute;
  inset: 0;
  cursor: crosshair;
  /* a finger that starts sideways selects, up and down it scrolls the page */
  touch-action: pan-y;
  -webkit-touch-callout: none;

  &:focus-visible {
    outline-offset: -2px;
  }
`

/** They hold their texts. */
const leastSelectionWidth = '7.5rem'
const cursorWidth = '4rem'

const markerStyle = `
  position: absolute;
  pointer-events: none;
  white-space: nowrap;
  transition: 100ms ease-out;
  transition-property: left, top, width, height;
`

const Cursor = styled.div`
  ${markerStyle}
  padding: ${space(1)};
  font-size: ${fontSize(0)};
`

const Selection = styled.div`
  ${markerStyle}
  display: flex;
  flex-direction: column;
  align-items: center;
  justify-content: center;
  min-width: ${leastSelectionWidth};
  /* seen where the system leaves no colours */
  outline: 2px solid transparent;
  outline-offset: -2px;
  border-radius: ${radius('small')};
  background: ${solidColor('primary')};
  color: ${contrastColor('primary')};
  font-size: ${fontSize(0)};
`
