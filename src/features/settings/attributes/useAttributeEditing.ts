import { createContext, useContext, useState } from 'react'
import type { Translatable } from '@/core/i18n/translationValue'
import { useI18n } from '@/core/i18n/useI18n'
import { flattenAttributes } from '@/domain/attributes/definitions'
import type { AttributeDefinition, AttributeEntry } from '@/domain/records/attributes'
import { useFormContext } from '@/ui/forms/engine/context'
import { keepPlace } from '@/ui/overlays/focusable'
import {
  addToGroup,
  changeEntries,
  createDefinition,
  createGroup,
  listPlaces,
  moveByStep,
} from './attributeTree'

/** The definitions that are open, as they were before: what is typed goes into the tree at once. */
type OpenDefinitions = ReadonlyMap<string, AttributeDefinition>

export interface AttributeEditing {
  isOpen: (name: string) => boolean
  open: (definition: AttributeDefinition) => void
  /** Without a name all that are open. One that has no label stays open. */
  confirm: (name?: string) => void
  /** Whether it was confirmed without a label, and still has none. */
  lacksLabel: (name: string) => boolean
  /** Gives back what there was; a definition that had no label goes. */
  cancel: (name?: string) => void
  change: (entry: AttributeEntry) => void
  remove: (name: string) => void
  addField: (groupName?: string) => void
  addGroup: () => void
  moveByStep: (name: string, step: number) => void
}

export const AttributeEditingContext = createContext<AttributeEditing | null>(null)

export function useAttributeEditingContext(): AttributeEditing {
  const editing = useContext(AttributeEditingContext)
  if (!editing) throw new Error('There is no attributes editor around this component')
  return editing
}

type Entries = readonly AttributeEntry[]

/** All that can be done with a tree of attributes; `update` gives the change the tree as it is by then. */
export function useAttributeEditing(
  entries: Entries,
  update: (change: (entries: Entries) => AttributeEntry[]) => void,
): AttributeEditing & { hasOpen: boolean; hasNameless: boolean } {
  const { tt } = useI18n()
  const form = useFormContext()
  const hasLabel = ({ label }: { label?: Translatable }) => Boolean(tt(label))
  const [openDefinitions, setOpenDefinitions] = useState<OpenDefinitions>(() => {
    const nameless = flattenAttributes(entries).filter((definition) => !hasLabel(definition))
    return new Map(nameless.map((definition) => [definition.name, definition]))
  })

  const unlabelled = listPlaces(entries).flatMap(({ entry }) => (tt(entry.label).trim() ? [] : entry.name))
  const [refused, setRefused] = useState<readonly string[]>([])

  const open = (definition: AttributeDefinition) =>
    setOpenDefinitions(new Map(openDefinitions).set(definition.name, definition))

  const close = (name?: string, kept: readonly string[] = []) =>
    setOpenDefinitions(
      new Map([...openDefinitions].filter(([each]) => (name && each !== name) || kept.includes(each))),
    )

  const replace = (name: string, entry: AttributeEntry | []) =>
    update((current) => changeEntries(current, (each) => (each.name === name ? entry : each)))

  function restore(entry: AttributeEntry) {
    const before = openDefinitions.get(entry.name)
    if (!before) return entry
    return hasLabel(before) ? before : []
  }

  return {
    hasOpen: flattenAttributes(entries).some(({ name }) => openDefinitions.has(name)),
    hasNameless: unlabelled.length > 0,
    isOpen: (name) => openDefinitions.has(name),
    lacksLabel: (name) => refused.includes(name) && unlabelled.includes(name),
    open,
    confirm(name) {
      // a choice may still stand in the input for new ones, or a number be too high
      if (form?.takeOverTyped() === false) return
      setRefused(unlabelled.filter((each) => !name || each === name))
      keepPlace(() => close(name, unlabelled))
    },
    cancel: (name) =>
      keepPlace(() => {
        update((current) =>
          changeEntries(current, (entry) => (name && entry.name !== name ? entry : restore(entry))),
        )
        close(name)
      }),
    change: (entry) => replace(entry.name, entry),
    remove: (name) => keepPlace(() => replace(name, [])),
    addField(groupName) {
      const definition = createDefinition()
      update((current) => addToGroup(current, definition, groupName))
      open(definition)
    },
    addGroup: () => update((current) => [...current, createGroup()]),
    moveByStep: (name, step) => update((current) => moveByStep(current, name, step)),
  }
}
