/*
 * Shows the on-call time of a shift and the periods in which someone was called, and lets both be
 * changed in a window. The form holds the values: the fields, the extra button and the window each
 * read them through `useOnCallTimes` by the name of the shift, so they share no other state. While
 * the fields are shown, an effect also keeps the start and the end of the on-call time within the
 * declared times of the shift.
 */
import styled from '@emotion/styled'
import { sortBy } from 'es-toolkit/array'
import { useEffect, useRef, useState } from 'react'
import { formatShiftTimes } from '@/core/dates/format'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { getPlannedOnCallTimes, keepWithinShift } from '@/domain/declarations/onCallTimes'
import type { PreparedShift } from '@/domain/declarations/preparedShift'
import { OnCallShiftType } from '@/domain/enums/shifts'
import type { OnCallActivePeriod } from '@/domain/records/shifts'
import type { ApiDateTime } from '@/domain/records/values'
import { Button } from '@/ui/buttons/Button'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { FormInlineField } from '@/ui/inputs/FormInlineField'
import { InlineField } from '@/ui/inputs/InlineField'
import { space } from '@/ui/theme/styles'
import { Modal } from '@/ui/windows/Modal'
import { OnCallTimesDialog, type OnCallTimesResult } from './dialogs/OnCallTimesDialog'

const texts = 'components.declarations.declare-shifts'

interface OnCallProps {
  shift: PreparedShift
  /** Where the shift stands in the form. */
  name: string
}

function useOnCallTimes(name: string) {
  const [shiftStartsAt] = useFieldValue<ApiDateTime>(`${name}.starts_at`)
  const [shiftEndsAt] = useFieldValue<ApiDateTime>(`${name}.ends_at`)
  const [startsAt, setStartsAt] = useFieldValue<ApiDateTime | null>(`${name}.on_call_starts_at`)
  const [endsAt, setEndsAt] = useFieldValue<ApiDateTime | null>(`${name}.on_call_ends_at`)
  const [activePeriods, setActivePeriods] = useFieldValue<OnCallActivePeriod[] | null>(
    `${name}.on_call_active_periods`,
  )
  // An on-call time that is empty follows the shift's own start or end. This stands in for the
  // value when reading and isn't written to the form.
  return {
    shiftStartsAt,
    shiftEndsAt,
    startsAt: startsAt || shiftStartsAt,
    endsAt: endsAt || shiftEndsAt,
    activePeriods: activePeriods ?? [],
    setTimes(result: OnCallTimesResult) {
      setStartsAt(result.startsAt)
      setEndsAt(result.endsAt)
      // `sortBy` gives a new array each time. By that `useTimeWithinShift` notices that the window
      // was submitted, even if the time itself is the same. The fields are drawn in this order.
      setActivePeriods(sortBy(result.activePeriods, ['starts_at']))
    },
    setStartsAt,
    setEndsAt,
  }
}

/** A time that was moved comes back once the shift has room for it: who types "10:00" passes "01:00". */
function useTimeWithinShift(
  { activePeriods, shiftStartsAt, shiftEndsAt }: ReturnType<typeof useOnCallTimes>,
  time: ApiDateTime,
  setTime: (time: ApiDateTime) => void,
  planned: ApiDateTime | null,
) {
  // what comes back from an earlier visit may have been moved there
  const isMoved =
    planned && keepWithinShift(planned, { starts_at: shiftStartsAt, ends_at: shiftEndsAt }) === time
  // `chosen` is the time that someone wants, `kept` is what the shift had room for. If the first
  // value is just where the planned time would be moved to, the planned one is taken as chosen.
  const last = useRef({ chosen: isMoved ? planned : time, kept: time, activePeriods })
  useEffect(() => {
    // the window with these times writes all of them, also one that stays as it was
    const isChosen = time !== last.current.kept || activePeriods !== last.current.activePeriods
    // Say 22:00 was chosen and a shift start of 23:00 moved it to 23:00. With the same
    // `activePeriods` array, 23:00 equals `kept`, so 22:00 stays the chosen time and is tried
    // again when the start changes.
    const chosen = isChosen ? time : last.current.chosen
    const kept = keepWithinShift(chosen, { starts_at: shiftStartsAt, ends_at: shiftEndsAt })
    // Has to be stored before the form changes: on the next run the moved time equals `kept` and
    // isn't taken for a choice.
    last.current = { chosen, kept, activePeriods }
    // The effect runs after every render, so it may only write a time that differs, or it would
    // keep causing new renders.
    if (kept !== time) setTime(kept)
  })
}

/** When someone was on call, and called; each opens the window that changes it. */
export function DeclareOnCallFields({ shift, name }: OnCallProps) {
  const t = useBundleTranslator(texts)
  const nameType = useEnumLabel(OnCallShiftType)
  const times = useOnCallTimes(name)
  const [isOpen, setIsOpen] = useState(false)
  const planned = getPlannedOnCallTimes(shift)
  // Start and end each have a ref of their own, so both notice a submitted window.
  useTimeWithinShift(times, times.startsAt, times.setStartsAt, planned.on_call_starts_at)
  useTimeWithinShift(times, times.endsAt, times.setEndsAt, planned.on_call_ends_at)
  const type = shift.on_call_shift_type
  // Comes after the hooks, which must run in the same order on every render.
  if (!type) return null
  const { icon, color } = OnCallShiftType.enum[type]
  const open = () => setIsOpen(true)
  return (
    <>
      <FormInlineField
        name={`${name}.on_call_starts_at`}
        label={nameType(type)}
        icon={icon}
        iconColor={color}
      >
        <TimesButton
          label={formatShiftTimes({ starts_at: times.startsAt, ends_at: times.endsAt })}
          onClick={open}
        />
      </FormInlineField>
      {times.activePeriods.map((period) => (
        <InlineField
          key={period.starts_at}
          label={t('on-call-active-periods')}
          icon="alarm-clock"
          iconColor={color}
        >
          <TimesButton label={formatShiftTimes(period)} color={color} onClick={open} />
        </InlineField>
      ))}
      {isOpen && <OnCallTimesModal shift={shift} name={name} onClose={() => setIsOpen(false)} />}
    </>
  )
}

/**
 * Another way into the same window, with its own open state. It doesn't move any times itself.
 */
export function EditOnCallTimesButton({ shift, name }: OnCallProps) {
  const t = useBundleTranslator(texts)
  const [isOpen, setIsOpen] = useState(false)
  const type = shift.on_call_shift_type
  if (!type) return null
  const { icon, color } = OnCallShiftType.enum[type]
  return (
    <>
      <Button
        size="small"
        transparent
        icon={icon}
        variant={color}
        label={t(`edit-on-call-times.${type}.title`)}
        onClick={() => setIsOpen(true)}
      />
      {isOpen && <OnCallTimesModal shift={shift} name={name} onClose={() => setIsOpen(false)} />}
    </>
  )
}

function OnCallTimesModal({ shift, name, onClose }: OnCallProps & { onClose: () => void }) {
  // The setters are taken out so that the dialog gets values only. Nothing reaches the form until
  // it submits.
  const { setTimes, setStartsAt, setEndsAt, ...times } = useOnCallTimes(name)

  function handleSubmit(result: OnCallTimesResult) {
    setTimes(result)
    onClose()
  }

  return (
    <Modal onClose={onClose}>
      <OnCallTimesDialog shift={shift} {...times} onSubmit={handleSubmit} />
    </Modal>
  )
}

/** In line with the inputs beside it. */
const TimesButton = styled(LinkButton)`
  padding: ${space(1, 0)};
`
