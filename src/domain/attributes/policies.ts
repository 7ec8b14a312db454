import type { UserType } from '@/core/auth/user'
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import type { AttributeDefinition, AttributeEntry, AttributeGroup } from '@/domain/records/attributes'
import { modelAttributePolicyKeys } from '@/domain/records/enumKeys'
import { isAttributeGroup, pointsToRecords } from './definitions'

/** What workers or client contacts may do with a custom attribute. */
export const ModelAttributePolicy = registerEnum('ModelAttributePolicy', modelAttributePolicyKeys, {
  Full: { icon: 'globe', color: 'success' },
  ReadOnly: { icon: 'eye', color: 'secondary' },
  ReadOnlyWithRelationship: { icon: 'link', color: 'tertiary' },
  None: { icon: 'ban', color: 'danger' },
})
export type ModelAttributePolicy = KeyOf<typeof ModelAttributePolicy>

/** An attribute with what the signed-in user may do with it. */
interface AttributeWithPolicy extends AttributeDefinition {
  isHidden: boolean
  isReadOnly: boolean
}

interface AttributeGroupWithPolicy extends Omit<AttributeGroup, 'attributes'> {
  attributes: AttributeEntryWithPolicy[]
}

export type AttributeEntryWithPolicy = AttributeWithPolicy | AttributeGroupWithPolicy

/** The policy that counts for a user of a type; staff may do everything. */
function getAttributePolicy(
  { type, policyWorker, policyClient }: Pick<AttributeDefinition, 'type' | 'policyWorker' | 'policyClient'>,
  userType: UserType | null | undefined,
): ModelAttributePolicy {
  if (userType === 'Worker') {
    const policy = policyWorker ?? 'Full'
    return policy === 'Full' && pointsToRecords({ type }) ? 'ReadOnly' : policy
  }
  return (userType === 'Client' && policyClient) || 'Full'
}

interface AttributePolicyOptions {
  attributes: readonly AttributeEntry[]
  userType: UserType | null | undefined
  /** Off where everyone who sees the record has a relationship with it. */
  hideAttributesOnlyWithRelationship?: boolean
}

/** The same tree, in which each attribute says whether it is hidden or read-only for the user. */
export function applyAttributePolicies({
  attributes,
  userType,
  hideAttributesOnlyWithRelationship = true,
}: AttributePolicyOptions): AttributeEntryWithPolicy[] {
  return attributes.map((entry) => {
    if (isAttributeGroup(entry)) {
      const inner = { attributes: entry.attributes ?? [], userType, hideAttributesOnlyWithRelationship }
      return { ...entry, attributes: applyAttributePolicies(inner) }
    }
    const policy = getAttributePolicy(entry, userType)
    const isLocked = policy === 'ReadOnlyWithRelationship' && hideAttributesOnlyWithRelationship
    return {
      ...entry,
      isHidden: policy === 'None',
      isReadOnly: policy === 'None' || policy === 'ReadOnly' || isLocked,
    }
  })
}

interface AttributeListing {
  userType: UserType | null | undefined
  /** On where the user may have no relationship with the record. */
  hideAttributesOnlyWithRelationship: boolean
}

/** Whether a user sees an attribute among the facts of a record. */
export function isAttributeListed(
  attribute: AttributeDefinition,
  { userType, hideAttributesOnlyWithRelationship }: AttributeListing,
): boolean {
  const policy = getAttributePolicy(attribute, userType)
  return policy !== 'None' && !(policy === 'ReadOnlyWithRelationship' && hideAttributesOnlyWithRelationship)
}
