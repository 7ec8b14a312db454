import { useMemo } from 'react'
import { type AttributesSchemaOptions, buildAttributesSchema } from './schema'
import { useAttributesWithPolicy } from './useAttributes'

/** The rules for the attributes of a form, as far as the signed-in user may change them. */
export function useAttributeSchema({ attributes, selection }: AttributesSchemaOptions) {
  const allowed = useAttributesWithPolicy(attributes)
  return useMemo(() => buildAttributesSchema({ attributes: allowed, selection }), [allowed, selection])
}
