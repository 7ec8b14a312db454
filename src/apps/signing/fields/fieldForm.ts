import type { SigningField } from '@/ui/pdf/signing/field'

export interface FieldFormProps {
  field: SigningField
  /** Without a value the field is left empty. */
  onSubmit: (value?: string) => Promise<void>
}
