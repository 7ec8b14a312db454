import { createContext, useContext, useState } from 'react'
import type { Translatable } from '@/core/i18n/translationValue'
import { useI18n } from '@/core/i18n/useI18n'
import { flattenAttributes } from '@/domain/attributes/definitions'
import type { AttributeDefinition, AttributeEntry } from '@/domain/records/attributes'
import { useFormContext } from '@/ui/forms/engine/context'
import { keepPlace } from '@/ui/overlays/focusable'
import { addToGroup, changeEntries, createDefinition, createGroup, moveByStep } from './attributeTree'

/** The definitions that are open, as they were before: what is typed goes into the tree at once. */
type OpenDefinitions = ReadonlyMap<string, AttributeDefinition>

export interface AttributeEditing {
  isOpen: (name: string) => boolean
  open: (definition: AttributeDefinition) => void
  /** Without a name all that are open. */
  confirm: (name?: string) => void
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
): AttributeEditing & { hasOpen: boolean } {
  const { tt } = useI18n()
  const form = useFormContext()
  const hasLabel = ({ label }: { label?: Translatable }) => Boolean(tt(label))
  const [openDefinitions, setOpenDefinitions] = useState<OpenDefinitions>(() => {
    const nameless = flattenAttributes(entries).filter((definition) => !hasLabel(definition))
    return new Map(nameless.map((definition) => [definition.name, definition]))
  })

  const open = (definition: AttributeDefinition) =>
    setOpenDefinitions(new Map(openDefinitions).set(definition.name, definition))

  const close = (name?: string) =>
    setOpenDefinitions(new Map([...openDefinitions].filter(([each]) => name && each !== name)))

  const replace = (name: string, entry: AttributeEntry | []) =>
    update((current) => changeEntries(current, (each) => (each.name === name ? entry : each)))

  function restore(entry: AttributeEntry) {
    const before = openDefinitions.get(entry.name)
    if (!before) return entry
    return hasLabel(before) ? before : []
  }

  return {
    hasOpen: flattenAttributes(entries).some(({ name }) => openDefinitions.has(name)),
    isOpen: (name) => openDefinitions.has(name),
    open,
    confirm(name) {
      // a choice may still stand in the input for new ones, or a number be too high
      if (form?.takeOverTyped() !== false) keepPlace(() => close(name))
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
