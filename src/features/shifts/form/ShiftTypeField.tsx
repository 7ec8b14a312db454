/*
 * Offers the shift types that suit a row and copies the values of the chosen one into the row's
 * form fields. The outer component works out what is on offer and renders nothing if the list is
 * empty and the row has no type. The inner one holds the select and does the writing, after which
 * other inputs bound to the same fields show the new values.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { ShiftTypeSelect } from '@/domain/labels/ShiftTypeSelect'
import type { ShiftType } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { useShiftTypeSetForShift } from '@/domain/shifts/useShifts'
import { listOfferedTypes, readShiftType } from '@/domain/weekSchedule/shiftTypes'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { FormInlineField } from '@/ui/inputs/FormInlineField'
import { useShiftDetailsEditorShiftData } from './useShiftDetailsEditorShiftData'

interface ShiftTypeFieldProps {
  date: ApiDate
  /** Where the row stands in the form. */
  name: string
  shift?: Shift
}

/** A choice among the usual kinds of shift, where there are any for this one, or it has one all the same. */
export function ShiftTypeField({ date, name, shift }: ShiftTypeFieldProps) {
  const shiftData = useShiftDetailsEditorShiftData({ name, shift })
  const shiftTypes = listOfferedTypes({
    shiftTypeSet: useShiftTypeSetForShift(shiftData),
    allowedOnCallShiftTypes: shiftData.flow_configuration?.settings?.allowedOnCallShiftTypes,
  })
  const [value] = useFieldValue<RecordId | null | undefined>(`${name}.shift_type_id`)
  // A row that already has a type keeps the field even with nothing on offer, so the type can
  // still be seen and cleared.
  if (!shiftTypes.length && !value) return null
  return <Choice date={date} name={name} shiftTypes={shiftTypes} isForNew={!shift} />
}

const noOnCallTimes = { on_call_start_time: null, on_call_end_time: null }

interface ChoiceProps extends Omit<ShiftTypeFieldProps, 'shift'> {
  shiftTypes: readonly ShiftType[]
  isForNew: boolean
}

function Choice({ date, name, shiftTypes, isForNew }: ChoiceProps) {
  const t = useBundleTranslator('components.create-shifts.details')
  const { setValue } = useEnclosingForm('ShiftTypeField')
  const [value] = useFieldValue<RecordId | null | undefined>(`${name}.shift_type_id`)
  // Searches all sets and not just the types on offer, since the row may have a type from
  // elsewhere. One that isn't found is shown by its id, such as "#12".
  const allTypes = useSyncResource('shiftTypeSets').flatMap(({ shift_types = [] }) => shift_types)
  const findType = (id: RecordId | null) => allTypes.find((shiftType) => shiftType.id === id)

  function handleChange(id: RecordId | null) {
    const shiftType = findType(id)
    // The nulls come first, so on-call times of the new type replace them, and a type without any
    // clears those of the type before. When the choice is cleared, or the type has no attributes,
    // the nulls are left out.
    const fields = { ...(shiftType?.shift_attributes && noOnCallTimes), ...readShiftType(shiftType) }
    // Each value goes to its own field of the row: `on_call_start_time` to
    // "shifts.3.on_call_start_time", for instance.
    for (const [field, next] of Object.entries(fields)) setValue(`${name}.${field}`, next)
  }

  return (
    <FormInlineField name={`${name}.shift_type_id`} label={t('shift-type')} inputWidth={150}>
      <ShiftTypeSelect<RecordId | null>
        small
        nullable
        isForNew={isForNew}
        shiftTypes={shiftTypes}
        forDate={date}
        getDisplayValue={(id) => findType(id)?.code ?? `#${id}`}
        value={value ?? null}
        onChange={handleChange}
      />
    </FormInlineField>
  )
}
