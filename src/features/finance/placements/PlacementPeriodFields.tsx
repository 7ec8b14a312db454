import { DateInput } from '@/ui/dates/DateInput'
import { FormField } from '@/ui/forms/FormField'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'

/** The first and the last day of a placement. */
export const PlacementPeriodFields = () => (
  <FieldRow>
    <FormField name="valid_from">
      <DateInput />
    </FormField>
    <FormField name="valid_through" optional>
      <DateInput nullable />
    </FormField>
  </FieldRow>
)
