/*
 * Shows the month calendar with single events and with grouped ones, and the picker for several
 * dates. The sample data is laid out in days counted from today, so it falls around the current
 * date whenever the page is opened. Month keeps the month on view and passes the rest of its props
 * to CalendarProvider, where the calendar inside gets its events; Picker keeps the chosen dates.
 */
import { type ComponentProps, useState } from 'react'
import { addDays } from '@/core/dates/calendar'
import { toApiDate } from '@/core/dates/parse'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Text } from '@/ui/primitives/text/Text'
import { CalendarPeriodNavigator } from '../../calendar/CalendarPeriodNavigator'
import { CalendarProvider } from '../../calendar/CalendarProvider'
import type { EventCardProps } from '../../calendar/context'
import type { CalendarEvent, CalendarEventGroup } from '../../calendar/events/calendarEvent'
import { EventGroupCard } from '../../calendar/events/EventGroupCard'
import { MonthCalendar } from '../../calendar/month/MonthCalendar'
import { MultiDatePicker } from '../../calendar/picker/MultiDatePicker'
import { useElementSize } from '../../layout/useElementSize'
import type { Exhibit } from '../exhibit'

/**
 * Read once at load and shared by the data below, so the offsets agree with each other. A page
 * left open past midnight keeps the old day.
 */
const today = new Date()
const dayFromNow = (days: number) => addDays(today, days)
const keyFromNow = (days: number) => toApiDate(dayFromNow(days))

const events = [
  ['Intake Noor', 0],
  ['Heftruckcursus', 0],
  ['Teamoverleg', 0],
  ['Nieuwjaarsborrel met alle uitzendkrachten', 3],
].map(([title, days], id): CalendarEvent => {
  // The mixed pairs are typed as string or number, hence the conversions. The index becomes the
  // id: the first three meetings share today and ids 0 to 2, and id 3 falls three days later.
  return { type: 'Meeting', title: String(title), startsAt: dayFromNow(Number(days)), data: { id } }
})

/**
 * `days` must ascend, as the first and last entry give the start and end. Gaps are fine: -2 to 6
 * without 0 gives eight dates over a span of nine days. An empty list gives no dates, with today
 * as both ends.
 */
const createGroup = (id: string, days: number[]): CalendarEventGroup => ({
  type: 'Shift',
  id,
  records: [],
  dates: days.map(keyFromNow),
  startsAt: dayFromNow(days[0] ?? 0),
  endsAt: dayFromNow(days.at(-1) ?? 0),
})

const groups = [
  createGroup('Magazijn Utrecht', [-2, -1, 1, 2, 3, 4, 5, 6]),
  createGroup('Keuken Zeist', [0, 1]),
  createGroup('Receptie', [7, 8, 9]),
]

const renderEventGroup = ({ group, dates }: EventCardProps) => (
  <EventGroupCard group={group}>
    {() => (
      <Flex vertical padding={1} gap={1}>
        <Text bold>{group.id}</Text>
        {dates.length} dagen
      </Flex>
    )}
  </EventGroupCard>
)

function Month({ height = 640, ...calendar }: ComponentProps<typeof CalendarProvider> & { height?: number }) {
  // The ref sits on the outer Flex, which renders at once, so the width can be measured before
  // there is a calendar. Until then `size` is empty and only the navigator shows. The height is
  // not measured but comes from the prop.
  const { ref, size } = useElementSize()
  const [month, setMonth] = useState<Date>(today)
  return (
    <CalendarProvider {...calendar}>
      <Flex vertical gap={3} ref={ref}>
        <CalendarPeriodNavigator date={month} onChange={setMonth} duration={{ months: 1 }} forSyncShifts />
        {size && <MonthCalendar month={month} viewWidth={size.width} viewHeight={height} />}
      </Flex>
    </CalendarProvider>
  )
}

/**
 * Keyed by API date, the form `toApiDate` gives. The fourth day has two flags at once, to show how
 * they combine.
 */
const dayStates = {
  [keyFromNow(1)]: { isAvailable: true },
  [keyFromNow(2)]: { isUnavailable: true },
  [keyFromNow(3)]: { hasOptation: true },
  [keyFromNow(4)]: { hasBooking: true, hasOptation: true },
}

const disabledDays = {
  disabledDateMessage: 'Te vroeg: plan deze dag direct in.',
  disabledDateUri: '/diensten/direct-inplannen',
}

function Picker() {
  const [dates, setDates] = useState<Date[]>([dayFromNow(5), dayFromNow(6)])
  return (
    <MultiDatePicker
      dates={dates}
      onChange={setDates}
      minDate={today}
      dayStates={dayStates}
      calendar={disabledDays}
    />
  )
}

export const exhibits: Exhibit[] = [
  { name: 'MonthCalendar', Component: () => <Month events={events} height={560} /> },
  {
    name: 'MonthCalendar met diensten',
    // Made once at load, so the component type stays the same between renders; a new function each
    // time would remount Month and lose the chosen month.
    Component: () => (
      <Month groupedEvents={groups} renderEventGroup={renderEventGroup} hideWeekend height={1000} />
    ),
  },
  { name: 'MultiDatePicker', Component: Picker },
]
