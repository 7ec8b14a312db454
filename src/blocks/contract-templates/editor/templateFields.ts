import type { ComponentType } from 'react'
import type { SigningTemplateField } from '@/ui/pdf/signing/field'
import { SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import { TextInputFieldSettings } from './TextInputFieldSettings'

/** The settings form of each type that has one. */
export const templateFieldSettings: { [type in SigningTemplateFieldType]?: ComponentType } = {
  TextInput: TextInputFieldSettings,
}

/** Whether the settings of a placed field are all there. */
export const isTemplateFieldComplete = (field: SigningTemplateField): boolean =>
  SigningTemplateFieldType.enum[field.type].validation?.safeParse(field).success ?? true

export const getFieldElementId = (key: string): string => `field-${key}`
