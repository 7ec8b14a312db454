/*
 * Puts an optional title and the step indicator in one card. Only `title` is used here; the other
 * props pass to `StepIndicator` untouched.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { contrastColor, radius, shadow, solidColor, space } from '../theme/styles'
import { StepIndicator, type StepIndicatorProps } from './StepIndicator'

interface StepIndicatorPanelProps extends StepIndicatorProps {
  title?: ReactNode
}

/** The steps of a wizard in a coloured card, which stands above them. */
export const StepIndicatorPanel = ({ title, ...steps }: StepIndicatorPanelProps) => (
  <Card>
    {title && (
      <PlainHeading element="h2" color="inherit">
        {title}
      </PlainHeading>
    )}
    <StepIndicator {...steps} />
  </Card>
)

/**
 * The text colour is set once: the heading inherits it, and the indicator's open marks and
 * connecting lines draw with `currentColor`.
 */
const Card = styled.div`
  flex: none;
  display: flex;
  flex-direction: column;
  gap: ${space(3)};
  padding: ${space(4)};
  border-radius: ${radius()};
  box-shadow: ${shadow('card')};
  color: ${contrastColor('primary')};
  background: linear-gradient(-15deg, ${solidColor('primary', '300')}, ${solidColor('primary', '700')});
`
