import { isEqual, omit } from 'es-toolkit'
import { moveAttribute } from '@/core/enums/attributeTree'
import { type Choice, getChoiceValue } from '@/core/enums/choices'
import { isAttributeGroup } from '@/domain/attributes/definitions'
import type { AttributeDefinition, AttributeEntry, AttributeGroup } from '@/domain/records/attributes'

type Entries = readonly AttributeEntry[]

const nameCharacters = 'abcdefghijklmnopqrstuvxyz1234567890'

/** The part of a new name that tells it apart from all others. */
const generateAttributeId = (): string =>
  Array.from(
    crypto.getRandomValues(new Uint8Array(16)),
    (byte) => nameCharacters[byte % nameCharacters.length],
  ).join('')

export const createDefinition = (): AttributeDefinition => ({
  type: 'text',
  name: `custom_${generateAttributeId()}`,
  label: { nl: '' },
  policyWorker: 'None',
  policyClient: 'None',
})

export const createGroup = (): AttributeGroup => ({
  type: 'group',
  name: `group_${generateAttributeId()}`,
  label: { nl: '' },
  attributes: [],
})

/** Puts what the function gives in the place of each entry, in groups too. */
export const changeEntries = (
  entries: Entries,
  change: (entry: AttributeEntry) => readonly AttributeEntry[] | AttributeEntry,
): AttributeEntry[] =>
  entries
    .flatMap(change)
    .map((entry) =>
      isAttributeGroup(entry)
        ? { ...entry, attributes: changeEntries(entry.attributes ?? [], change) }
        : entry,
    )

/** Adds an entry at the end of a group, or of the top level. */
export const addToGroup = (entries: Entries, added: AttributeEntry, groupName?: string): AttributeEntry[] =>
  groupName
    ? changeEntries(entries, (entry) =>
        isAttributeGroup(entry) && entry.name === groupName
          ? { ...entry, attributes: [...(entry.attributes ?? []), added] }
          : entry,
      )
    : [...entries, added]

interface Place {
  siblings: Entries
  index: number
  entry: AttributeEntry
  /** None at the top level. */
  group?: AttributeGroup
}

function findPlace(entries: Entries, name: string, group?: AttributeGroup): Place | undefined {
  const index = entries.findIndex((each) => each.name === name)
  const entry = entries[index]
  if (entry) return { siblings: entries, index, entry, group }
  for (const inner of entries.filter(isAttributeGroup)) {
    const place = findPlace(inner.attributes ?? [], name, inner)
    if (place) return place
  }
  return undefined
}

export const findEntry = (entries: Entries, name: string): AttributeEntry | undefined =>
  findPlace(entries, name)?.entry

export type Side = 'before' | 'after'

export function moveBeside(entries: Entries, name: string, target: string, side: Side): AttributeEntry[] {
  const from = findPlace(entries, name)
  const to = findPlace(entries, target)
  if (!from || !to || name === target) return [...entries]
  const index = to.siblings.filter((entry) => entry.name !== name).indexOf(to.entry)
  return moveAttribute(entries, from.entry, side === 'after' ? index + 1 : index, to.group?.name)
}

export function moveIntoGroup(entries: Entries, name: string, group: string, index = 0): AttributeEntry[] {
  const place = findPlace(entries, name)
  return place ? moveAttribute(entries, place.entry, index, group) : [...entries]
}

/** Moves an entry up or down by a line: into the group that comes next, and out of its own at its end. */
export function moveByStep(entries: Entries, name: string, step: number): AttributeEntry[] {
  const place = findPlace(entries, name)
  const neighbour = place?.siblings[place.index + step]
  if (neighbour && isAttributeGroup(neighbour)) {
    return moveIntoGroup(entries, name, neighbour.name, step > 0 ? 0 : (neighbour.attributes?.length ?? 0))
  }
  const target = neighbour ?? place?.group
  return target ? moveBeside(entries, name, target.name, step > 0 ? 'after' : 'before') : [...entries]
}

const isSameEntry = (one: AttributeEntry, other: AttributeEntry) =>
  isEqual(
    omit({ attributes: [], ...one }, ['attributes']),
    omit({ attributes: [], ...other }, ['attributes']),
  )

/** Every entry, a group before what is in it, with the name of the group around it. */
export const listPlaces = (
  entries: Entries,
  groupName?: string,
): { entry: AttributeEntry; groupName?: string }[] =>
  entries.flatMap((entry) => [
    { entry, groupName },
    ...(isAttributeGroup(entry) ? listPlaces(entry.attributes ?? [], entry.name) : []),
  ])

/** Field by field what was changed here, and else what is stored by now. */
function mergeFields<Item extends object>(opened: Partial<Item>, edited: Item, stored: Item): Item {
  const merged = { ...stored, ...edited }
  for (const key in merged) if (isEqual(edited[key], opened[key])) merged[key] = stored[key]
  return merged
}

/** The choices of an attribute when two people have changed them: what either added, renamed or deleted counts. */
function mergeChoices(
  opened: readonly Choice[],
  edited: readonly Choice[],
  stored: readonly Choice[],
): Choice[] {
  const find = (choices: readonly Choice[], choice: Choice) =>
    choices.find((each) => getChoiceValue(each) === getChoiceValue(choice))
  const added = stored.filter((choice) => !find(opened, choice) && !find(edited, choice))
  const kept = edited.flatMap((choice) =>
    isEqual(choice, find(opened, choice)) ? (find(stored, choice) ?? []) : choice,
  )
  return [...kept, ...added]
}

/** Gives the entries the order and the groups of another tree; those that it lacks come last. */
function arrangeLike(other: Entries, entries: Entries): AttributeEntry[] {
  const added = listPlaces(entries).filter(({ entry }) => !findEntry(other, entry.name))
  return [...listPlaces(other), ...added].reduce(
    (tree, { entry: { name }, groupName }) => {
      const entry = findEntry(tree, name)
      const group = groupName && findEntry(tree, groupName) ? groupName : undefined
      return entry ? moveAttribute(tree, entry, Number.POSITIVE_INFINITY, group) : tree
    },
    [...entries],
  )
}

/** Whether something stands elsewhere than when the tree was opened. */
function hasMoves(opened: Entries, entries: Entries) {
  const namePlaces = (tree: Entries) =>
    listPlaces(tree).map(({ entry, groupName }) => [entry.name, groupName])
  return !isEqual(namePlaces(arrangeLike(opened, entries)), namePlaces(entries))
}

/** Keeps what a colleague has added, changed, moved or removed since the tree was opened, and wasn't changed here. */
export function keepChangesOfOthers(opened: Entries, edited: Entries, stored: Entries): AttributeEntry[] {
  const merged = mergeEntries(opened, edited, stored)
  return hasMoves(opened, stored) && !hasMoves(opened, edited) ? arrangeLike(stored, merged) : merged
}

function mergeEntries(opened: Entries, edited: Entries, stored: Entries): AttributeEntry[] {
  const merged = changeEntries(edited, (entry) => {
    const before = findEntry(opened, entry.name)
    const now = findEntry(stored, entry.name)
    if (!before) return entry
    if (!now) return isAttributeGroup(entry) || !isSameEntry(before, entry) ? entry : []
    // each language is a text of its own
    const label = mergeFields(before.label, entry.label, now.label)
    if (isAttributeGroup(entry) || isAttributeGroup(before) || isAttributeGroup(now))
      return { ...entry, label }
    const merged = { ...mergeFields(before, entry, now), label }
    return entry.options && now.options && !isEqual(entry.options, before.options)
      ? { ...merged, options: mergeChoices(before.options ?? [], entry.options, now.options) }
      : merged
  })
  return listPlaces(stored)
    .filter(({ entry: { name } }) => !findEntry(opened, name) && !findEntry(edited, name))
    .reduce((tree, { entry, groupName }) => {
      const added = isAttributeGroup(entry) ? { ...entry, attributes: [] } : entry
      return addToGroup(tree, added, groupName && findEntry(tree, groupName) ? groupName : undefined)
    }, merged)
}
