/*
 * Shows the chosen date as a heading with a list of cards for its events below it. The date
 * decides everything: the items, the message for an empty list, and the key that makes the list
 * slide in anew.
 */
import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { ApiDate } from '@/domain/records/values'
import { CardList } from '@/shell/dataviews/list/CardList'
import { useShiftSyncCutoffDate } from '@/ui/calendar/useShiftSyncCutoffDate'
import { Heading } from '@/ui/primitives/text/Heading'
import { useDateEventListItems } from './useDateEventListItems'

/** What the calendar has on the chosen date. */
export function DateEventList({ date }: { date: ApiDate }) {
  const t = useBundleTranslator('modules.worker-calendar.event-list')
  const navigatorText = useBundleTranslator('modules.calendar.period-navigator')
  const { formatDate } = useLocale()
  // API dates run from year to day, so comparing them as text follows the calendar. With a cutoff
  // of 2027-03-01, an empty 2027-02-28 gets the cutoff message and 2027-03-01 itself the ordinary
  // one.
  const cutoffDate = useShiftSyncCutoffDate()
  // of older work the store holds nothing for staff
  const emptyMessage =
    date < toApiDate(cutoffDate)
      ? navigatorText('sync-shift-cutoff', { date: formatDate(cutoffDate) })
      : t('empty-date')
  const items = useDateEventListItems(date)
  return (
    <Section>
      <Center>
        <Heading element="h3" color="secondary">
          {formatDate(date)}
        </Heading>
      </Center>
      <SlideIn key={date}>
        <CardList items={items} noContentMessage={emptyMessage} />
      </SlideIn>
    </Section>
  )
}

const Section = styled.section`
  flex: 1 1 0;
  min-width: 0;
`

const Center = styled.div`
  display: flex;
  justify-content: center;
`

/**
 * Without a `to`, the animation ends at the element's own style.
 */
const slideIn = keyframes`
  from {
    opacity: 0;
    transform: translateY(25px);
  }
`

/**
 * An animation plays when its element is created, hence the key on the date: without it, another
 * date would only swap the cards.
 */
const SlideIn = styled.div`
  animation: ${slideIn} 250ms ease-out;
`
