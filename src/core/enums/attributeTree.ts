import type { AttributeType } from './attributes'
import type { EnumDefinition } from './registry'

/** The part of a custom attribute that places it in the tree. */
export interface TreeAttribute {
  name: string
  type: AttributeType | EnumDefinition
  /** Of the type "group". */
  attributes?: readonly TreeAttribute[] | null
}

/** A group's name; none stands for the top level. */
type GroupName = string | false | null | undefined

function changeGroups<Attribute extends TreeAttribute>(
  attributes: readonly Attribute[],
  change: (children: readonly TreeAttribute[], name: string) => TreeAttribute[],
): Attribute[] {
  return attributes.map((attribute) =>
    attribute.type === 'group'
      ? { ...attribute, attributes: change(attribute.attributes ?? [], attribute.name) }
      : attribute,
  )
}

/** Takes an attribute out of wherever it stands; groups stay, also one of that name. */
export function removeAttribute<Attribute extends TreeAttribute>(
  attributes: readonly Attribute[] | null | undefined,
  name: string,
): Attribute[] {
  const others = attributes?.filter((attribute) => attribute.type === 'group' || attribute.name !== name)
  return changeGroups(others ?? [], (children) => removeAttribute(children, name))
}

function removeGroup<Attribute extends TreeAttribute>(
  attributes: readonly Attribute[],
  name: string,
): Attribute[] {
  const others = attributes.filter((attribute) => attribute.type !== 'group' || attribute.name !== name)
  return changeGroups(others, (children) => removeGroup(children, name))
}

const hasGroup = (attributes: readonly TreeAttribute[], name: string): boolean =>
  attributes.some(
    (attribute) =>
      attribute.type === 'group' && (attribute.name === name || hasGroup(attribute.attributes ?? [], name)),
  )

/** Places an attribute in the target group, when that is the current group or stands somewhere below it. */
export function insertAttribute<Attribute extends TreeAttribute>(
  currentGroup: GroupName,
  attributes: readonly Attribute[],
  targetGroup: GroupName,
  attribute: Attribute,
  index: number,
): Attribute[] {
  if ((targetGroup || false) === (currentGroup || false)) return attributes.toSpliced(index, 0, attribute)
  return changeGroups(attributes, (children, name) =>
    insertAttribute<TreeAttribute>(name, children, targetGroup, attribute, index),
  )
}

/** Without a target group the attribute moves to the top level. */
export function moveAttribute<Attribute extends TreeAttribute>(
  attributes: readonly Attribute[],
  attribute: Attribute,
  index: number,
  targetGroup?: GroupName,
): Attribute[] {
  const others = attribute.type === 'group' ? removeGroup(attributes, attribute.name) : attributes
  // a group that is dropped on itself would be gone
  if (targetGroup && !hasGroup(others, targetGroup)) return [...attributes]
  return insertAttribute(false, removeAttribute(others, attribute.name), targetGroup, attribute, index)
}
