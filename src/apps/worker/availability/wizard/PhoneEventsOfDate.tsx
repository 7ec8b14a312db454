/*
 * Lists the phone's events that touch one date, in a section that can be folded. The context holds
 * the events of the whole period and gives an empty list until they have loaded, so here they only
 * need to be filtered by date. With none left, the section and its heading stay away altogether.
 */
import { useState } from 'react'
import { formatTime } from '@/core/dates/format'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { ApiDate } from '@/domain/records/values'
import { List } from '@/ui/lists/List'
import { Heading } from '@/ui/primitives/text/Heading'
import type { PhoneEvent } from '../../calendar/usePhoneEvents'
import { useAvailabilityUpdate } from './context'

/** Also one that began earlier: a holiday lasts for days. */
const isOnDate = ({ startsAt, endsAt }: PhoneEvent, date: ApiDate): boolean => {
  const firstDate = toApiDate(startsAt)
  // An event that starts on the date counts whatever its end. An earlier one has to end after the
  // moment that parseDate gives for the date, so ending exactly then isn't enough. A holiday from
  // the 3rd into the 6th thus shows on the 4th too.
  return firstDate === date || (firstDate < date && endsAt > parseDate(date))
}

/** What the phone's own calendars have on a date: it may be in the way of work. */
export function PhoneEventsOfDate({ date }: { date: ApiDate }) {
  const t = useBundleTranslator('modules.availability.update.date')
  const word = useBundleTranslator('words')
  const { phoneEvents } = useAvailabilityUpdate()
  // Folding lasts only as long as the step is mounted, so the list is open again on the next date.
  const [isOpen, setIsOpen] = useState(true)
  const events = phoneEvents.filter((event) => isOnDate(event, date))
  if (!events.length) return null
  return (
    <section>
      <Heading
        element="h4"
        color="muted"
        rightIcon={isOpen ? 'chevron-down' : 'chevron-right'}
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
      >
        {t('existing-events')}
      </Heading>
      {isOpen && (
        <List
          maxHeight={200}
          items={events.map(({ id, title, isAllDay, startsAt, endsAt, location }) => ({
            key: id,
            icon: 'mobile-iphone',
            title,
            meta: [
              {
                key: 'times',
                label: isAllDay
                  ? word('all-day')
                  : `${formatTime(startsAt, date)}-${formatTime(endsAt, date)}`,
              },
              location && { key: 'location', icon: 'map-marker-alt', label: location },
            ],
          }))}
        />
      )}
    </section>
  )
}
