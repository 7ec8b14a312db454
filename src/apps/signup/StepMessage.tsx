import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { BelowHeading } from '@/ui/primitives/text/headingLevel'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { contrastColor, fontSize, ownProps, radius, solidColor, space } from '@/ui/theme/styles'
import { StepFrame } from './StepFrame'

interface StepMessageProps {
  icon: IconName
  color?: ThemeColorName
  title: string
  isLoading?: boolean
  children?: ReactNode
}

/** A step that tells something and asks for nothing. */
export const StepMessage = ({ icon, color = 'primary', title, isLoading, children }: StepMessageProps) => (
  <StepFrame isLoading={isLoading}>
    <Message>
      <Sign color={color}>
        <IconGlyph icon={icon} />
      </Sign>
      <PlainHeading element="h1">{title}</PlainHeading>
      <BelowHeading>{children}</BelowHeading>
    </Message>
  </StepFrame>
)

const Message = styled.div`
  display: flex;
  flex-direction: column;
  align-items: center;
  gap: ${space(4)};
  padding: ${space(4, 0)};
  text-align: center;
  font-size: ${fontSize(3)};

  > button {
    align-self: stretch;
  }
`

const Sign = styled('span', ownProps('color'))<{ color: ThemeColorName }>`
  display: flex;
  align-items: center;
  justify-content: center;
  width: 2.5em;
  height: 2.5em;
  border-radius: ${radius('full')};
  font-size: ${fontSize(8)};
  color: ${({ color, theme }) => contrastColor(color)({ theme })};
  background: ${({ color, theme }) => solidColor(color)({ theme })};
`
