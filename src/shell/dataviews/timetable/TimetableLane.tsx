/*
 * Draws one row of the timetable grid: a head cell that names the lane, then a cell for each day
 * with that day's shift cards. The row comes ready-made as a LaneRow, so a lane with many shifts
 * on one day arrives here as several rows. Those rows share one lane, and the head either shows
 * its name or stays empty. A worker's head is drawn from the worker's own record, and the other
 * heads from the lane's title or its location.
 */
import styled from '@emotion/styled'
import { toApiDate } from '@/core/dates/parse'
import { useSyncModel } from '@/core/store/readers'
import { toReadableName } from '@/core/text/readableName'
import { useNameOfLocation, useNameOfWorker } from '@/domain/labels/namesakes'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { Avatar } from '@/ui/primitives/Avatar'
import { Text } from '@/ui/primitives/text/Text'
import { fontSize, fontWeight, ownProps, space, surfaceBackground, themeColor } from '@/ui/theme/styles'
import { GridRow, laneHeadStyle } from './grid'
import type { LaneRow } from './laneRows'
import { TimetableSwimlaneType } from './swimlaneType'
import { type ShiftCardOptions, TimetableShiftCard } from './TimetableShiftCard'
import type { Lane } from './useTimetableLanes'

interface TimetableLaneProps {
  row: LaneRow
  /** Its place in the table. */
  rowIndex: number
  days: readonly Date[]
  options: ShiftCardOptions
}

/** One row of the timetable, with the shifts of each day; only the first of a lane shows its name. */
export function TimetableLane({ row, rowIndex, days, options }: TimetableLaneProps) {
  const { lane, shiftsByDate, isFirst, isOdd } = row
  // Decides both whether a head cell is drawn and whether the grid has a column for it. If the two
  // disagreed, each day would stand one column off from the table's header.
  const hasHead = lane.type !== 'None'
  return (
    <Row
      role="row"
      aria-rowindex={rowIndex}
      numberOfDays={days.length}
      hasHead={hasHead}
      isFirst={isFirst}
      isOdd={isOdd}
    >
      {hasHead && !isFirst && <Head role="rowheader" aria-label={lane.title} />}
      {hasHead && isFirst && (
        <Head role="rowheader">
          {lane.type === 'Worker' ? <WorkerHead id={lane.model?.id} /> : <PlainHead lane={lane} />}
        </Head>
      )}
      {days.map((day) => {
        // The same "yyyy-MM-dd" text that keys shiftsByDate; a day without an entry still gets its
        // cell, so the later days keep their columns.
        const date = toApiDate(day)
        return (
          <Day key={date} role="cell">
            {shiftsByDate[date]?.map((shift) => (
              <TimetableShiftCard key={shift.id} shift={shift} options={options} />
            ))}
          </Day>
        )
      })}
    </Row>
  )
}

function WorkerHead({ id }: { id: number | undefined }) {
  const worker = useSyncModel('workers', id)
  const nameOfWorker = useNameOfWorker()
  const user = worker?.user
  // Stays below the hooks, which must run on each render. A lane whose shifts have no worker
  // passes no id, and its head then stays empty.
  if (!user) return null
  // Its length is cut from the front of the full name below, and the rest is shown muted: "Anna"
  // and "Anna de Vries" leave "de Vries". This counts on the full name beginning with exactly this
  // text.
  const firstName = toReadableName(user.first_name)
  return (
    <>
      <Avatar user={user} size="small" />
      <Name>
        {firstName}
        <Text muted>{nameOfWorker(worker).slice(firstName.length).trim()}</Text>
      </Name>
    </>
  )
}

function PlainHead({ lane: { type, title, model } }: { lane: Lane }) {
  // departments of different clients often have the same name
  const location = useSyncModel(type === 'Location' ? 'locations' : null, model?.id)
  const nameOfLocation = useNameOfLocation({ isBesideClient: true })
  // Only a lane of locations looks one up; a role, a job or a location that isn't found falls back
  // to the lane's title.
  const name = location ? nameOfLocation(location) : title
  const clientName = location?.client?.name
  return (
    <>
      <IconGlyph icon={toIconName(TimetableSwimlaneType.enum[type].icon)} size="lg" color="secondary" />
      <Name title={name}>
        {name}
        {clientName && clientName !== title && <Text muted>{clientName}</Text>}
      </Name>
    </>
  )
}

/**
 * The head cell inherits this background and so covers the days that scroll beneath it. The tint
 * of odd lanes is therefore an image laid over the page colour, which stays in place under it.
 */
const Row = styled(GridRow, ownProps())<Pick<LaneRow, 'isFirst' | 'isOdd'>>`
  background: ${themeColor('pageBackground')};
  ${({ isFirst, theme }) => isFirst && `border-top: 2px solid ${themeColor('border')({ theme })};`}
  ${({ isOdd, theme }) => {
    const color = surfaceBackground('TableRowOdd')({ theme })
    return isOdd && `background-image: linear-gradient(${color}, ${color});`
  }}

  /* the shifts of a lane stand equally far apart, in one row or in several */
  > [role='cell'] {
    padding-top: ${({ isFirst, theme }) => (isFirst ? space(1)({ theme }) : 0)};
  }
`

const Head = styled.div`
  ${laneHeadStyle}
  display: flex;
  align-items: flex-start;
  gap: ${space(2)};
  min-width: 0;
  padding: ${space(2)};
  font-size: ${fontSize(2)};
`

const Name = styled.span`
  display: flex;
  flex-direction: column;
  min-width: 0;
  font-weight: ${fontWeight('bold')};
  overflow-wrap: anywhere;

  > span {
    font-weight: ${fontWeight('body')};
  }
`

/**
 * The least height keeps a day without shifts from collapsing when the whole row is empty.
 */
const Day = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  min-width: 0;
  min-height: 3rem;
  padding: ${space(1)};
  border-left: 1px dotted ${themeColor('border')};
`
