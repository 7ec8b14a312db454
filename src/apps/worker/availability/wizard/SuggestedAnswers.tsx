/*
 * Offers answers from earlier days for a date that has no response yet, to save entering the same
 * times again. Each suggestion looks up the response at its own offset and shows nothing if there
 * is none. One press copies it to the date and moves the shared current date on to the next.
 */
import { daysFrom } from '@/core/dates/days'
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import type { ApiDate } from '@/domain/records/values'
import { Button } from '@/ui/buttons/Button'
import type { IconName } from '@/ui/icons/iconNames'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { findNextDate } from './answers'
import { useAvailabilityDateAnswer, useAvailabilityResponseForDate, useAvailabilityUpdate } from './context'

const namespace = 'modules.availability.update.date'

interface SuggestionProps {
  /**
   * The date being answered, not the one that the suggestion comes from.
   */
  date: ApiDate
  /** In days, to the date whose answer is suggested. */
  offset: number
  icon: IconName
  text: string
}

/** The answers of the day before and of a week before, to be taken over with one press. */
export const SuggestedAnswers = ({ date }: { date: ApiDate }) => (
  <>
    <Suggestion date={date} offset={-1} icon="calendar-day" text="use-yesterdays-response" />
    <Suggestion date={date} offset={-7} icon="calendar-week" text="use-last-weeks-response" />
  </>
)

function Suggestion({ date, offset, icon, text }: SuggestionProps) {
  const { t } = useI18n(namespace)
  const { formatDate } = useLocale()
  const { dates, answers, setCurrentDate } = useAvailabilityUpdate()
  const { changeAnswer } = useAvailabilityDateAnswer(date)
  const suggestion = useAvailabilityResponseForDate(date, offset)
  if (!suggestion?.response) return null
  const { response, start_time, end_time, end_time_is_next_day } = suggestion

  function handleClick() {
    // Takes over the response and its times alone; anything else the suggestion holds stays with
    // its own date.
    changeAnswer({ response, start_time, end_time, end_time_is_next_day })
    // The answers used here are still those from before the change above. If there is no next
    // date, the worker stays on this one, where the new response replaces the suggestions with the
    // way on.
    const nextDate = findNextDate(dates, date, answers)
    if (nextDate) setCurrentDate(nextDate)
  }

  return (
    <Button plain icon={icon} variant={response === 'Yes' ? 'success' : 'danger'} onClick={handleClick}>
      <Flex vertical gap={1}>
        <Markdown inline source={t(text, { day: formatDate(daysFrom(date, offset), dateFormats.weekDay) })} />
        <span>{t(`response-label.${response}`, { times: `${start_time} - ${end_time}` })}</span>
      </Flex>
    </Button>
  )
}
