import { useDraggable } from '@dnd-kit/react'
import styled from '@emotion/styled'
import { type ReactNode, useCallback } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { AttributeEntry } from '@/domain/records/attributes'
import { handleMoveKeys } from '@/shell/dataviews/handleMoveKeys'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { touchTarget } from '@/ui/layout/touchTarget'
import {
  ownProps,
  radius,
  readableColor,
  space,
  subtleBorder,
  surfaceBackground,
  themeColor,
  visibleColor,
} from '@/ui/theme/styles'
import type { Side } from './attributeTree'
import { attributeDragType, useRowTargets } from './dragTargets'
import { useAttributeEditingContext } from './useAttributeEditing'

interface AttributeRowProps {
  entry: AttributeEntry
  depth: number
  /** A group around it is being dragged. */
  isDragged: boolean
  /** Gets whether the row itself, or a group around it, is being dragged. */
  children: (isDragged: boolean) => ReactNode
}

/** An entry that can be moved, by its handle, to anywhere in the tree. */
export function AttributeRow({ entry, depth, isDragged, children }: AttributeRowProps) {
  const { name, label } = entry
  const { t, tt } = useI18n('settings.attributes')
  const { moveByStep } = useAttributeEditingContext()
  const { ref, handleRef, isDragSource } = useDraggable({ id: name, type: attributeDragType })
  const { attachBefore, attachAfter, side } = useRowTargets(name, { depth, isDragged })
  const attach = useCallback(
    (element: HTMLElement | null) => {
      ref(element)
      attachBefore(element)
      attachAfter(element)
    },
    [ref, attachBefore, attachAfter],
  )
  return (
    <Row ref={attach} isFaded={isDragSource} dropSide={isDragSource ? undefined : side}>
      <Handle
        ref={handleRef}
        type="button"
        data-handle={name}
        aria-label={t('move', { label: tt(label) })}
        onKeyDown={(event) => handleMoveKeys(event, (step) => moveByStep(name, step))}
      >
        <IconGlyph icon="grip-vertical" color="muted" />
      </Handle>
      <Content>{children(isDragged || isDragSource)}</Content>
    </Row>
  )
}

const Row = styled('li', ownProps())<{ isFaded: boolean; dropSide?: Side }>`
  position: relative;
  display: flex;
  gap: ${space(1)};
  padding: ${space(1)};
  border-radius: ${radius()};
  border: ${subtleBorder};
  background: ${surfaceBackground()};
  ${({ isFaded }) => isFaded && 'opacity: 0.25;'}

  ${({ dropSide, theme }) =>
    dropSide &&
    `&::after {
      content: '';
      position: absolute;
      inset-inline: 0;
      ${dropSide === 'before' ? 'top' : 'bottom'}: -3px;
      border-top: 3px dotted ${themeColor('primary')({ theme })};
    }`}
`

const Handle = styled.button`
  flex: none;
  align-self: flex-start;
  width: 2rem;
  height: 2rem;
  padding: 0;
  border: none;
  border-radius: ${radius('small')};
  background: none;
  color: ${readableColor('muted')};
  cursor: grab;
  touch-action: none;
  ${touchTarget}

  &:focus-visible {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: -2px;
  }
`

const Content = styled.div`
  flex: 1 1 auto;
  min-width: 0;
`
