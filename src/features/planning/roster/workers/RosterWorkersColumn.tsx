/*
 * Draws the column of names beside the cells: a block for open shifts first, then a toolbar with a
 * line for each row that useShownRows gives for the scroller. The same hook gives the height of
 * the whole sheet, and each row is placed by its own top. Row ids go through useLineStops, whose
 * stop decides which line the Tab key reaches. Without workers a notice follows the sheet, worded
 * by whether there is a planning pool.
 */
import styled from '@emotion/styled'
import { sumBy } from 'es-toolkit'
import { useI18n } from '@/core/i18n/useI18n'
import { IconBox } from '@/ui/primitives/IconBox'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { space } from '@/ui/theme/styles'
import { planningTransition } from '../../board/planningTransition'
import { rowKeys, useLineStops } from '../../board/useLineStops'
import { useRoster } from '../rosterContext'
import { rosterMinRowHeight } from '../rows/cellHeight'
import { useShownRows } from '../useShownRows'
import { RosterWorkerRow } from './RosterWorkerRow'

interface RosterWorkersColumnProps {
  /** The pane with the cells, which the column follows. */
  scroller: HTMLElement | null
}

/** The names before the rows. */
export function RosterWorkersColumn({ scroller }: RosterWorkersColumnProps) {
  const { t, word } = useI18n('modules.roster.workers')
  const { workers, openShiftsPerDate, sections, planningPool } = useRoster()
  const { shownRows, height } = useShownRows(scroller)
  // The ids go in the order on screen. Only the row whose id equals the stop gets tabIndex 0 on
  // its menu button, the others get -1, so Tab doesn't halt at each worker.
  const { stop, handlers } = useLineStops(
    shownRows.map(({ row }) => row.id),
    rowKeys,
  )
  // Counts shifts, not dates: two dates with 2 and 3 open shifts give 5.
  const numberOfOpenShifts = sumBy(Object.values(openShiftsPerDate), ({ length }) => length)
  return (
    <>
      <Sheet style={{ height }}>
        <OpenShifts style={{ height: sections.openShifts.rowHeight }}>
          <Caption>
            <IconBox icon="calendar" color="primary" />
            {t('open-shifts')} ({numberOfOpenShifts})
          </Caption>
        </OpenShifts>
        <div role="toolbar" aria-orientation="vertical" aria-label={word('workers')} {...handlers}>
          {shownRows.map(({ row, top }) => (
            <RosterWorkerRow key={row.id} row={row} top={top} isStop={row.id === stop} />
          ))}
        </div>
      </Sheet>
      {!workers.length && (
        <NoContent
          icon="users-viewfinder"
          message={t(`no-workers-yet.${planningPool ? 'pool' : 'non-pool'}`)}
          padding={2}
        />
      )}
    </>
  )
}

const Sheet = styled.div`
  position: relative;
`

const OpenShifts = styled.div`
  ${planningTransition('height')}
`

/** Stays in view while one scrolls through many open shifts. */
const Caption = styled.div`
  position: sticky;
  top: 0;
  display: flex;
  align-items: center;
  gap: ${space(2)};
  height: ${rosterMinRowHeight / 16}rem;
  padding: ${space(0, 2)};
`
