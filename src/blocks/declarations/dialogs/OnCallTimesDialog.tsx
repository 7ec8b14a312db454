/*
 * Asks when someone was on call during a shift and at which times they were called, and hands both
 * back as one result. One form serves two steps: while a period is being added, submit checks it
 * and puts it in the list; otherwise submit checks everything together and calls `onSubmit`. The
 * on-call times live in the form, while the list of periods is component state once it has been
 * changed. The time inputs pick the date that belongs to a typed time, and the handlers refuse
 * what still falls outside the limits.
 */
import { useMemo, useState } from 'react'
import { addDays } from '@/core/dates/calendar'
import { formatTime } from '@/core/dates/format'
import { parseDate, toApiDateTime } from '@/core/dates/parse'
import { useFeedback } from '@/core/feedback/context'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { isActiveWithinOnCall } from '@/domain/declarations/onCallTimes'
import { OnCallShiftType } from '@/domain/enums/shifts'
import type { OnCallActivePeriod, Shift } from '@/domain/records/shifts'
import type { ApiDateTime } from '@/domain/records/values'
import { Button } from '@/ui/buttons/Button'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { endTimeFormat } from '@/ui/inputs/typing/inputFormats'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Tag } from '@/ui/primitives/Tag'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Window } from '@/ui/windows/Window'

export interface OnCallTimesResult {
  startsAt: ApiDateTime
  endsAt: ApiDateTime
  /** In the order entered. */
  activePeriods: OnCallActivePeriod[]
}

export interface OnCallTimesDialogProps extends OnCallTimesResult {
  shift: Pick<Shift, 'date' | 'on_call_shift_type'>
  /** As declared. */
  shiftStartsAt: ApiDateTime
  shiftEndsAt: ApiDateTime
  onSubmit: (result: OnCallTimesResult) => void
}

interface OnCallValues {
  starts_at: ApiDateTime
  ends_at: ApiDateTime
  /** The time that is being added. */
  new: { starts_at: ApiDateTime | null; ends_at: ApiDateTime | null }
}

const noTimes = { starts_at: null, ends_at: null }

/**
 * In milliseconds, to calculate with `getTime()`.
 */
const minute = 60_000
const hour = 60 * minute

/** When someone was on call during a shift, and when they were called. */
export function OnCallTimesDialog(props: OnCallTimesDialogProps) {
  const { shift, shiftStartsAt, shiftEndsAt, onSubmit } = props
  // A shift without a type is treated as `SleepAtLocation`, which decides the texts as well as the
  // icon and the color.
  const type = shift.on_call_shift_type ?? 'SleepAtLocation'
  const { t, word } = useI18n(`components.declarations.declare-shifts.edit-on-call-times.${type}`)
  const { formatDate } = useLocale()
  const feedback = useFeedback()
  const { icon, color } = OnCallShiftType.enum[type]
  // Undefined until a period is added or removed here. From then on this list wins, and later
  // changes of the periods in the props no longer show.
  const [changedPeriods, setActivePeriods] = useState<readonly OnCallActivePeriod[]>()
  // as they are now: a colleague may change them meanwhile
  const activePeriods = changedPeriods ?? props.activePeriods
  const [isAdding, setIsAdding] = useState(false)
  // Depends on the two times only, so adding or removing a period doesn't give the form new
  // initial data.
  const initialData = useMemo(
    () => ({ starts_at: props.startsAt, ends_at: props.endsAt, new: noTimes }),
    [props.startsAt, props.endsAt],
  )
  const form = useForm<OnCallValues>({
    initialData,
    staysInApp: true,
    onSubmit: isAdding ? addPeriod : confirm,
  })

  // Returns undefined, so that a handler can show the message and stop in one `return`.
  const refuse = (key: string) => void feedback?.showError(t(key))

  // Clears both times as well, since the fields stay part of the form's values when they
  // disappear. Otherwise the next period would start with the times of the previous one.
  function stopAdding() {
    form.setValue('new.starts_at', null)
    form.setValue('new.ends_at', null)
    setIsAdding(false)
  }

  function addPeriod({ starts_at: startsAt, ends_at: endsAt, new: { starts_at, ends_at } }: OnCallValues) {
    if (!starts_at || !ends_at) return refuse('enter-times')
    const period = { starts_at, ends_at }
    // Compares with the on-call times as they stand in the form, which may differ from the props.
    // On call from 22:00 until 07:00, a period from 06:30 until 07:30 is refused, and the fields
    // stay open for correction.
    if (!isActiveWithinOnCall(period, { startsAt, endsAt })) return refuse('incorrect-times')
    setActivePeriods([...activePeriods, period])
    stopAdding()
  }

  function confirm({ starts_at: startsAt, ends_at: endsAt }: OnCallValues) {
    // These are compared as text, which works because year, month, day and time stand in that
    // order with fixed widths. In a shift from 20:00, a start at 19:00 on the same date is too
    // early. An equal start and end passes: that is no time on call at all.
    const isWithinShift = startsAt >= shiftStartsAt && startsAt <= endsAt && endsAt <= shiftEndsAt
    const onCall = { startsAt, endsAt }
    // Periods are checked again, because the on-call times can be changed after a period was
    // accepted. An empty list passes, as `every` is then true.
    if (!isWithinShift || !activePeriods.every((period) => isActiveWithinOnCall(period, onCall))) {
      return refuse('incorrect-times')
    }
    onSubmit({ ...onCall, activePeriods: [...activePeriods] })
  }

  // Part of the text keys of both buttons, which differ once there is a period.
  const question = activePeriods.length ? 'not-first' : 'first'
  return (
    <Window size="md" icon={icon} title={`${t('title')} (${formatDate(shift.date)})`}>
      <Form form={form} hideDebugSection flex>
        <FormSection transparent>
          <Markdown source={t('intro')} />
          <OnCallTimeFields date={shift.date} {...{ shiftStartsAt, shiftEndsAt }} />
          {activePeriods.length > 0 && (
            <Flex wrap gap={1}>
              {activePeriods.map((period, index) => (
                <Tag
                  // biome-ignore lint/suspicious/noArrayIndexKey: the same time can be entered twice
                  key={index}
                  icon="alarm-clock"
                  color={color}
                  wraps
                  label={t('active-times', {
                    start_time: formatTime(period.starts_at),
                    end_time: formatTime(period.ends_at),
                  })}
                  onDelete={() => setActivePeriods(activePeriods.toSpliced(index, 1))}
                />
              ))}
            </Flex>
          )}
          {isAdding && (
            <>
              <Markdown source={t('add-times.intro')} />
              <NewTimeFields date={shift.date} />
            </>
          )}
        </FormSection>
        {isAdding ? (
          // back stands first, but comes last with the keyboard
          <FormActions submit={{ icon: 'arrow-right', label: word('continue'), style: { order: 2 } }}>
            <Button plain icon="arrow-left" label={word('back')} onClick={stopAdding} />
          </FormActions>
        ) : (
          <FormActions
            submit={{
              icon: 'check-circle',
              variant: 'success',
              label: t(`add-times.${question}.no`),
              style: { order: 2 },
            }}
          >
            <Button
              icon="alarm-clock"
              variant={color}
              label={t(`add-times.${question}.yes`)}
              onClick={() => setIsAdding(true)}
            />
          </FormActions>
        )}
      </Form>
    </Window>
  )
}

type TimeFieldsProps = Pick<Shift, 'date'>

type OnCallTimeFieldsProps = TimeFieldsProps & Pick<OnCallTimesDialogProps, 'shiftStartsAt' | 'shiftEndsAt'>

function OnCallTimeFields({ date, shiftStartsAt, shiftEndsAt }: OnCallTimeFieldsProps) {
  const [startsAt] = useFieldValue<ApiDateTime>('starts_at')
  // Leaves two hours of room before the shift, so that a start that is slightly too early keeps
  // its own date and is refused on submit. For a shift from 20:00 the limit is 18:00, so 19:00
  // remains 19:00 that evening.
  const firstStart = new Date(parseDate(shiftStartsAt).getTime() - 2 * hour)
  // from 08:00 until 08:00 is a whole day where the shift lasts that long, and no time at all elsewhere
  const canLastADay = startsAt && toApiDateTime(addDays(startsAt, 1)) <= shiftEndsAt
  // One minute extra pushes an end with the same clock time to the next day. With a start at 08:00
  // and a shift until 08:00 the next day, the limit is 08:01, so an end of 08:00 falls 24 hours
  // later. In a shift until 19:00, the limit is the start itself, and 10:00 until 10:00 stays
  // without length.
  const firstEnd = canLastADay ? new Date(parseDate(startsAt).getTime() + minute) : startsAt
  return (
    <FieldRow>
      <FormField name="starts_at">
        <TimeInput valueType="dateTime" date={date} icon="bed" forceValueAfter={firstStart} />
      </FormField>
      <FormField name="ends_at">
        <TimeInput
          valueType="dateTime"
          date={date}
          icon="sunrise"
          options={endTimeFormat}
          forceValueAfter={firstEnd}
        />
      </FormField>
    </FieldRow>
  )
}

/**
 * The new start is placed after the start of the time on call, and the new end after the new
 * start, or after the on-call start as long as that is empty. On call from 22:00, a typed 01:00
 * thus falls on the next date.
 */
function NewTimeFields({ date }: TimeFieldsProps) {
  const [onCallStartsAt] = useFieldValue<ApiDateTime>('starts_at')
  const [startsAt] = useFieldValue<ApiDateTime | null>('new.starts_at')
  return (
    <FieldRow>
      <FormField name="new.starts_at" autoFocus>
        <TimeInput valueType="dateTime" date={date} icon="alarm-clock" forceValueAfter={onCallStartsAt} />
      </FormField>
      <FormField name="new.ends_at">
        <TimeInput
          valueType="dateTime"
          date={date}
          icon="bed"
          options={endTimeFormat}
          forceValueAfter={startsAt ?? onCallStartsAt}
        />
      </FormField>
    </FieldRow>
  )
}
