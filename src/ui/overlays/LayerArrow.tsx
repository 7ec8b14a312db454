import styled from '@emotion/styled'
import type { Placement } from '@floating-ui/react'
import type { Ref } from 'react'
import { borderLine, popoverBackground } from '../theme/styles'

interface LayerArrowProps {
  ref: Ref<HTMLElement>
  placement: Placement
  position: { x?: number; y?: number } | undefined
}

/** By the side on which the layer lies: the edge where the arrow sticks out, and its turn. */
const edges = {
  top: { edge: 'bottom', turn: 45 },
  left: { edge: 'right', turn: -45 },
  bottom: { edge: 'top', turn: -135 },
  right: { edge: 'left', turn: 135 },
} as const

/** Points from a layer to what it belongs to. */
export function LayerArrow({ ref, placement, position }: LayerArrowProps) {
  const { edge, turn } = edges[placement.split('-')[0] as keyof typeof edges]
  return (
    <Corner
      ref={ref}
      style={{ left: position?.x, top: position?.y, [edge]: -arrowSize, transform: `rotate(${turn}deg)` }}
    />
  )
}

const arrowSize = 6

const Corner = styled.span`
  position: absolute;
  width: ${2 * arrowSize}px;
  height: ${2 * arrowSize}px;
  background: linear-gradient(135deg, transparent 50%, ${popoverBackground} 50%);
  border-right: ${borderLine};
  border-bottom: ${borderLine};
`
