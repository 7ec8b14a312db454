import { useState } from 'react'
import { formatTime } from '@/core/dates/format'
import { toApiDate } from '@/core/dates/parse'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { ApiDate } from '@/domain/records/values'
import { List } from '@/ui/lists/List'
import { Heading } from '@/ui/primitives/text/Heading'
import { useAvailabilityUpdate } from './context'

/** What the phone's own calendars have on a date: it may be in the way of work. */
export function PhoneEventsOfDate({ date }: { date: ApiDate }) {
  const t = useBundleTranslator('modules.availability.update.date')
  const { phoneEvents } = useAvailabilityUpdate()
  const [isOpen, setIsOpen] = useState(true)
  const events = phoneEvents.filter(({ startsAt }) => toApiDate(startsAt) === date)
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
          items={events.map(({ id, title, startsAt, endsAt, location }) => ({
            key: id,
            icon: 'mobile-iphone',
            title,
            meta: [
              { key: 'times', label: `${formatTime(startsAt)}-${formatTime(endsAt)}` },
              location && { key: 'location', icon: 'map-marker-alt', label: location },
            ],
          }))}
        />
      )}
    </section>
  )
}
