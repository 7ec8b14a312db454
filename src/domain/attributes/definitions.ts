import { nameChoice, nameChoices } from '@/core/enums/choices'
import type { Locale } from '@/core/i18n/translationValue'
import type { AttributeDefinition, AttributeEntry, AttributeGroup } from '@/domain/records/attributes'

export const isAttributeGroup = (entry: AttributeEntry): entry is AttributeGroup => entry.type === 'group'

export interface FlatAttribute extends AttributeDefinition {
  /** The groups around it, the outermost first; absent at the top level. */
  groups?: AttributeGroup[]
  /** What the signed-in user may do with it, once the policies are applied. */
  isHidden?: boolean
  isReadOnly?: boolean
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

/** Whether its values are other records: only staff have them all to choose from. */
export const pointsToRecords = ({ type }: Pick<AttributeDefinition, 'type'>): boolean =>
  type === 'modelId' || type === 'modelIdMultiple'

/** Several choices may have been stored as one text. */
export function readChoices(value: unknown): unknown[] {
  if (typeof value !== 'string') return Array.isArray(value) ? value : [value]
  try {
    const parsed: unknown = JSON.parse(value)
    if (Array.isArray(parsed)) return parsed
    // a choice may be called "2"
    return [typeof parsed === 'string' ? parsed : value]
  } catch {
    return [value]
  }
}

/** The choices as a form holds them; a choice from before there could be several is a list of one. */
export const toChoiceList = (stored: unknown): unknown =>
  typeof stored === 'string' && stored ? readChoices(stored) : stored

/** A number may have been stored as a text. */
export const toNumber = (stored: unknown): unknown =>
  typeof stored === 'string' && stored.trim() && !Number.isNaN(Number(stored)) ? Number(stored) : stored

/** A value with its choices as they are called; all others as they are. */
export function nameChosen(
  { type, options }: Pick<AttributeDefinition, 'type' | 'options'>,
  value: unknown,
  locale: Locale,
): unknown {
  if (type === 'enum') return nameChoice(options, value, locale)
  return type === 'enumMultiple' && value ? nameChoices(options, readChoices(value), locale) : value
}

/** An attribute that a form asks for; it is optional unless it says otherwise. */
interface AttributeChoice extends Partial<Omit<AttributeDefinition, 'name'>> {
  name: string
}

export type AttributeSelection = readonly AttributeChoice[]

/**
 * The chosen attributes in the order of the choice, which also decides what the user may do with them. Those that
 * point to records are left out: who is asked has none yet.
 */
export function chooseAttributes(
  entries: readonly AttributeEntry[],
  selection: AttributeSelection,
): FlatAttribute[] {
  const attributes = new Map(flattenAttributes(entries).map((attribute) => [attribute.name, attribute]))
  return selection.flatMap((choice) => {
    const attribute = attributes.get(choice.name)
    if (!attribute || pointsToRecords(attribute)) return []
    return { ...attribute, ...choice, isHidden: false, isReadOnly: false }
  })
}
