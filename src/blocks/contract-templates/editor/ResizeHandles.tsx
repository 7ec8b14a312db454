/*
 * Draws eight grips around a field and reports a press together with the direction of the grip.
 * Directions are signs per axis, which serve both to place the grip and to tell the caller which
 * sides move.
 */
import styled from '@emotion/styled'
import type { PointerEvent } from 'react'
import { touchMedia } from '@/ui/layout/breakpoints'
import { themeColor } from '@/ui/theme/styles'
import type { ResizeHandle } from './fieldGeometry'

/**
 * On each axis -1 is the left or top side, 1 the right or bottom, and 0 the middle. Adding 1 and
 * multiplying by 50 gives the position: -1 is 0%, 0 is 50% and 1 is 100%. The name also forms the
 * cursor, as in "nw-resize".
 */
const handles: readonly (ResizeHandle & { name: string })[] = [
  { name: 'nw', x: -1, y: -1 },
  { name: 'n', x: 0, y: -1 },
  { name: 'ne', x: 1, y: -1 },
  { name: 'w', x: -1, y: 0 },
  { name: 'e', x: 1, y: 0 },
  { name: 'sw', x: -1, y: 1 },
  { name: 's', x: 0, y: 1 },
  { name: 'se', x: 1, y: 1 },
]

interface ResizeHandlesProps {
  scale: number
  onPress: (event: PointerEvent<HTMLElement>, handle: ResizeHandle) => void
}

/** The corners and edges of the selected field, of one size at every zoom. */
export const ResizeHandles = ({ scale, onPress }: ResizeHandlesProps) =>
  handles.map(({ name, ...handle }) => (
    <Handle
      key={name}
      data-handle={name}
      style={{
        ...({ '--x': handle.x, '--y': handle.y } as object),
        left: `${(handle.x + 1) * 50}%`,
        top: `${(handle.y + 1) * 50}%`,
        cursor: `${name}-resize`,
        transform: `translate(-50%, -50%) scale(${1 / scale})`,
      }}
      onPointerDown={(event) => onPress(event, handle)}
    />
  ))

const Handle = styled.span`
  position: absolute;
  width: 10px;
  height: 10px;
  border: 2px solid ${themeColor('primary')};
  border-radius: 50%;
  background: white;
  touch-action: none;

  /* a finger takes hold beside the field too, and leaves the field itself to be moved */
  ${touchMedia} {
    &::after {
      content: '';
      position: absolute;
      inset: -12px;
      transform: translate(calc(var(--x) * 12px), calc(var(--y) * 12px));
    }
  }
`
