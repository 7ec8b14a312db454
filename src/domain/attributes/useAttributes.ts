import { useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useOptionalSyncResource } from '@/core/store/readers'
import type { AttributeConfiguration, AttributeEntry } from '@/domain/records/attributes'
import type { AttributeModel } from '@/domain/records/enumKeys'
import { type FlatAttribute, flattenAttributes } from './definitions'
import { type AttributeEntryWithPolicy, applyAttributePolicies } from './policies'

const noEntries: AttributeEntry[] = []

/** The custom attributes of a model; undefined when it has none. */
export const useAttributeConfiguration = (
  model: AttributeModel | null | undefined,
): AttributeConfiguration | undefined =>
  useOptionalSyncResource('attributeConfigurations').find((configuration) => configuration.model === model)

/** The custom attributes of a model, as a tree or as one flat list. */
export function useModelAttributes(model: AttributeModel, flatten: true): FlatAttribute[]
export function useModelAttributes(model: AttributeModel, flatten?: boolean): AttributeEntry[]
export function useModelAttributes(model: AttributeModel, flatten = false): AttributeEntry[] {
  const entries = useAttributeConfiguration(model)?.model_attributes ?? noEntries
  return useMemo(() => (flatten ? flattenAttributes(entries) : entries), [entries, flatten])
}

/** The attributes with what the signed-in user may do with each. */
export function useAttributesWithPolicy(
  attributes: readonly AttributeEntry[] | null | undefined,
  hideAttributesOnlyWithRelationship = true,
): AttributeEntryWithPolicy[] {
  const userType = useAuthContext()?.user?.type
  return useMemo(
    () =>
      applyAttributePolicies({ attributes: attributes ?? [], userType, hideAttributesOnlyWithRelationship }),
    [attributes, userType, hideAttributesOnlyWithRelationship],
  )
}
