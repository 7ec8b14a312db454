/*
 * Registers the enums behind custom attributes: the models that can have them, and the types they
 * can be, with an icon for each type. `KeyOf` derives a union type of the same name from the
 * registered keys, so the list of keys is the one place to extend. The icon lookup accepts
 * whatever stands as an attribute's type, also a key that isn't registered.
 */
import { type EnumDefinition, isEnumDefinition, type KeyOf, registerEnum } from './registry'

/** The models that a tenant can add attributes to. */
export const AttributeModel = registerEnum('AttributeModel', [
  'Worker',
  'Client',
  'ClientContact',
  'Location',
  'Shift',
  'Job',
])
export type AttributeModel = KeyOf<typeof AttributeModel>

export const AttributeType = registerEnum(
  'AttributeType',
  [
    'text',
    'longText',
    'boolean',
    'enum',
    'enumMultiple',
    'modelId',
    'modelIdMultiple',
    'number',
    'email',
    'phoneNumber',
    'url',
    'currency',
    'date',
    'time',
    'group',
  ],
  {
    text: { icon: 'text' },
    longText: { icon: 'paragraph' },
    boolean: { icon: 'toggle-on' },
    enum: { icon: 'caret-square-down' },
    enumMultiple: { icon: 'tasks' },
    modelId: { icon: 'caret-square-down' },
    modelIdMultiple: { icon: 'tasks' },
    number: { icon: 'hashtag' },
    email: { icon: 'envelope' },
    phoneNumber: { icon: 'phone' },
    url: { icon: 'link' },
    currency: { icon: 'sack' },
    date: { icon: 'calendar' },
    time: { icon: 'clock' },
    group: { icon: 'layer-group' },
  },
)
export type AttributeType = KeyOf<typeof AttributeType>

/**
 * Asks for an own key, because an inherited name such as "toString" must not pass for a type.
 */
const isAttributeType = (type: string): type is AttributeType => Object.hasOwn(AttributeType.enum, type)

/** The icon that stands before an attribute of this type; a group is shown by its place. */
export function getAttributeTypeIcon(type: string | EnumDefinition | null | undefined) {
  // An attribute's type may be an enum definition in place of a key; this test comes first, as
  // what follows handles strings.
  if (isEnumDefinition(type)) return 'list'
  return type && type !== 'group' && isAttributeType(type) ? AttributeType.enum[type].icon : undefined
}
