/*
 * Lays out the schedule rows as a table that turns into a card for each day when its frame gets
 * narrow. The switch for equal days selects both the rows and the column names. Those names go to
 * the header and to the rows, so a column without a name is missing from both.
 */
import styled from '@emotion/styled'
import { useAtomValue } from 'jotai'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'
import { StyledTable } from '@/ui/table/StyledTable'
import { fontSize, fontWeight, space, themeColor } from '@/ui/theme/styles'
import { useColumnNames, type WeekScheduleColumns } from './columns'
import type { WeekScheduleState } from './editorState'
import { WeekScheduleDayRow } from './WeekScheduleDayRow'

/** A row for each day, or one for all. */
export function WeekScheduleTable({ state, ...columns }: WeekScheduleColumns & { state: WeekScheduleState }) {
  const sameForAllDays = useAtomValue(state.sameForAllDaysAtom)
  const names = useColumnNames(columns, sameForAllDays)
  // Must select as scheduleAtom does, or people would edit rows that don't count. The row of all
  // days may be Monday's own, yet its key differs, so switching mounts a new row instead of
  // reusing Monday's inputs.
  const rows = sameForAllDays ? [state.rowOfAllDays] : state.rows
  return (
    <Frame>
      <Table transparent compact>
        <thead>
          <tr>
            <HeaderCell name={names.weekday} />
            <HeaderCell name={names.shiftType} />
            <HeaderCell icon="clock" name={names.times} />
            <HeaderCell icon={modelIcons.onCall.icon} color="tertiary" name={names.onCall} />
            <HeaderCell icon={modelIcons.breaktime.icon} name={names.breaktime} />
            <HeaderCell icon="users" name={names.numberOfWorkers} />
          </tr>
        </thead>
        <tbody>
          {rows.map((row) => (
            <WeekScheduleDayRow
              key={sameForAllDays ? 'all' : row.weekday}
              row={row}
              columns={columns}
              names={names}
            />
          ))}
        </tbody>
      </Table>
    </Frame>
  )
}

interface HeaderCellProps {
  /** Without it there is no such column. */
  name?: string
  icon?: IconName
  color?: ThemeColorName
}

/**
 * A missing name renders nothing, which keeps the header cells in line with the cells that the
 * rows leave out.
 */
const HeaderCell = ({ name, icon, color }: HeaderCellProps) =>
  name && (
    <th scope="col">
      {icon && <IconGlyph icon={icon} color={color} inline />}
      <span>{name}</span>
    </th>
  )

/**
 * The container that the width queries of the table and its cells measure, so the layout follows
 * the room the editor gets and not the window. It has to stay an ancestor of the table, since an
 * element can't query itself.
 */
const Frame = styled.div`
  container-type: inline-size;
  overflow-x: auto;
`

/**
 * In card form the header is clipped instead of removed, which keeps it available to screen
 * readers, while sighted users read the data-label above each cell.
 */
const Table = styled(StyledTable)`
  th,
  td {
    padding: ${space(1, 2)};
    white-space: nowrap;
  }

  td input:not([type='checkbox']) {
    max-width: 80px;
  }

  /* a phone's own time control: as wide as its clock writes, and opened by a tap anywhere */
  td input[type='time'] {
    width: auto;
    max-width: none;

    &::-webkit-calendar-picker-indicator {
      display: none;
    }
  }

  /* where the columns don't fit, each day is a card */
  @container (max-width: 38.75rem) {
    display: block;
    width: 100%;

    thead {
      position: absolute;
      clip-path: inset(50%);
    }

    tbody,
    tr,
    th,
    td {
      display: block;
    }

    tr {
      display: flex;
      flex-wrap: wrap;
      gap: ${space(2)};
      padding: ${space(2)};
    }

    th,
    td {
      padding: 0;
    }

    th {
      width: 100%;
    }

    td::before {
      content: attr(data-label);
      display: block;
      margin-bottom: ${space(1)};
      font-size: ${fontSize(1)};
      color: ${themeColor('muted')};
    }
  }

  tbody th {
    font-weight: ${fontWeight('bold')};
  }
`
