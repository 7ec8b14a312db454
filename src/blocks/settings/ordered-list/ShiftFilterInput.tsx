import { FilterQueryInput } from '@/shell/filterBuilder/FilterQueryInput'
import { FormField, type FormFieldProps } from '@/ui/forms/FormField'

interface ShiftFilterInputProps extends FormFieldProps {
  /** The rule is for shifts that have a worker, so that it may ask something of the worker too. */
  bookedShifts?: boolean
  /** The rule decides on what workers earn. */
  paysWorkers?: boolean
  /** Keys of fields that are not offered. */
  except?: readonly string[]
}

/** The field in which a rule says for which shifts it counts. */
export const ShiftFilterInput = ({
  bookedShifts = false,
  paysWorkers,
  except,
  ...field
}: ShiftFilterInputProps) => (
  <FormField {...field}>
    <FilterQueryInput
      type="Shift"
      exceptKeys={except}
      settings={{
        includeLocationAndClientAttributes: true,
        includeWorkerAttributes: bookedShifts,
        // clients ask for shifts by the same rules
        usedBy: paysWorkers ? 'workers' : bookedShifts ? undefined : 'clients',
      }}
    />
  </FormField>
)
