import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { OnCallShiftType } from '@/domain/enums/shifts'
import type { ShiftTypeSet } from '@/domain/records/rates'
import type { WeekSchedule } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { WeekScheduleEditor } from '@/domain/weekSchedule/WeekScheduleEditor'
import { FormContext, useEnclosingForm } from '@/ui/forms/engine/context'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { listScheduledFields } from './shiftDays'

interface ChangeTimesDialogProps {
  /** Where the rows stand in the form. */
  name?: string
  /** Of the rows, in their order. */
  dates: readonly ApiDate[]
  weekSchedule: WeekSchedule
  /** That applies to the first row. */
  shiftTypeSet?: ShiftTypeSet | null
  allowedOnCallShiftTypes?: readonly OnCallShiftType[] | null
  /** The rows have their times by then. */
  onComplete: (schedule: WeekSchedule) => void
  onClose: () => void
}

/** Sets the times of all rows through the usual times of a week. */
export function ChangeTimesDialog(props: ChangeTimesDialogProps) {
  const { name = 'shifts', dates, weekSchedule, onComplete, onClose, ...columns } = props
  const t = useBundleTranslator('components.create-shifts.details')
  const { register } = useEnclosingForm('ChangeTimesDialog')

  function handleComplete(schedule: WeekSchedule) {
    const fields = dates.flatMap((date, index) =>
      listScheduledFields(schedule, date).map(
        ([field, value]) => [`${name}.${index}.${field}`, value] as const,
      ),
    )
    // all at once: one by one, a hundred rows would take seconds
    register(
      fields.map(([path]) => path),
      fields.map(([, value]) => value),
    )
    onComplete(schedule)
    onClose()
  }

  return (
    <Modal onClose={onClose}>
      <Window size={props.shiftTypeSet ? 'xxl' : 'xl'} title={t('change-times')} icon="clock">
        {/* the messages of the form are no matter of this window */}
        <FormContext value={null}>
          <form noValidate>
            <WeekScheduleEditor
              {...columns}
              formSection={{ transparent: true }}
              value={weekSchedule}
              onChange={() => {}}
              onComplete={handleComplete}
            />
          </form>
        </FormContext>
      </Window>
    </Modal>
  )
}
