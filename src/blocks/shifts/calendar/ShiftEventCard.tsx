/*
 * Turns an event group of a calendar into a card for the shifts in it, and gives null for a group
 * of another type. The head shows the job and the role that all shifts share, then a title that
 * follows the calendar's grouping key. Below it comes a strip for each visible day that has
 * shifts. The grouping key and the weekend setting come from the calendar's context; the responses
 * and the choice to hide the location come from the page's event data.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { getRecordTitle } from '@/core/titles/recordTitle'
import { ShiftStatus } from '@/domain/enums/shifts'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import type { Shift } from '@/domain/records/shifts'
import { type EventCardProps, useCalendar } from '@/ui/calendar/context'
import { EventGroupCard } from '@/ui/calendar/events/EventGroupCard'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { Tag, type TagProps } from '@/ui/primitives/Tag'
import { space } from '@/ui/theme/styles'
import { useActiveOptations, useCalendarEventData } from './eventData'
import { ShiftEventDayStrip } from './ShiftEventDayStrip'
import { areSame, isShiftGroup, listShiftDays } from './shiftEvents'

/** Draws the shifts of a calendar: its `renderEventGroup`. */
export const renderShiftEventGroup = ({ group, ...card }: EventCardProps): ReactNode =>
  isShiftGroup(group) ? <ShiftEventCard group={group} {...card} /> : null

/** Shifts that belong together, over the days they fall on. */
function ShiftEventCard({ group, dates, cellSize }: EventCardProps<Shift>) {
  // Columns are counted after hidden weekends drop out: for Friday, Saturday and Monday, Monday
  // gets column 1 instead of 2.
  const { hideWeekend } = useCalendar()
  const optations = useActiveOptations()
  const shifts = group.records
  // One preset for the whole group is drawn on the first strip only; once two shifts differ, each
  // strip shows its own. Having none counts as a value here, so a shift with a preset beside one
  // without also differ.
  const hasOneFlowPreset = areSame(shifts.map(({ flow_preset }) => flow_preset))

  return (
    <EventGroupCard group={group}>
      {(state) => (
        <>
          <Head>
            <CommonTags shifts={shifts} isSelected={state.isSelected} />
            <GroupTitle shifts={shifts} />
          </Head>
          {listShiftDays(shifts, dates, hideWeekend).map((day, index) => (
            <ShiftEventDayStrip
              key={day.shifts[0]?.id}
              shifts={day.shifts}
              optations={day.shifts.flatMap(({ id }) => optations[id] ?? [])}
              showFlowPresets={!hasOneFlowPreset || index === 0}
              cellSize={cellSize}
              column={day.column}
              {...state}
            />
          ))}
        </>
      )}
    </EventGroupCard>
  )
}

/** The job and the role that all shifts have. */
function CommonTags({ shifts, isSelected }: { shifts: readonly Shift[]; isSelected: boolean }) {
  const { locale } = useLocale()
  // Ids are compared, since a Set would tell equal job objects apart by identity. An empty list
  // counts as not the same, so it gives no tag.
  const job = areSame(shifts.map(({ job_id }) => job_id)) && shifts[0]?.job
  const role = areSame(shifts.map(({ role_id }) => role_id)) && shifts[0]?.role

  const renderTag = (record: object, { color, ...tag }: TagProps) => {
    const title = getRecordTitle(record, locale)
    // The tooltip keeps the full title within reach when the ellipsis cuts it off.
    const label = <TagLabel title={title}>{title}</TagLabel>
    return <Tag plain color={isSelected ? undefined : color} label={label} {...tag} />
  }

  return (
    <TagRow>
      {job && renderTag(job, modelIcons.job)}
      {role && renderTag(role, { icon: toIconName(role.icon || 'tag'), color: 'secondary' })}
    </TagRow>
  )
}

/** What the shifts were grouped by. */
function GroupTitle({ shifts }: { shifts: readonly Shift[] }) {
  const { groupByKey } = useCalendar()
  const { hideLocation } = useCalendarEventData()
  const { locale } = useLocale()
  const statusLabel = useEnumLabel(ShiftStatus)
  const nameOfLocation = useNameOfLocation()
  // The first shift speaks for the group, which holds as long as the group was made by the
  // calendar's current key.
  const [shift] = shifts
  if (!shift) return null

  function readTitle({ status, role, location }: Shift): string {
    if (groupByKey === 'ShiftStatus') return statusLabel(status)
    if (groupByKey === 'ShiftStatusAndRole')
      return `${statusLabel(status)} ${getRecordTitle(role, locale, '')}`
    return hideLocation || !location ? '' : nameOfLocation(location)
  }

  const title = readTitle(shift)
  return <Title title={title}>{title}</Title>
}

const Head = styled.span`
  display: flex;
  flex-direction: column;
  gap: 1px;
  padding: 3px ${space(1)} 0;
  line-height: 1.2;
`

/**
 * Once the first tag is down to 1.75rem the second has to give way as well, which its minimum
 * width of 0 allows.
 */
const TagRow = styled.span`
  display: flex;
  gap: ${space(1)};
  overflow: hidden;

  > * {
    min-width: 0;
  }

  /* the job's title, which is long, gives way to the role, which loses letters by a part of a pixel */
  > :first-child:not(:only-child) {
    flex-shrink: 10000;
    min-width: 1.75rem;
  }
`

/**
 * Text overflow has no effect on an inline span, hence the block.
 */
const TagLabel = styled.span`
  display: block;
  overflow: hidden;
  text-overflow: ellipsis;
`

const Title = styled.span`
  display: -webkit-box;
  -webkit-box-orient: vertical;
  -webkit-line-clamp: 2;
  overflow: hidden;
  white-space: normal;
`
