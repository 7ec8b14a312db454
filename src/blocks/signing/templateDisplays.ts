import type { ComponentType } from 'react'
import { CurrentDateFieldPreview } from '@/ui/pdf/signing/CurrentDateFieldPreview'
import { SigningFieldPreview } from '@/ui/pdf/signing/SigningFieldPreview'
import type { SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import { SignatureFieldPreview } from './SignatureFieldPreview'
import { type TemplateDisplayProps, TextInputFieldPreview } from './TextInputFieldPreview'

/** How each type of field is drawn on a template; it fills its box. */
export const templateDisplays: Record<SigningTemplateFieldType, ComponentType<TemplateDisplayProps>> = {
  Signature: SignatureFieldPreview,
  Initials: SigningFieldPreview,
  CurrentDate: CurrentDateFieldPreview,
  TextInput: TextInputFieldPreview,
}
