import styled from '@emotion/styled'
import { atom, useAtomValue } from 'jotai'
import { useEffect, useRef } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { ActionIconButton } from '@/ui/actions/ActionIconButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { listTabStops } from '@/ui/overlays/focusable'
import { useSelectionContext } from '@/ui/selection/context'
import { useSelectionItem } from '@/ui/selection/useSelectionItem'
import { contrastColor, ownProps, radius, space, themeColor, visibleColor } from '@/ui/theme/styles'
import type { TableCellProps } from '../columns'
import { handleMoveKeys } from '../handleMoveKeys'
import { resolveActions } from './resolveActions'
import { SelectionCheckbox } from './SelectionCheckbox'
import { getRowNameId, listRowDetailIds, useTableContext } from './tableContext'
import { useRowKey } from './useRowKey'
import { useSelectAll } from './useSelectAll'

/** Tells whether the row is selected. The row itself hears the click, as it does elsewhere on it. */
export function SelectRowCell({ row, rowIndex }: TableCellProps<object>) {
  const table = useTableContext()
  const { isSelected } = useSelectionItem(useRowKey()(row), { optional: true })
  return (
    <Stack>
      <CellButton
        type="button"
        role="checkbox"
        aria-checked={isSelected}
        aria-labelledby={getRowNameId(table.id, rowIndex)}
        aria-describedby={listRowDetailIds(table, rowIndex)}
        data-row-control="select"
      >
        <SelectionCheckbox isChecked={isSelected} />
      </CellButton>
      {isSelected && <ToActionsButton />}
    </Stack>
  )
}

/** Seen only with the focus: for the keyboard the bar lies behind all rows that follow. */
function ToActionsButton() {
  const { t } = useI18n('components.table')
  const actionBar = useAtomValue(useSelectionContext()?.actionBarAtom ?? noBarAtom)
  const label = t('to-selection-actions')
  return (
    actionBar && (
      <OverCheckbox
        type="button"
        aria-label={label}
        title={label}
        onClick={() => listTabStops(actionBar)[0]?.focus()}
      >
        <IconGlyph icon="arrow-down" />
      </OverCheckbox>
    )
  )
}

const noBarAtom = atom<HTMLElement | null>(null)

export function SelectAllHeaderCell() {
  const { word } = useI18n()
  const isSingle = useSelectionContext()?.mode === 'Single'
  const { allSelected, noneSelected, isDisabled, toggleSelectAll } = useSelectAll({ getKey: useRowKey() })
  if (isSingle) return null
  const label = word('select-all')
  return (
    <CellButton
      type="button"
      role="checkbox"
      aria-checked={allSelected || (noneSelected ? false : 'mixed')}
      aria-label={label}
      title={label}
      disabled={isDisabled}
      onClick={toggleSelectAll}
    >
      <IconGlyph
        icon={allSelected ? 'check-square' : noneSelected ? 'square-outline' : 'square-minus'}
        color={allSelected ? 'secondary' : undefined}
        size="lg"
      />
    </CellButton>
  )
}

/** Drags the row; the arrow keys move it too. */
export function DragHandleCell({ rowIndex, draggableProvided }: TableCellProps<object>) {
  const { t } = useI18n('components.table')
  const { id } = useTableContext()
  const handle = useRef<HTMLButtonElement>(null)

  // a row that moved by key stays in view; only after the list has given it its new place
  // biome-ignore lint/correctness/useExhaustiveDependencies: the place is what changed
  useEffect(() => {
    if (handle.current && handle.current === document.activeElement) {
      handle.current.scrollIntoView({ block: 'nearest' })
    }
  }, [rowIndex])

  return (
    <CellButton
      ref={(element) => {
        handle.current = element
        draggableProvided?.handleRef(element)
      }}
      type="button"
      isHandle
      aria-label={t('move-row', { position: rowIndex + 1 })}
      aria-describedby={getRowNameId(id, rowIndex)}
      onKeyDown={(event) => draggableProvided && handleMoveKeys(event, draggableProvided.moveBy)}
    >
      <IconGlyph icon="grip-vertical" />
    </CellButton>
  )
}

export function RowActionsCell({ row, rowIndex }: TableCellProps<object>) {
  const table = useTableContext()
  const rowTexts = `${getRowNameId(table.id, rowIndex)} ${listRowDetailIds(table, rowIndex)}`
  return resolveActions(table.actions, row).map((action, index) => (
    <ActionIconButton
      key={action.key ?? index}
      action={action}
      context={row}
      aria-describedby={rowTexts}
      size="medium"
      muted
    />
  ))
}

const Stack = styled.div`
  display: grid;

  > * {
    grid-area: 1 / 1;
  }
`

const CellButton = styled('button', ownProps())<{ isHandle?: boolean }>`
  display: flex;
  align-items: center;
  justify-content: center;
  min-width: 40px;
  min-height: 40px;
  /* fills a cell that is no wider, padding and all */
  margin: ${space(-1, -2)};
  border: none;
  border-radius: ${radius('small')};
  background: none;
  color: ${themeColor('muted')};
  cursor: ${({ isHandle }) => (isHandle ? 'grab' : 'pointer')};
  ${({ isHandle }) => isHandle && 'touch-action: none;'}

  &:focus-visible {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: -2px;
  }

  &:disabled {
    opacity: 0.5;
    cursor: default;
  }

  ${hoverMedia} {
    &:hover:enabled {
      color: ${visibleColor('primary')};
    }
  }
`

const OverCheckbox = styled(CellButton)`
  z-index: 1;
  color: ${contrastColor('primary')};
  background: ${themeColor('primary')};

  &:not(:focus) {
    clip-path: inset(50%);
    pointer-events: none;
  }
`
