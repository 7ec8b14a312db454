import type { AttributeDefinition, AttributeEntry, AttributeGroup } from '@/domain/records/attributes'

export const isAttributeGroup = (entry: AttributeEntry): entry is AttributeGroup => entry.type === 'group'

export const isPlainAttribute = (entry: AttributeEntry): entry is AttributeDefinition =>
  !isAttributeGroup(entry)

export interface FlatAttribute extends AttributeDefinition {
  /** The groups around it, the outermost first; absent at the top level. */
  groups?: AttributeGroup[]
}

/** The attributes of a tree in the order in which they are shown, without the groups. */
export function flattenAttributes(
  entries: readonly AttributeEntry[] | null | undefined,
  groups?: AttributeGroup[],
): FlatAttribute[] {
  return (entries ?? []).flatMap((entry) =>
    isAttributeGroup(entry)
      ? flattenAttributes(entry.attributes, [...(groups ?? []), entry])
      : { ...entry, ...(groups && { groups }) },
  )
}
