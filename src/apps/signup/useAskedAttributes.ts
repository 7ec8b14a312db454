import type { AttributeSelection } from '@/domain/attributes/definitions'
import { useAttributeSchema } from '@/domain/attributes/useAttributeSchema'
import { useAttributeConfiguration } from '@/domain/attributes/useAttributes'
import { useSignupFlowContext } from './signupFlowContext'

const nothing: AttributeSelection = []

/** The agency's own attributes that the flow asks for, with their rules; none unless it names them. */
export function useAskedAttributes(model: 'Client' | 'ClientContact' | 'Location') {
  const selection = useSignupFlowContext().signupFlow.model_attributes[model] ?? nothing
  const attributes = useAttributeConfiguration(model)?.model_attributes
  return { selection, schema: useAttributeSchema({ attributes, selection }) }
}
