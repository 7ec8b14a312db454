/*
 * Lets the user set a week's usual times and applies them to all rows of the enclosing form. On
 * opening, the rows' current values are read into two starting schedules, one by weekday and one
 * for all days alike. On completion the chosen schedule is compared with the one that belongs to
 * its mode, and the resulting fields are registered together before the caller is told.
 */
import styled from '@emotion/styled'
import { useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { WeekSchedule } from '@/domain/records/shifts'
import { WeekScheduleEditor } from '@/domain/weekSchedule/WeekScheduleEditor'
import { FormContext, useEnclosingForm } from '@/ui/forms/engine/context'
import { useFormData } from '@/ui/forms/useFormData'
import { Text } from '@/ui/primitives/text/Text'
import { space } from '@/ui/theme/styles'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { keepOfferedChoices } from './offeredChoices'
import { listScheduledFields, type ScheduledRow, type ShiftDayValues } from './shiftDays'
import { fillSchedule, listTakenAway, readSchedule } from './usualTimes'

interface ChangeTimesDialogProps {
  /** Where the rows stand in the form. */
  name?: string
  /** In their order; the first says what there is to choose. */
  rows: readonly ScheduledRow[]
  weekSchedule: WeekSchedule
  /** The rows have their times by then. */
  onComplete: (schedule: WeekSchedule) => void
  onClose: () => void
}

/** Sets the times of all rows through the usual times of a week. */
export function ChangeTimesDialog(props: ChangeTimesDialogProps) {
  const { name = 'shifts', rows, weekSchedule, onComplete, onClose } = props
  // Without rows both columns are simply undefined.
  const { shiftTypeSet, allowedOnCallShiftTypes } = rows[0] ?? {}
  const columns = { shiftTypeSet, allowedOnCallShiftTypes }
  const values = useFormData<ShiftDayValues[]>(name)
  // Computed once, on mounting: later changes to the rows don't shift the schedules that the
  // choice is measured against.
  const [{ schedule, ofAllDays }] = useState(() => {
    // Date and booking state come last, so those of the row win over the form's values.
    const current = rows.map(({ date, isBooked }, index) => ({ ...values[index], date, isBooked }))
    const read = (earlier: WeekSchedule) => keepOfferedChoices(readSchedule(earlier, current), columns)
    const firstDay = { same_for_all_days: true, days: weekSchedule.days.slice(0, 1) }
    return { schedule: read(weekSchedule), ofAllDays: read(firstDay) }
  })
  const t = useBundleTranslator('components.create-shifts.details')
  const { register } = useEnclosingForm('ChangeTimesDialog')

  function handleComplete(chosen: WeekSchedule) {
    // Both helpers below get the starting schedule of the mode that was chosen.
    const shown = chosen.same_for_all_days ? ofAllDays : schedule
    // The type that a row has now is passed along with it. With the default name, `start_time` of
    // the third row is written to `shifts.2.start_time`.
    const fields = rows.flatMap((row, index) =>
      [
        ...listScheduledFields(chosen, { ...row, shift_type_id: values[index]?.shift_type_id }, shown),
        ...listTakenAway(chosen, shown, row.date),
      ].map(([field, value]) => [`${name}.${index}.${field}`, value] as const),
    )
    // all at once: one by one, a hundred rows would take seconds
    register(
      fields.map(([path]) => path),
      fields.map(([, value]) => value),
    )
    // Must come after `register`, as `onComplete` counts on rows that have their times.
    onComplete(fillSchedule(chosen, weekSchedule))
    onClose()
  }

  // Changes along the way are ignored: closing the window without completing it writes nothing to
  // the rows.
  return (
    <Modal onClose={onClose}>
      <Window size={shiftTypeSet ? 'xxl' : 'xl'} title={t('change-times')} icon="clock">
        {/* the messages of the form are no matter of this window */}
        <FormContext value={null}>
          <form noValidate>
            <Info muted>{t('change-times-info')}</Info>
            <WeekScheduleEditor
              {...columns}
              formSection={{ transparent: true }}
              value={schedule}
              commonDay={ofAllDays.days[0]}
              onChange={() => {}}
              onComplete={handleComplete}
            />
          </form>
        </FormContext>
      </Window>
    </Modal>
  )
}

const Info = styled(Text)`
  display: block;
  padding: ${space(2, 3, 0)};
`
