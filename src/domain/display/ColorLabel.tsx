import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { indexColor } from '@/ui/theme/palettes'
import { radius } from '@/ui/theme/styles'

interface ColorLabelProps {
  /** Of the colours that tell categories apart. */
  colorIndex?: number | null
  hex?: string
  label?: ReactNode
  children?: ReactNode
}

/** A label with the colour that stands for it elsewhere. */
export function ColorLabel({ colorIndex, hex, label, children }: ColorLabelProps) {
  const color = hex ?? (typeof colorIndex === 'number' ? indexColor(colorIndex) : undefined)
  return (
    <span>
      {color && <Square style={{ background: color }} />}
      {label}
      {children}
    </span>
  )
}

const Square = styled.span`
  display: inline-block;
  width: 0.76em;
  height: 0.76em;
  margin-right: 0.5em;
  border-radius: ${radius('small')};
`
