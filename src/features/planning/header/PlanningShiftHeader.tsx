import styled from '@emotion/styled'
import { useAtomValue } from 'jotai'
import { selectAtom } from 'jotai/utils'
import { type ReactNode, useMemo } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { colorAlpha, fontSize, fontWeight, ownProps, readableColor } from '@/ui/theme/styles'
import { listBoardColumns } from '../board/boardColumns'
import { usePlanning } from '../board/planningContext'
import { columnKeys, useLineStops } from '../board/useLineStops'
import { useShownRange } from '../board/useShownRange'
import { usePlanningCursor } from '../cell/usePlanningCursor'
import { listMonths, listWeeks } from './headerLabels'
import { ShiftColumnHeader } from './ShiftColumnHeader'
import { StickyHeaderLabels } from './StickyHeaderLabels'

interface PlanningShiftHeaderProps {
  /** The pane with the cells, which the header follows. */
  scroller: HTMLElement | null
}

/** The shifts above their columns, with the weeks and months that they are in. */
export function PlanningShiftHeader({ scroller }: PlanningShiftHeaderProps) {
  const { word } = useI18n()
  const { formatDate } = useLocale()
  const { shifts, sections, viewIsCompact } = usePlanning()
  const { columnWidth } = sections.shifts
  const columns = useMemo(() => listBoardColumns(shifts), [shifts])
  const dates = useMemo(() => shifts.map(({ date }) => date), [shifts])
  const months = useMemo(() => listMonths(dates), [dates])
  const weeks = useMemo(() => listWeeks(dates), [dates])
  const shown = useShownRange({ scroller, count: shifts.length, size: columnWidth, horizontal: true })
  const firstInView = useFirstColumnInView()
  const { stop, handlers } = useLineStops(shown, columnKeys)
  if (!shifts.length) return <NoShifts />
  return (
    <Sheet style={{ width: shifts.length * columnWidth }}>
      <StickyHeaderLabels
        headers={months}
        height={viewIsCompact ? 18 : 22}
        renderLabel={({ date }) => <Month isSmall={viewIsCompact}>{formatDate(date, 'MMM yy')}</Month>}
      />
      <StickyHeaderLabels
        headers={weeks}
        height={18}
        renderLabel={({ date }) => <Week>{word('weeknumber', { week: formatDate(date, 'I') })}</Week>}
      />
      <Columns role="toolbar" aria-label={word('shifts')} {...handlers}>
        {shown.map((index) => {
          const column = columns[index]
          return (
            column && (
              <ShiftColumnHeader
                key={column.shift.id}
                shift={column.shift}
                odd={column.isOdd}
                // a phone shows hardly more than the column that is half out of view
                showDate={column.isFirstOfDate || index === firstInView || index === firstInView - 1}
                left={index * columnWidth}
                isStop={index === stop}
              />
            )
          )
        })}
      </Columns>
      <ShiftColumnHighlight />
    </Sheet>
  )
}

/** It tells the date too: a busy one fills more than the screen. */
function useFirstColumnInView(): number {
  const { atoms, sections } = usePlanning()
  const { scrollPositionAtom } = atoms
  const { columnWidth } = sections.shifts
  const columnAtom = useMemo(
    // the edge of a column has no text
    () => selectAtom(scrollPositionAtom, ({ left }) => Math.ceil(left / columnWidth - 0.2)),
    [scrollPositionAtom, columnWidth],
  )
  return useAtomValue(columnAtom)
}

function NoShifts() {
  const t = useBundleTranslator('modules.planning.shifts.no-shifts')
  const { viewPeriod } = usePlanning()
  return (
    <NoContent
      icon="calendar-exclamation"
      message={viewPeriod ? t('period', undefined, { tags: [AllShiftsButton] }) : t('all')}
    />
  )
}

function AllShiftsButton({ children }: { children?: ReactNode }) {
  const { setViewPeriod } = usePlanning()
  return <LinkButton inline label={children} onClick={() => setViewPeriod(null)} />
}

/** Leads the eye from the cursor up to its shift. */
function ShiftColumnHighlight() {
  const { columnWidth } = usePlanning().sections.shifts
  const cursor = usePlanningCursor()
  return (
    cursor && (
      <Highlight style={{ width: columnWidth, transform: `translateX(${columnWidth * cursor.column}px)` }} />
    )
  )
}

const Sheet = styled.div`
  position: relative;
  display: flex;
  flex-direction: column;
  height: 100%;
  /* the cells have no room below their scrollbar, the header does */
  box-sizing: content-box;
  padding-right: 40px;
`

const Month = styled('span', ownProps())<{ isSmall: boolean }>`
  font-size: ${({ isSmall, theme }) => fontSize(isSmall ? 1 : 2)({ theme })};
  font-weight: ${fontWeight('bold')};
`

const Week = styled.span`
  font-size: ${fontSize(0)};
  color: ${readableColor('muted')};
`

const Columns = styled.div`
  position: relative;
  flex: 1 1 auto;
`

const Highlight = styled.div`
  position: absolute;
  inset: 0 auto 0 0;
  background: linear-gradient(to top, ${colorAlpha('primary', 0.1)}, transparent 40%);
  pointer-events: none;
  transition: transform 70ms ease-out;
`
