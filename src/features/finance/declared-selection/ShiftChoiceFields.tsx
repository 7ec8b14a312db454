/*
 * Draws two date inputs and up to two multiple selects that edit one choice held by the caller.
 * Each input reads its own field of the choice and reports a whole new choice with just that field
 * replaced, so nothing is stored here. The options of the selects come from a hook that gets the
 * remaining props.
 */
import { useI18n } from '@/core/i18n/useI18n'
import type { RecordId } from '@/domain/records/values'
import { DateInput } from '@/ui/dates/DateInput'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Select } from '@/ui/select/Select'
import type { ChosenShifts, ShiftChoice } from './shiftChoice'
import { useShiftOptions } from './useShiftOptions'

interface ShiftChoiceFieldsProps extends Omit<ChosenShifts<unknown>, 'chosen'> {
  choice: ShiftChoice
  onChange: (choice: ShiftChoice) => void
  /**
   * Leaves out the select alone: any `worker_ids` in the choice stay as they are and are passed on
   * with each change.
   */
  hideWorkers?: boolean
}

/** Narrows declared shifts by date, worker and location. */
export function ShiftChoiceFields({ choice, onChange, hideWorkers, ...counts }: ShiftChoiceFieldsProps) {
  const { attr } = useI18n()
  const { workerOptions, locationOptions } = useShiftOptions(counts)
  // The literal names let `choice[name]` be typed as a list of ids, and serve as field, label and
  // key at once.
  const selects = [
    ...(hideWorkers ? [] : [{ name: 'worker_ids', options: workerOptions } as const]),
    { name: 'location_ids', options: locationOptions } as const,
  ]
  // Cleared inputs are reported in one form: null for a date, an empty list for ids.
  return (
    <>
      <FieldRow>
        {(['from_date', 'through_date'] as const).map((name) => (
          <FieldLayout key={name} label={attr(name)} optional>
            <DateInput
              nullable
              value={choice[name]}
              onChange={(date) => onChange({ ...choice, [name]: date || null })}
            />
          </FieldLayout>
        ))}
      </FieldRow>
      {selects.map(({ name, options }) => (
        <FieldLayout key={name} label={attr(name)} optional>
          <Select<RecordId[]>
            multiple
            options={options}
            value={[...choice[name]]}
            onChange={(ids) => onChange({ ...choice, [name]: ids ?? [] })}
          />
        </FieldLayout>
      ))}
    </>
  )
}
