/*
 * Shows one side of a column picker, with its own search field and a list of draggable cards. The
 * parent owns the selection: this code derives its entries from it, narrows them by the search
 * text and reports double clicks and arrow key moves through callbacks. The list box is a drop
 * target on both sides, while single cards are drop targets only among the chosen attributes,
 * where order matters. Drag data carries the name and place of a card.
 */
import { pointerIntersection } from '@dnd-kit/collision'
import { useDraggable, useDragOperation, useDroppable } from '@dnd-kit/react'
import styled from '@emotion/styled'
import { useMemo, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { handleMoveKeys } from '@/shell/dataviews/handleMoveKeys'
import { TextInput } from '@/ui/inputs/text/TextInput'
import type { ReorderLook } from '@/ui/lists/reordering'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { Heading } from '@/ui/primitives/text/Heading'
import { useOptionSearch } from '@/ui/select/useOptionSearch'
import { ownProps, themeColor } from '@/ui/theme/styles'
import { PickerHeader, PickerList, PickerListBox, PickerSide } from './attributePickerLayout'
import { ReportAttributeItem, type ReportAttributeItemProps } from './ReportAttributeItem'

export type ReportAttribute = Pick<
  ReportAttributeItemProps,
  'name' | 'label' | 'type' | 'attribute' | 'modelLabels'
>

interface ReportAttributeSelectorProps {
  items: readonly ReportAttribute[]
  type: 'selection' | 'options'
  /** The names of the chosen attributes, in order. */
  selection: readonly string[]
  onDoubleClickItem: (name: string) => void
  /** Moves an attribute to a place among the chosen ones, by the arrow keys. */
  onMoveItem?: (name: string, place: number) => void
}

/** One side of the column picker: the attributes that are chosen, or those that can be. */
export function ReportAttributeSelector(props: ReportAttributeSelectorProps) {
  const { items, type, selection, onDoubleClickItem, onMoveItem } = props
  const { t, word } = useI18n('modules.spreadsheet.attribute-selector')
  const [searchText, setSearchText] = useState('')
  const isSelection = type === 'selection'
  // The chosen side follows the order of `selection` and skips names that have no item. The other
  // side keeps the order of `items`.
  const entries = useMemo(
    () =>
      isSelection
        ? compact(selection.map((name) => items.find((item) => item.name === name)))
        : items.filter(({ name }) => !selection.includes(name)),
    [isSelection, selection, items],
  )
  const found = useFoundAttributes(entries, searchText.trim())
  // its cards have a lower say: one of them may lie under the pointer too
  const { ref, isDropTarget } = useDroppable({ id: type, collisionPriority: 0 })

  // An empty search result and an empty selection get different messages; the hint to drag
  // something here appears only on the chosen side.
  return (
    <PickerSide role="group" aria-label={t(type)}>
      <PickerHeader>
        <Heading element="h5" color="muted">
          {t(type)}
        </Heading>
        <TextInput
          search
          aria-label={word('search')}
          placeholder={word('search')}
          value={searchText}
          onChange={(text) => setSearchText(text ?? '')}
        />
      </PickerHeader>
      <PickerListBox ref={ref} data-target={isDropTarget || undefined}>
        <PickerList>
          {found.map((item) => {
            // The place is counted in the whole selection, not among the search results. With a,
            // b, c chosen and only c found, c has place 2, and a step of -1 asks for place 1.
            const place = selection.indexOf(item.name)
            return (
              <Card
                key={item.name}
                item={item}
                place={isSelection ? place : undefined}
                onDoubleClick={onDoubleClickItem}
                onMove={(step) => onMoveItem?.(item.name, place + step)}
              />
            )
          })}
          {entries.length > 0 && !found.length && (
            <NoContent icon="search" message={t('search-returned-nothing')} />
          )}
          {isSelection && !entries.length && <NoContent icon="bullseye" message={t('drag-here')} />}
        </PickerList>
      </PickerListBox>
    </PickerSide>
  )
}

function useFoundAttributes(entries: readonly ReportAttribute[], text: string): readonly ReportAttribute[] {
  const options = useMemo(
    () =>
      entries.map(({ name, label, modelLabels = [] }) => ({
        value: name,
        label,
        labelForSearch: name,
        meta: modelLabels.map((model) => ({ key: model, label: model })),
      })),
    [entries],
  )
  const { find } = useOptionSearch(options, text !== '')
  // Without a search text the entries pass through unchanged. Otherwise the results stand in the
  // order that `find` gives them, and each value is traced back to its entry by name.
  return useMemo(() => {
    if (!text) return entries
    return compact(find(text).map(({ value }) => entries.find(({ name }) => name === value)))
  }, [entries, find, text])
}

interface CardProps {
  item: ReportAttribute
  /** Among the chosen attributes. */
  place?: number
  onDoubleClick: (name: string) => void
  onMove: (step: number) => void
}

function Card({ item, place, onDoubleClick, onMove }: CardProps) {
  // Compared with `undefined` because place 0 is the first chosen attribute and would fail a truth
  // test.
  const isSelected = place !== undefined
  const { name } = item
  // once dropped it may stand on the other side, as another card
  const { ref, isDragSource } = useDraggable({ id: `${isSelected} ${name}`, data: { name, place } })
  // Dropping on a chosen card tells the place it stands at. Cards on the other side have no place,
  // so their target is disabled.
  const { ref: dropRef, isDropTarget } = useDroppable({
    id: `place of ${name}`,
    data: { place },
    disabled: !isSelected,
    collisionDetector: pointerIntersection,
  })
  // Decides on which side of the target the line is drawn. Dragging from place 0 over place 2
  // draws it below, from 3 over 1 above. A card from the other side has no place; comparing
  // `undefined` gives false, so its line is drawn above. The dragged card itself gets none.
  const from = useDragOperation().source?.data.place
  return (
    <Slot
      ref={dropRef}
      role="presentation"
      dropSide={isDropTarget && !isDragSource ? (from < (place ?? 0) ? 'below' : 'above') : undefined}
      onKeyDown={isSelected ? (event) => handleMoveKeys(event, onMove) : undefined}
    >
      <ReportAttributeItem
        {...item}
        isSelected={isSelected}
        isDragging={isDragSource}
        draggable={{ ref }}
        onDoubleClick={onDoubleClick}
      />
    </Slot>
  )
}

/**
 * The line is a shadow, which takes up no room, so the cards don't shift while something is
 * dragged over them.
 */
const Slot = styled('div', ownProps())<Pick<ReorderLook, 'dropSide'>>`
  flex: none;
  ${({ dropSide, theme }) =>
    dropSide && `box-shadow: 0 ${dropSide === 'above' ? -3 : 3}px ${themeColor('primary')({ theme })};`}
`
