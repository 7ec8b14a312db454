import styled from '@emotion/styled'
import { useAtomValue } from 'jotai'
import { IconGlyph } from '@/ui/icons/IconGlyph'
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
  const rows = sameForAllDays ? state.rows.slice(0, 1) : state.rows
  return (
    <Frame>
      <Table transparent compact>
        <thead>
          <tr>
            {names.weekday && <th scope="col">{names.weekday}</th>}
            {names.shiftType && <th scope="col">{names.shiftType}</th>}
            <th scope="col">
              <IconGlyph icon="clock" inline />
              {names.times}
            </th>
            {names.onCall && (
              <th scope="col">
                <IconGlyph icon={modelIcons.onCall.icon} color="tertiary" inline />
                {names.onCall}
              </th>
            )}
            {names.breaktime && (
              <th scope="col">
                <IconGlyph icon={modelIcons.breaktime.icon} inline />
                {names.breaktime}
              </th>
            )}
            {names.numberOfWorkers && (
              <th scope="col">
                <IconGlyph icon="users" inline />
                {names.numberOfWorkers}
              </th>
            )}
          </tr>
        </thead>
        <tbody>
          {rows.map((row) => (
            <WeekScheduleDayRow key={row.weekday} row={row} columns={columns} names={names} />
          ))}
        </tbody>
      </Table>
    </Frame>
  )
}

const Frame = styled.div`
  container-type: inline-size;
  overflow-x: auto;
`

const Table = styled(StyledTable)`
  th,
  td {
    padding: ${space(1, 2)};
    white-space: nowrap;
  }

  td input:not([type='checkbox']) {
    max-width: 80px;
  }

  /* where the columns don't fit, each day is a card */
  @container (max-width: 620px) {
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
