import { useMemo } from 'react'
import type { AttributeEntry } from '@/domain/records/attributes'
import type { AttributeModel } from '@/domain/records/enumKeys'
import { type AttributeSelection, chooseAttributes } from './definitions'
import { useAttributeConfiguration, useAttributesWithPolicy } from './useAttributes'

export interface FormAttributesInput {
  /** By default those of the model. */
  attributes?: readonly AttributeEntry[] | null
  model?: AttributeModel
  /** Asks for these only, whatever the user may do with them elsewhere. */
  selection?: AttributeSelection | null
}

/** The attributes that a form shows to the signed-in user. */
export function useFormAttributes({ attributes, model, selection }: FormAttributesInput): AttributeEntry[] {
  const configuration = useAttributeConfiguration(model)
  const allowed = useAttributesWithPolicy(attributes ?? configuration?.model_attributes)
  return useMemo(() => (selection ? chooseAttributes(allowed, selection) : allowed), [allowed, selection])
}
