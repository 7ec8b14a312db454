import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { fontSize, ownProps, radius, readableColor, space, themeColor } from '../theme/styles'

interface ToolbarFrameProps extends ComponentProps<'div'> {
  label?: string
  icon?: IconName
  /** Pixels, or a CSS length. */
  height?: number | string
}

/** A row of controls that may carry a label at its start. */
export function ToolbarFrame({ label, icon, height, style, children, ...props }: ToolbarFrameProps) {
  const hasLabel = Boolean(label || icon)
  return (
    <Line hasLabel={hasLabel} style={{ height, ...style }} {...props}>
      {hasLabel && (
        <LabelBox>
          {icon && <IconGlyph icon={icon} size="lg" />}
          {label && <LabelText title={label}>{label}</LabelText>}
        </LabelBox>
      )}
      {children}
      {hasLabel && <EndCap />}
    </Line>
  )
}

const enter = keyframes`
  from {
    opacity: 0;
    transform: translateY(-5px);
  }
`

const Line = styled('div', ownProps())<{ hasLabel: boolean }>`
  flex: none;
  display: flex;
  align-items: center;
  gap: ${space(3)};
  padding: ${({ hasLabel, theme }) => (hasLabel ? '0' : space(0, 3)({ theme }))};
  overflow: hidden;
  white-space: nowrap;
  animation: ${enter} 200ms ease-out;
`

const LabelBox = styled.div`
  flex: none;
  align-self: stretch;
  display: flex;
  flex-direction: column;
  align-items: center;
  justify-content: center;
  gap: ${space(1)};
  width: 5rem;
  padding: ${space(2, 3)};
  border-radius: ${({ theme }) => `${radius()({ theme })} 0 0 ${radius()({ theme })}`};
  background: ${themeColor('background', '400')};
  color: ${readableColor('muted')};
`

const LabelText = styled.span`
  max-width: 100%;
  overflow: hidden;
  text-overflow: ellipsis;
  text-transform: uppercase;
  font-size: ${fontSize(0)};
`

const EndCap = styled.div`
  flex: none;
  align-self: stretch;
  width: 0.5rem;
  margin-left: auto;
  border-radius: ${({ theme }) => `0 ${radius()({ theme })} ${radius()({ theme })} 0`};
  background: ${themeColor('background', '400')};
`
