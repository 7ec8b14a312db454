import styled from '@emotion/styled'
import { useEffect, useRef } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { ActionIconButton } from '@/ui/actions/ActionIconButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { useSelectionContext } from '@/ui/selection/context'
import { useSelectionItem } from '@/ui/selection/useSelectionItem'
import { ownProps, radius, space, themeColor } from '@/ui/theme/styles'
import type { TableCellProps } from '../columns'
import { handleMoveKeys } from '../handleMoveKeys'
import { resolveActions } from './resolveActions'
import { SelectionCheckbox } from './SelectionCheckbox'
import { getRowNameId, useTableContext } from './tableContext'
import { useRowKey } from './useRowKey'
import { useSelectAll } from './useSelectAll'

/** Tells whether the row is selected. The row itself hears the click, as it does elsewhere on it. */
export function SelectRowCell({ row, rowIndex }: TableCellProps<object>) {
  const { id } = useTableContext()
  const { isSelected } = useSelectionItem(useRowKey()(row), { optional: true })
  return (
    <CellButton
      type="button"
      role="checkbox"
      aria-checked={isSelected}
      aria-labelledby={getRowNameId(id, rowIndex)}
      data-row-control="select"
    >
      <SelectionCheckbox isChecked={isSelected} />
    </CellButton>
  )
}

export function SelectAllHeaderCell() {
  const { word } = useI18n()
  const isSingle = useSelectionContext()?.mode === 'Single'
  const { allSelected, noneSelected, isDisabled, toggleSelectAll } = useSelectAll({ getKey: useRowKey() })
  if (isSingle) return null
  const label = word(allSelected ? 'deselect-all' : 'select-all')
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
      onKeyDown={(event) => draggableProvided && handleMoveKeys(event, draggableProvided.moveBy)}
    >
      <IconGlyph icon="grip-vertical" />
    </CellButton>
  )
}

export function RowActionsCell({ row, rowIndex }: TableCellProps<object>) {
  const { id, actions } = useTableContext()
  return resolveActions(actions, row).map((action, index) => (
    <ActionIconButton
      key={action.key ?? index}
      action={action}
      context={row}
      aria-describedby={getRowNameId(id, rowIndex)}
      size="medium"
      muted
    />
  ))
}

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
    outline: 2px solid ${themeColor('link')};
    outline-offset: -2px;
  }

  &:disabled {
    opacity: 0.5;
    cursor: default;
  }

  ${hoverMedia} {
    &:hover:enabled {
      color: ${themeColor('primary')};
    }
  }
`
