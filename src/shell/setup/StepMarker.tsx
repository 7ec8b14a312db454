import styled from '@emotion/styled'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { ownProps, radius, themeColor, variantColor } from '@/ui/theme/styles'

interface StepMarkerProps {
  icon: IconName
  title?: string
  isCompleted: boolean
  isSelected: boolean
  variant: ThemeColorName
}

/** A round sign for one step: checked, at hand, or still to come. */
export const StepMarker = ({ icon, title, isCompleted, isSelected, variant }: StepMarkerProps) => (
  <Round
    isFilled={isCompleted || isSelected}
    variant={variant}
    title={title}
    aria-current={isSelected ? 'step' : undefined}
  >
    <IconGlyph icon={isCompleted ? 'check' : icon} />
  </Round>
)

const Round = styled('li', ownProps())<{ isFilled: boolean; variant: ThemeColorName }>`
  position: relative;
  display: flex;
  align-items: center;
  justify-content: center;
  width: 3rem;
  height: 3rem;
  border: 2px solid ${variantColor()};
  border-radius: ${radius('full')};
  background: ${({ isFilled, variant, theme }) =>
    themeColor(isFilled ? variant : 'windowBackground')({ theme })};
  color: ${({ isFilled, variant, theme }) => themeColor(isFilled ? 'windowBackground' : variant)({ theme })};
  transition: 200ms;
  transition-property: background-color, color;
`
