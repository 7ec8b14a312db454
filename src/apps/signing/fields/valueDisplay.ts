import type { SigningField } from '@/ui/pdf/signing/field'

export interface ValueDisplayProps {
  field: SigningField
}
