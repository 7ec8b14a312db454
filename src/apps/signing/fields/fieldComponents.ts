import type { ComponentType } from 'react'
import type { SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import { CurrentDateValueDisplay } from './CurrentDateValueDisplay'
import type { FieldFormProps } from './fieldForm'
import { ImageValueDisplay } from './ImageValueDisplay'
import { SignatureFieldForm } from './SignatureFieldForm'
import { TextInputFieldForm } from './TextInputFieldForm'
import { TextValueDisplay } from './TextValueDisplay'
import type { ValueDisplayProps } from './valueDisplay'

interface FieldComponents {
  SigningDisplayComponent: ComponentType<ValueDisplayProps>
  /** Without one nobody fills in the field by hand. */
  SigningFormComponent?: ComponentType<FieldFormProps>
}

export const fieldComponents: Record<SigningTemplateFieldType, FieldComponents> = {
  Signature: { SigningDisplayComponent: ImageValueDisplay, SigningFormComponent: SignatureFieldForm },
  Initials: { SigningDisplayComponent: ImageValueDisplay, SigningFormComponent: SignatureFieldForm },
  CurrentDate: { SigningDisplayComponent: CurrentDateValueDisplay },
  TextInput: { SigningDisplayComponent: TextValueDisplay, SigningFormComponent: TextInputFieldForm },
}
