/*
 * Edits a week schedule as a form control, either with one row for all days or with a row for
 * each. The value fills a set of atoms, the table edits those, and the apply part reads the
 * resulting schedule and hands it back to the control. Values that arrive from outside refill the
 * atoms, except for the one that was applied last.
 */
import styled from '@emotion/styled'
import { isEqual } from 'es-toolkit'
import { useAtom, useStore } from 'jotai'
import { useRef, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useChange } from '@/core/util/useChange'
import type { WeekSchedule, WeekScheduleDay } from '@/domain/records/shifts'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { FormSection, type FormSectionProps } from '@/ui/forms/FormSection'
import { RadioGroup } from '@/ui/inputs/choices/RadioGroup'
import { space } from '@/ui/theme/styles'
import type { WeekScheduleColumns } from './columns'
import { createWeekScheduleState } from './editorState'
import { WeekScheduleApply } from './WeekScheduleApply'
import { WeekScheduleTable } from './WeekScheduleTable'

interface WeekScheduleEditorProps extends FormControlProps<WeekSchedule>, WeekScheduleColumns {
  /** What all days start from when they become the same; by default that is Monday. */
  commonDay?: WeekScheduleDay
  onComplete?: (schedule: WeekSchedule) => void
  /** Changes the value at once; otherwise a button does. */
  autoApply?: boolean
  formSection?: Omit<FormSectionProps, 'children'>
}

/** The usual times of a week: the same for every day, or by day. */
export function WeekScheduleEditor(props: WeekScheduleEditorProps) {
  const { name, value, onChange, transformValue, commonDay, ...others } = props
  // What remains after these are the column settings, which go to the table.
  const { onComplete, autoApply, formSection, ...columns } = others
  const t = useBundleTranslator('components.week-schedule-editor')
  const control = useFormControl<WeekSchedule>({ name, value, onChange, transformValue })
  // Created once, so the atoms keep their identity and edits survive a render. A commonDay that
  // changes later has no effect.
  const [state] = useState(() => createWeekScheduleState(control.value, commonDay))
  const [sameForAllDays, setSameForAllDays] = useAtom(state.sameForAllDaysAtom)
  const lastApplied = useRef<WeekSchedule>(null)
  const editor = useRef<HTMLDivElement>(null)

  const store = useStore()
  // Writing back an applied schedule would lose edits: with the same times for all days it holds
  // one day, which would fill each weekday's row, so switching back to separate days would show
  // that day seven times.
  useChange(control.value, (schedule) => {
    if (!isEqual(schedule, lastApplied.current)) store.set(state.scheduleAtom, schedule)
  })

  // The schedule is remembered before the control changes, so that the comparison above recognises
  // it when it returns as the new value.
  function handleApply(schedule: WeekSchedule) {
    lastApplied.current = schedule
    control.onChange(schedule)
    onComplete?.(schedule)
  }

  return (
    <FormSection {...formSection}>
      <Editor ref={editor} role="group" {...control.groupAttributes}>
        <RadioGroup
          horizontal
          value={sameForAllDays}
          onChange={setSameForAllDays}
          options={[
            { value: true, label: t('same-for-all-days.true'), icon: 'star' },
            { value: false, label: t('same-for-all-days.false'), icon: 'calendar-week' },
          ]}
        />
        <WeekScheduleTable {...columns} state={state} />
      </Editor>
      <WeekScheduleApply
        scheduleAtom={state.scheduleAtom}
        autoApply={autoApply}
        hasSchedule={Boolean(control.value)}
        editor={editor}
        onApply={handleApply}
      />
    </FormSection>
  )
}

const Editor = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  min-width: 0;
`
