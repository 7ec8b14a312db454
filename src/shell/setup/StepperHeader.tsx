import styled from '@emotion/styled'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { ownProps, variantColor } from '@/ui/theme/styles'
import { StepMarker } from './StepMarker'
import type { Step } from './step'

interface StepperHeaderProps {
  steps: readonly Pick<Step, 'key' | 'icon' | 'title'>[]
  activeIndex: number
  variant: ThemeColorName
}

/** Where the user is among the steps. */
export const StepperHeader = ({ steps, activeIndex, variant }: StepperHeaderProps) => (
  <Markers variant={variant}>
    {steps.map(({ key, icon, title }, index) => (
      <StepMarker
        key={key}
        icon={icon}
        title={title}
        isCompleted={index < activeIndex}
        isSelected={index === activeIndex}
        variant={variant}
      />
    ))}
  </Markers>
)

const Markers = styled('ol', ownProps())<{ variant: ThemeColorName }>`
  position: relative;
  display: flex;
  justify-content: space-between;
  margin: 0;
  padding: 0;
  list-style: none;

  &::before {
    content: '';
    position: absolute;
    inset: calc(50% - 1px) 0 auto;
    height: 2px;
    background: ${variantColor()};
    opacity: 0.25;
  }
`
