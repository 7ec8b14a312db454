import styled from '@emotion/styled'
import type { KeyboardEvent, ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { toIconName } from '@/ui/icons/toIconName'
import { mobileMedia, touchMedia } from '@/ui/layout/breakpoints'
import { useReorderableRow } from '@/ui/lists/reordering'
import {
  borderLine,
  colorAlpha,
  fontSize,
  ownProps,
  radius,
  readableColor,
  space,
  themeColor,
} from '@/ui/theme/styles'
import { ToggleSwitch } from '../choices/ToggleSwitch'

export interface OrderedOption<Value extends string = string> {
  value: Value
  label: string
  icon?: IconName
  color?: ThemeColorName
}

interface OrderedMultiSelectItemProps {
  option: OrderedOption
  index: number
  /** Of all options. */
  count: number
  isSelected: boolean
  /** More than one option is selected, so that they can change places. */
  hasOrder: boolean
  showIndex: boolean
  onToggle: () => void
  /** By keyboard; the pointer drags the row. */
  onMove: (step: -1 | 1) => void
  children?: ReactNode
}

/** One option of an `OrderedMultiSelect`. */
export function OrderedMultiSelectItem(props: OrderedMultiSelectItemProps) {
  const { option, index, count, isSelected, hasOrder, showIndex, onToggle, onMove, children } = props
  const { value, label, icon, color = 'muted' } = option
  const { t } = useI18n('components.list-input')
  const canMove = hasOrder && isSelected
  const { attach, handleRef, look } = useReorderableRow({ id: value, index, isLocked: !canMove })

  function handleKeyDown(event: KeyboardEvent) {
    if (event.key !== 'ArrowUp' && event.key !== 'ArrowDown') return
    event.preventDefault()
    onMove(event.key === 'ArrowUp' ? -1 : 1)
  }

  return (
    <Row ref={attach} isDragged={look.isDragged} isTarget={isSelected && look.dropSide !== undefined}>
      {hasOrder && (
        <Handle
          ref={handleRef}
          type="button"
          disabled={!canMove}
          data-handle={value}
          aria-label={t('move', { item: label, position: index + 1, total: count })}
          onKeyDown={handleKeyDown}
        >
          <IconGlyph icon="grip-dots-vertical" />
        </Handle>
      )}
      <Choice>
        <ToggleSwitch checked={isSelected} onChange={onToggle} />
        {icon && <IconGlyph icon={icon} color={color} fixedWidth />}
        {label}
        {showIndex && canMove && index < 9 && <IconGlyph icon={toIconName(`circle-${index + 1}`)} />}
      </Choice>
      {children}
    </Row>
  )
}

const Row = styled('li', ownProps())<{ isDragged: boolean; isTarget: boolean }>`
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(2)};
  min-height: 3rem;
  padding: ${space(1, 2)};
  background: ${themeColor('inputBackground')};
  font-size: ${fontSize(2)};
  list-style: none;
  opacity: ${({ isDragged }) => (isDragged ? 0.8 : 1)};

  &:not(:last-of-type) {
    border-bottom: ${borderLine};
  }

  ${({ isTarget, theme }) => isTarget && `background: ${colorAlpha('primary', 0.15)({ theme })};`}
`

const Handle = styled.button`
  flex: none;
  align-self: stretch;
  min-width: 1.5rem;
  border-radius: ${radius()};
  color: ${readableColor('muted')};
  cursor: grab;
  touch-action: none;

  &:disabled {
    opacity: 0.3;
    cursor: default;
  }

  ${touchMedia} {
    min-width: 44px;
    min-height: 44px;
  }
`

const Choice = styled.label`
  flex: 1 1 0;
  display: flex;
  align-items: center;
  gap: ${space(2)};
  min-height: 2.5rem;
  cursor: pointer;

  ${mobileMedia} {
    flex-basis: 60%;
  }
`
