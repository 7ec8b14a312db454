/*
 * Shows the place of the current date among the dates of the update and offers them all in a
 * select. The bar, the select and the count are worked out from the same context, so choosing a
 * date only has to set the current one there and the rest follows.
 */
import styled from '@emotion/styled'
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Text } from '@/ui/primitives/text/Text'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import type { AvailabilityDateAnswer } from './answers'
import { useAvailabilityUpdate } from './context'

/**
 * The first two keys are the responses that an answer can hold, so a response serves as key
 * without being translated first.
 */
const marks = {
  Yes: { icon: 'check-circle', color: 'success' },
  No: { icon: 'check-circle', color: 'danger' },
  current: { icon: 'calendar-day', color: 'primary' },
  open: { icon: 'square', color: 'muted' },
} satisfies Record<string, Pick<SelectOption, 'icon' | 'color'>>

/** How far the worker is, and the way to any other date. */
export function AvailabilityDateStrip() {
  const { attr } = useI18n()
  const { formatDate } = useLocale()
  const { dates, currentDate, setCurrentDate, answers } = useAvailabilityUpdate()
  // Counts from one, for the bar as well as the text. The fifth of fourteen dates reads "05 / 14",
  // padded to the width of the total.
  const position = dates.indexOf(currentDate) + 1
  // The current date keeps its own mark even once it is answered. Any other date without a
  // response shows as open, whether or not it was seen.
  const markOf = (date: string, answer?: AvailabilityDateAnswer) =>
    marks[date === currentDate ? 'current' : (answer?.response ?? 'open')]
  return (
    <Flex vertical gap={2}>
      <ProgressBar indefinite={false} max={dates.length} value={position} />
      <Flex wrap gap={2}>
        <Choice>
          <Select<string>
            transparent
            disableSearch
            aria-label={attr('date')}
            value={currentDate}
            onChange={setCurrentDate}
            options={dates.map((date) => ({
              value: date,
              label: `${formatDate(date, dateFormats.weekDay)} ${formatDate(date)}`,
              ...markOf(date, answers[date]),
            }))}
          />
        </Choice>
        <Text muted style={{ fontVariantNumeric: 'tabular-nums', whiteSpace: 'nowrap' }}>
          {String(position).padStart(String(dates.length).length, '0')} / {dates.length}
        </Text>
      </Flex>
    </Flex>
  )
}

/** In large letters it takes the whole line. */
const Choice = styled.div`
  flex: 1 1 11rem;
  display: flex;
  min-width: 0;
`
