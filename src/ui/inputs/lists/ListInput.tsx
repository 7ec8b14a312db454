/*
 * Edits an ordered list of entries that lives in the form control; each change hands over a new
 * array. Rows are moved by dragging or by key, and both ways end in `moveItem`, which also brings
 * the focus back to the moved row. A new entry is kept apart in its own state until it is added.
 * Deleting may wait for an answer, so it goes through a ref that knows the latest list.
 */
import { DragDropProvider, type DragEndEvent } from '@dnd-kit/react'
import styled from '@emotion/styled'
import { type KeyboardEvent, useLayoutEffect, useRef, useState } from 'react'
import { addChoice, getChoiceValue } from '@/core/enums/choices'
import { useI18n } from '@/core/i18n/useI18n'
import { useTenantLocales } from '@/core/tenant/useTenantLocales'
import { Button } from '@/ui/buttons/Button'
import { useFieldHold } from '@/ui/forms/engine/useFieldHold'
import { type FormControlProps, type InputAttributes, useFormControl } from '@/ui/forms/engine/useFormControl'
import { useFormReset } from '@/ui/forms/engine/useFormReset'
import { dragByHandle } from '@/ui/lists/reordering'
import { keepPlace } from '@/ui/overlays/focusable'
import { fontSize, radius, space, themeColor } from '@/ui/theme/styles'
import { TextInput } from '../text/TextInput'
import { TranslatableInput } from '../translations/TranslatableInput'
import { getRowId, type ListInputItem, ListInputRow } from './ListInputRow'
import { moveListItem } from './moveListItem'

interface ListInputProps extends FormControlProps<ListInputItem[]> {
  placeholder?: string
  autoFocus?: boolean
  /** Each entry has a text for every language of the tenant. */
  translatable?: boolean
  /** Lets the texts of the entries be changed, for records that hold their values. */
  canRename?: boolean
  /** Asks first; nothing is deleted unless it gives true. */
  confirmDelete?: (item: ListInputItem) => Promise<boolean>
}

/** A list of texts in an order. */
export function ListInput(props: ListInputProps) {
  const { placeholder, autoFocus, translatable, canRename, confirmDelete, ...controlProps } = props
  const control = useFormControl<ListInputItem[]>(controlProps)
  const items = control.value ?? []
  const locales = useTenantLocales()
  const { list, moveItem } = useMovableItems(items, control.onChange)
  // the list may have changed before the question is answered
  const removeItem = useRef<(item: ListInputItem) => void>(null)
  // Without a dependency list this runs after every render, so the ref holds a function over the
  // newest items. A deletion that waited for its answer would otherwise write back the list from
  // when it was asked, and undo later changes.
  useLayoutEffect(() => {
    removeItem.current = (item) => {
      // Sought by value, as its index may have shifted: if A leaves [A, B, C] while B is in
      // question, B is found at 0. An entry that is already gone gives -1 and nothing happens; of
      // equal values the first goes.
      const place = items.findIndex((each) => getChoiceValue(each) === getChoiceValue(item))
      if (place >= 0) keepPlace(() => control.onChange(items.toSpliced(place, 1)))
    }
  })

  function handleDragEnd({ operation: { source, target }, canceled }: DragEndEvent) {
    // A drag that was called off, or let go outside the rows, has nowhere to move to.
    if (canceled || !source || !target) return
    moveItem(source.data.index, target.data.index)
  }

  return (
    <Frame role="group" {...control.groupAttributes}>
      <DragDropProvider {...dragByHandle} onDragEnd={handleDragEnd}>
        <ol ref={list}>
          {items.map((item, index) => (
            <ListInputRow
              key={getRowId(item, index)}
              item={item}
              index={index}
              count={items.length}
              locales={locales}
              onChange={canRename ? (changed) => control.onChange(items.with(index, changed)) : undefined}
              onDelete={async () => {
                // The ref is read only after the answer has come, which is what gets it the latest
                // function.
                if (!confirmDelete || (await confirmDelete(item))) removeItem.current?.(item)
              }}
              onMove={moveItem}
            />
          ))}
        </ol>
      </DragDropProvider>
      <NewEntry
        {...control.inputAttributes}
        autoFocus={autoFocus ?? control.inputAttributes.autoFocus}
        path={control.path}
        placeholder={placeholder}
        isTranslated={Boolean(translatable) && locales.length > 1}
        onAdd={(entry) => control.onChange(addChoice(items, entry))}
      />
    </Frame>
  )
}

/** An item that was moved by its handle keeps the focus there, for the next move. */
function useMovableItems(items: readonly ListInputItem[], onChange: (items: ListInputItem[]) => void) {
  const list = useRef<HTMLOListElement>(null)
  const movedTo = useRef<number>(undefined)

  // A row's key holds its index, so a moved row is mounted anew and loses the focus. At this point
  // the rows already stand in their new order, and the handle is the first button in each.
  // Clearing `movedTo` keeps later renders from pulling the focus back.
  useLayoutEffect(() => {
    if (movedTo.current === undefined) return
    list.current?.children[movedTo.current]?.querySelector('button')?.focus()
    movedTo.current = undefined
  })

  function moveItem(from: number, to: number) {
    if (from === to) return
    // Set before `onChange`, so the render that follows from it finds the place.
    movedTo.current = to
    onChange(moveListItem(items, from, to))
  }

  return { list, moveItem }
}

interface NewEntryProps extends InputAttributes {
  /** Of the field that holds the list. */
  path?: string
  placeholder?: string
  isTranslated: boolean
  onAdd: (entry: ListInputItem) => void
}

function NewEntry({ path, isTranslated, onAdd, ...element }: NewEntryProps) {
  const { t } = useI18n('components.list-input')
  // Starts as a string for both kinds of input; the translated one turns it into a record at the
  // first change.
  const [entry, setEntry] = useState<ListInputItem>('')
  // Treats a plain text as a list of one. An entry with text in a single language can be added,
  // while one of spaces alone counts as empty.
  const isEmpty = !Object.values(typeof entry === 'string' ? [entry] : entry).some((text) => text?.trim())
  const input = { ...element, placeholder: element.placeholder ?? t('tag-input.default-placeholder') }

  function add() {
    if (isEmpty) return
    onAdd(entry)
    // The empty string clears the translated input too, which shows a string as an empty record.
    setEntry('')
  }
  // one that is typed but not added yet goes along with the form
  useFieldHold(path, isEmpty ? undefined : add)
  // Text not added yet is no part of the form's value, so a reset has to clear it here.
  useFormReset(() => setEntry(''))

  function handleKeyDown(event: KeyboardEvent) {
    // Shift with Enter is left alone, and so is the Enter that only confirms characters still
    // being composed, which would otherwise add a half-written word.
    if (event.key !== 'Enter' || event.shiftKey || event.nativeEvent.isComposing) return
    // it would submit the form
    event.preventDefault()
    // Also done when the entry is empty: `add` then returns early, and Enter still doesn't get to
    // handlers further up.
    event.stopPropagation()
    add()
  }

  return (
    <EntryBox>
      {isTranslated ? (
        <>
          <TranslatableInput
            {...input}
            horizontal
            value={typeof entry === 'string' ? {} : entry}
            onChange={setEntry}
            onKeyDown={handleKeyDown}
          />
          <Button icon="plus" label={t('add')} onClick={add} disabled={isEmpty} />
        </>
      ) : (
        <TextInput
          {...input}
          transparent
          icon="plus-circle"
          iconColor="muted"
          enterKeyHint="enter"
          value={typeof entry === 'string' ? entry : ''}
          onChange={(text) => setEntry(text ?? '')}
          onKeyDown={handleKeyDown}
        />
      )}
    </EntryBox>
  )
}

/**
 * The hidden overflow cuts the rows' own backgrounds off at the round corners.
 */
const Frame = styled.div`
  flex: 1 1 auto;
  min-width: 0;
  border: 1px solid ${themeColor('inputBorder')};
  border-radius: ${radius()};
  background: ${themeColor('inputBackground')};
  overflow: hidden;

  > ol {
    margin: 0;
    padding: 0;
  }
`

const EntryBox = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  padding: ${space(2)};
  font-size: ${fontSize(2)};
`
