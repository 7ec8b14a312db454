import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { FormField } from '../forms/FormField'
import { DateInput } from './DateInput'

/** From when until when something counts; without dates it always does. */
export const ValidityFields = ({ name }: { name?: string }) => (
  <FieldRow>
    {['valid_from', 'valid_through'].map((field) => (
      <FormField key={field} name={name ? `${name}.${field}` : field} optional>
        <DateInput nullable />
      </FormField>
    ))}
  </FieldRow>
)
