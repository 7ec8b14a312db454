/*
 * Draws one entry of an ordered list: a handle, its text or an input to change it, and a delete
 * button when that is allowed. The row keeps no state of its own and reports moves, changes and
 * deletions to its parent. Dragging runs through the reordering hook, while the arrow keys on the
 * handle call `onMove` directly.
 */
import styled from '@emotion/styled'
import type { KeyboardEvent } from 'react'
import { type Choice, getChoiceValue, renameChoice } from '@/core/enums/choices'
import type { Locale } from '@/core/i18n/translationValue'
import { useI18n } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { IconButton } from '@/ui/buttons/IconButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { mobileMedia, touchMedia } from '@/ui/layout/breakpoints'
import { type ReorderLook, useReorderableRow } from '@/ui/lists/reordering'
import { LocaleFlag } from '@/ui/primitives/LocaleFlag'
import {
  borderLine,
  fontSize,
  ownProps,
  radius,
  readableColor,
  space,
  type Themed,
  themeColor,
} from '@/ui/theme/styles'
import { TranslatableInput } from '../translations/TranslatableInput'

export type ListInputItem = Choice

interface ListInputRowProps {
  item: ListInputItem
  index: number
  /** The number of rows. */
  count: number
  /** The languages of a translated item. */
  locales?: readonly Locale[]
  onDelete?: (index: number) => void
  /** Lets its texts be changed. */
  onChange?: (item: ListInputItem) => void
  /** By keyboard; the pointer drags the row through the list's drag and drop. */
  onMove: (from: number, to: number) => void
}

/**
 * A plain string reads the same in every language. A translated entry gives an empty text when it
 * lacks the language or when none is asked for.
 */
const readText = (item: ListInputItem, locale?: Locale): string =>
  typeof item === 'string' ? item : ((locale && item[locale]) ?? '')

/** One entry of a `ListInput`, dragged by its handle. */
export function ListInputRow({ item, index, count, locales = [], ...handlers }: ListInputRowProps) {
  const { onDelete, onChange, onMove } = handlers
  const { t, word } = useI18n('components.list-input')
  const id = getRowId(item, index)
  const { attach, handleRef, look } = useReorderableRow({ id, index })
  // The first language names the entry in the labels of the handle and the delete button, also
  // when several are shown.
  const text = readText(item, locales[0])

  function handleKeyDown(event: KeyboardEvent) {
    if (event.key !== 'ArrowUp' && event.key !== 'ArrowDown') return
    // Keeps the page from scrolling, also at the ends of the list where no move follows.
    event.preventDefault()
    const target = index + (event.key === 'ArrowUp' ? -1 : 1)
    // In a list of 3, up from row 0 gives -1 and down from row 2 gives 3; both fall outside and
    // are ignored.
    if (target >= 0 && target < count) onMove(index, target)
  }

  return (
    <Row ref={attach} {...look}>
      <Handle
        ref={handleRef}
        type="button"
        aria-label={t('move', { item: text, position: index + 1, total: count })}
        onKeyDown={handleKeyDown}
      >
        <IconGlyph icon="grip-vertical" />
      </Handle>
      {onChange ? (
        <TranslatableInput
          horizontal
          transparent
          // several are called by their languages
          {...(locales.length < 2 && { 'aria-label': text })}
          value={typeof item === 'string' ? { [locales[0] ?? 'nl']: item } : item}
          onChange={(texts) => onChange(renameChoice(item, texts))}
        />
      ) : (
        <Texts>
          {locales.length > 1 && typeof item !== 'string'
            ? locales.map((locale) => (
                <div key={locale}>
                  <LocaleFlag locale={locale} size={16} />
                  <span>{readText(item, locale)}</span>
                </div>
              ))
            : text}
        </Texts>
      )}
      {onDelete && (
        <IconButton
          icon="trash"
          size="small"
          muted
          aria-label={labelled(word('delete'), text)}
          onClick={() => onDelete(index)}
        />
      )}
    </Row>
  )
}

/**
 * The index keeps equal entries apart: at places 0 and 2 their ids start with `0.` and `2.`. It
 * also means that a moved row gets a new id and is mounted again, so `ListInput` has to restore
 * the focus. The list's keys and the drag and drop both use this id.
 */
export const getRowId = (item: ListInputItem, index: number): string => `${index}.${getChoiceValue(item)}`

/**
 * An inset shadow of 3px down draws the line along the top edge, one of -3px along the bottom. A
 * shadow takes no room, so the rows don't shift during a drag. Without a drop side no style is
 * added.
 */
const dropLine = ({ dropSide, theme }: ReorderLook & Themed) =>
  dropSide && `box-shadow: inset 0 ${dropSide === 'above' ? 3 : -3}px ${themeColor('primary')({ theme })};`

const Row = styled('li', ownProps())<ReorderLook>`
  display: flex;
  align-items: center;
  gap: ${space(1)};
  padding-right: ${space(2)};
  border-bottom: ${borderLine};
  background: ${themeColor('inputBackground')};
  font-size: ${fontSize(2)};
  list-style: none;
  opacity: ${({ isDragged }) => (isDragged ? 0.8 : 1)};
  ${dropLine}
`

/**
 * `touch-action: none` keeps the browser from taking a drag by finger for scrolling. It is set on
 * the handle alone, so a finger on the rest of the row can still scroll the page.
 */
const Handle = styled.button`
  flex: none;
  align-self: stretch;
  min-width: 2.2em;
  border-radius: ${radius()};
  color: ${readableColor('muted')};
  cursor: grab;
  touch-action: none;

  ${touchMedia} {
    min-width: 44px;
    min-height: 44px;
  }
`

/** A column for every language; on a phone they stand below each other. */
const Texts = styled.div`
  flex: 1 1 auto;
  display: flex;
  min-width: 0;
  padding: ${space(2, 0)};
  overflow-wrap: anywhere;

  > div {
    flex: 1 1 0;
    display: flex;
    align-items: center;
    gap: ${space(1)};
    min-width: 0;
  }

  ${mobileMedia} {
    flex-direction: column;
    gap: ${space(1)};
  }
`
