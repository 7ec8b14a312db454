/*
 * Edits a form field that holds a tree of attribute entries. The tree lives in the form's value: a
 * drop changes it through update, which the editing hook gets as well, and the list is drawn again
 * from the result. Rows and buttons reach the editing functions through a context. When the stored
 * tree changes meanwhile, the trees as opened, as edited here and as stored now are merged back
 * into the same value.
 */
import { DragDropProvider, type DragEndEvent, DragOverlay } from '@dnd-kit/react'
import styled from '@emotion/styled'
import { isEqual } from 'es-toolkit'
import { useLayoutEffect, useRef } from 'react'
import { AttributePolicyLegend } from '@/blocks/settings/AttributePolicyLegend'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useChange } from '@/core/util/useChange'
import { isAttributeGroup } from '@/domain/attributes/definitions'
import { ModelAttributePolicy } from '@/domain/attributes/policies'
import type { AttributeEntry } from '@/domain/records/attributes'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { FieldNameProvider } from '@/ui/forms/engine/fieldName'
import { comesBackAs } from '@/ui/forms/engine/followSource'
import { useFieldProblem } from '@/ui/forms/engine/useFieldHold'
import { useFormControl } from '@/ui/forms/engine/useFormControl'
import { useSentValue } from '@/ui/forms/engine/useSentValue'
import { FormField, type FormFieldProps } from '@/ui/forms/FormField'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useKeyboardShortcut } from '@/ui/keyboard/useKeyboardShortcut'
import { dragByHandle } from '@/ui/lists/reordering'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { popoverBackground, radius, shadow, space } from '@/ui/theme/styles'
import { AttributeList } from './AttributeList'
import { AttributeRowContent } from './AttributeRowContent'
import { findEntry, keepChangesOfOthers, moveBeside, moveIntoGroup } from './attributeTree'
import type { DropPlace } from './dragTargets'
import { AttributeEditingContext, useAttributeEditing } from './useAttributeEditing'

type Entries = readonly AttributeEntry[] | null | undefined

interface AttributesEditorFieldProps extends Omit<FormFieldProps, 'children'> {
  /** What the form follows. */
  stored?: Entries
  hideLegend?: boolean
}

/** The field in which staff define custom attributes, in groups and in the order of their forms. */
export const AttributesEditorField = ({ stored, hideLegend, ...field }: AttributesEditorFieldProps) => (
  <FormField {...field}>
    <AttributesEditor name={field.name} stored={stored} hideLegend={hideLegend} />
  </FormField>
)

/**
 * One array for all renders, so that a field without a value doesn't give the hooks and the list a
 * new one each time.
 */
const noEntries: AttributeEntry[] = []

function AttributesEditor({
  name,
  stored,
  hideLegend,
}: Pick<AttributesEditorFieldProps, 'name' | 'stored' | 'hideLegend'>) {
  const t = useBundleTranslator('components.attributes-editor')
  const { groupAttributes, path } = useFormControl({})
  const [value, setValue] = useFieldValue<Entries>(name)
  const entries = value ?? noEntries
  // A change starts from the value that setValue hands over, not from the entries of this render,
  // and sees an empty list for null or undefined.
  const update: Parameters<typeof useAttributeEditing>[1] = (change) =>
    setValue((current) => change(current ?? noEntries))
  const editing = useAttributeEditing(entries, update)
  // This moveByStep has to replace the one in editing, so it comes after the spread in the context
  // value below. Otherwise the focus would not follow an entry that is moved by key.
  const { frame, moveByStep } = useMovesByKey(editing.moveByStep)
  useDefinitionKeys(editing)
  useMergedGroups(stored, value, setValue)
  useFieldProblem(path, editing.hasNameless ? t('nameless') : undefined)

  function handleDragEnd({ operation: { source, target }, canceled }: DragEndEvent) {
    if (canceled || !source || !target) return
    const dragged = String(source.id)
    // A place names either an entry to land beside, with the side, or a group to land in. In a g(c
    // d), dropping a after c gives g(c a d); dropping it into a group makes it the first there.
    const place = target.data as DropPlace
    update((current) =>
      'beside' in place
        ? moveBeside(current, dragged, place.beside, place.side)
        : moveIntoGroup(current, dragged, place.into),
    )
  }

  return (
    <FieldNameProvider>
      <Frame ref={frame} role="group" {...groupAttributes}>
        {!hideLegend && <AttributePolicyLegend label={t('legend')} enumeration={ModelAttributePolicy} />}
        <AttributeEditingContext value={{ ...editing, moveByStep }}>
          <DragDropProvider {...dragByHandle} onDragEnd={handleDragEnd}>
            <AttributeList entries={entries} />
            <DragOverlay>{({ id }) => <DraggedEntry entry={findEntry(entries, String(id))} />}</DragOverlay>
          </DragDropProvider>
        </AttributeEditingContext>
      </Frame>
    </FieldNameProvider>
  )
}

/**
 * Keeps what a colleague adds to a group, or changes in it, while it is changed here: the form would keep one of the
 * two. Its own merge comes before this one.
 */
function useMergedGroups(stored: Entries, edited: Entries, setValue: (merged: AttributeEntry[]) => void) {
  // The base of the merge: what was stored when the changes made here began, which tells an entry
  // added by a colleague from one deleted here.
  const opened = useRef(stored)
  const sent = useSentValue(useEnclosingForm('useMergedGroups'), edited)
  useChange(stored, () => {
    const isOwnSave = sent.current && comesBackAs(sent.current, stored)
    // Neither the return of what was just sent nor a tree without changes of its own needs a
    // merge. Otherwise, with g(c) opened, g(c mine) edited and g(c theirs) stored, the value
    // becomes g(c mine theirs).
    if (!isOwnSave && !isEqual(edited, opened.current)) {
      setValue(keepChangesOfOthers(opened.current ?? noEntries, edited ?? noEntries, stored ?? noEntries))
    }
    // Comes after the merge, which still needs the older base. From here on, changes are measured
    // against the newly stored tree.
    opened.current = stored
    sent.current = undefined
  })
}

/** The handle that moved an entry keeps the focus, for the next step. */
function useMovesByKey(move: (name: string, step: number) => void) {
  const frame = useRef<HTMLDivElement>(null)
  const moved = useRef<string>(undefined)
  // Runs after every render, as it has no dependencies, but does nothing unless a step was just
  // made. An entry that changes groups gets a new element under another list, so its handle is
  // looked up by name. Clearing the name keeps later renders from taking the focus back.
  useLayoutEffect(() => {
    if (!moved.current) return
    frame.current?.querySelector<HTMLElement>(`[data-handle="${moved.current}"]`)?.focus()
    moved.current = undefined
  })
  return {
    frame,
    moveByStep(name: string, step: number) {
      // Noted before the move, so that it is there when the render that follows reaches the
      // effect.
      moved.current = name
      move(name, step)
    },
  }
}

/** Enter is for all definitions that are open, and so is Escape. */
function useDefinitionKeys({ hasOpen, confirm, cancel }: ReturnType<typeof useAttributeEditing>) {
  // Definitions are filled in by typing, so the keys have to work inside inputs too; with none
  // open they are left alone.
  const options = { allowInInputs: true, disabled: !hasOpen }
  useKeyboardShortcut(
    'enter',
    ({ target }) => {
      // it presses the button that has the focus
      if (target instanceof Element && target.closest('button, a')) return false
      // No name is passed, unlike by the buttons of a single definition, which confirm or cancel
      // just their own.
      confirm()
    },
    options,
  )
  useKeyboardShortcut(
    'escape',
    (event) => {
      // it ended a drag
      if (event.defaultPrevented) return false
      cancel()
    },
    options,
  )
}

/**
 * Draws nothing when the tree has no entry with the dragged name, for instance because a merge
 * dropped it during the drag.
 */
function DraggedEntry({ entry }: { entry: AttributeEntry | undefined }) {
  const { tt } = useI18n()
  if (!entry) return null
  return (
    <DraggedCard>
      {isAttributeGroup(entry) ? (
        <IconLabel icon="object-group" color="primary" label={tt(entry.label)} />
      ) : (
        <AttributeRowContent definition={entry} />
      )}
    </DraggedCard>
  )
}

const Frame = styled(Flex)`
  flex: 1 1 auto;
  flex-direction: column;
  align-items: stretch;
  gap: ${space(3)};
  min-width: 0;
`

/** No wider than its text, so that the line where it would come stays in sight. */
const DraggedCard = styled.div`
  display: flex;
  align-items: center;
  width: fit-content;
  min-height: 2rem;
  padding: ${space(1, 3)};
  border-radius: ${radius()};
  background: ${popoverBackground};
  box-shadow: ${shadow()};
`
