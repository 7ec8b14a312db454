import styled from '@emotion/styled'
import { toApiDate } from '@/core/dates/parse'
import { useSyncModel } from '@/core/store/readers'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { Avatar } from '@/ui/primitives/Avatar'
import { Text } from '@/ui/primitives/Text'
import { fontSize, fontWeight, space, surfaceBackground, themeColor } from '@/ui/theme/styles'
import { GridRow, laneHeadStyle } from './grid'
import { TimetableSwimlaneType } from './swimlaneType'
import { type ShiftCardOptions, TimetableShiftCard } from './TimetableShiftCard'
import type { Lane } from './useTimetableLanes'

interface TimetableLaneProps {
  lane: Lane
  days: readonly Date[]
  options: ShiftCardOptions
}

/** One row of the timetable, with the shifts of each day. */
export function TimetableLane({ lane, days, options }: TimetableLaneProps) {
  const hasHead = lane.type !== 'None'
  return (
    <LaneRow role="row" numberOfDays={days.length} hasHead={hasHead}>
      {hasHead && (
        <Head role="rowheader">
          {lane.type === 'Worker' ? <WorkerHead id={lane.model?.id} /> : <PlainHead lane={lane} />}
        </Head>
      )}
      {days.map((day) => {
        const date = toApiDate(day)
        return (
          <Day key={date} role="cell">
            {lane.shiftsByDate[date]?.map((shift) => (
              <TimetableShiftCard key={shift.id} shift={shift} options={options} />
            ))}
          </Day>
        )
      })}
    </LaneRow>
  )
}

function WorkerHead({ id }: { id: number | undefined }) {
  const worker = useSyncModel('workers', id)
  const nameOfWorker = useNameOfWorker()
  const user = worker?.user
  if (!user) return null
  return (
    <>
      <Avatar user={user} size="small" />
      <Name>
        {user.first_name}
        <Text muted>{nameOfWorker(worker).slice(user.first_name.length).trim()}</Text>
      </Name>
    </>
  )
}

function PlainHead({ lane: { type, title, model } }: { lane: Lane }) {
  // departments of different clients often have the same name
  const clientName = useSyncModel(type === 'Location' ? 'locations' : null, model?.id)?.client?.name
  return (
    <>
      <IconGlyph icon={toIconName(TimetableSwimlaneType.enum[type].icon)} size="lg" color="secondary" />
      <Name title={title}>
        {title}
        {clientName && clientName !== title && <Text muted>{clientName}</Text>}
      </Name>
    </>
  )
}

const LaneRow = styled(GridRow)`
  background: ${themeColor('pageBackground')};
  border-top: 2px solid ${themeColor('border')};
  /* lanes that are out of view cost nothing */
  content-visibility: auto;
  contain-intrinsic-size: auto 90px;

  &:nth-of-type(even) {
    background-image: linear-gradient(${surfaceBackground('TableRowOdd')}, ${surfaceBackground('TableRowOdd')});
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

const Day = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  min-width: 0;
  min-height: 3rem;
  padding: ${space(1)};
  border-left: 1px dotted ${themeColor('border')};
`
