/*
 * Draws the fields for worked time in one row of a form: start and end together as one inline
 * field, and the break as another. Both derive their field names from the row's `name` and keep no
 * value themselves. The end input gets a lower limit that is worked out from the start in `times`,
 * so a caller has to pass the current start for that limit to follow.
 */
import { parseDate } from '@/core/dates/parse'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { ApiDate, ApiDateTime } from '@/domain/records/values'
import { modelIcons } from '@/ui/icons/modelIcons'
import { FormInlineField } from '@/ui/inputs/FormInlineField'
import { BreaktimeInput } from '@/ui/inputs/numbers/BreaktimeInput'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { endTimeFormat } from '@/ui/inputs/typing/inputFormats'
import type { NumberBounds } from '@/ui/inputs/typing/numberText'
import type { DeclaredTimes } from './useDeclaredTimes'

const texts = 'components.declarations.declare-shifts'

/**
 * In milliseconds, the unit that `getTime()` counts in.
 */
const minute = 60_000

interface WorkedTimesFieldProps {
  /** Where the row stands in the form. */
  name: string
  date: ApiDate
  /** Who begins late at a night shift begins on the next day. */
  plannedStart?: ApiDateTime
  times: Pick<DeclaredTimes, 'starts_at'>
}

/** From when to when was worked on a day. */
export function WorkedTimesField({ name, date, plannedStart, times }: WorkedTimesFieldProps) {
  const t = useBundleTranslator(texts)
  const word = useBundleTranslator('words')
  const { starts_at } = times
  // The earliest end is one minute after the start: 22:00 gives 22:01. The sum is made on a full
  // date and time, so 23:59 gives midnight of the next day. Without a start there is no limit.
  const firstEnd = starts_at && new Date(parseDate(starts_at).getTime() + minute)
  // Shared by both inputs; `as const` keeps `valueType` a literal type instead of a plain string.
  const dateTime = { valueType: 'dateTime', date, hideClockIcon: true } as const
  return (
    <FormInlineField
      name={`${name}.starts_at`}
      otherNames={[`${name}.ends_at`]}
      label={t('times')}
      icon="clock"
    >
      <TimeInput {...dateTime} closeTo={plannedStart} aria-label={`${t('times')}, ${word('from')}`} />
      -
      <TimeInput
        {...dateTime}
        name={`${name}.ends_at`}
        options={endTimeFormat}
        forceValueAfter={firstEnd}
        aria-label={`${t('times')}, ${word('until')}`}
      />
    </FormInlineField>
  )
}

const { icon, color: iconColor } = modelIcons.breaktime
/**
 * Renamed to the prop names of the field, so that it can be spread there.
 */
const breaktimeIcon = { icon, iconColor }

type BreaktimeFieldProps = Pick<WorkedTimesFieldProps, 'name'> & Pick<NumberBounds, 'max'>

export function BreaktimeField({ name, ...bounds }: BreaktimeFieldProps) {
  const t = useBundleTranslator(texts)
  return (
    <FormInlineField name={`${name}.hours_breaktime`} label={t('breaktime')} {...breaktimeIcon}>
      <BreaktimeInput hideIcon valueType="hours" {...bounds} />
    </FormInlineField>
  )
}
