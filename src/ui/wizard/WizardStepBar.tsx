import styled from '@emotion/styled'
import { IconGlyph } from '../icons/IconGlyph'
import { hoverMedia, mobileMedia, touchMedia } from '../layout/breakpoints'
import {
  colorAlpha,
  contrastColor,
  fontFamily,
  fontSize,
  ownProps,
  radius,
  readableColor,
  solidColor,
  space,
  surfaceBackground,
  type Themed,
} from '../theme/styles'
import { ProgressBar } from '../windows/ProgressBar'
import type { WizardStepInfo } from './stepWizardContext'

interface WizardStepBarProps {
  steps: readonly WizardStepInfo[]
  currentIndex: number
  onSelectStep: (index: number) => void
}

/** The steps of a wizard; those that were passed lead back. */
export const WizardStepBar = ({ steps, currentIndex, onSelectStep }: WizardStepBarProps) => (
  <Bar>
    <ProgressBar indefinite={false} max={steps.length + 1} value={currentIndex + 1} />
    <Pills>
      {steps.map(({ stepKey, title, icon, disabled }, index) => (
        <li key={stepKey}>
          <Pill
            type="button"
            color={index === currentIndex ? 'primary' : index < currentIndex ? 'success' : 'muted'}
            isCurrent={index === currentIndex}
            aria-current={index === currentIndex ? 'step' : undefined}
            aria-label={`${index + 1}. ${title}`}
            title={title}
            disabled={disabled || index > currentIndex}
            onClick={() => onSelectStep(index)}
          >
            <IconGlyph icon={index < currentIndex ? 'check-circle' : icon} />
            <Title isCurrent={index === currentIndex}>
              {index + 1}. {title}
            </Title>
          </Pill>
        </li>
      ))}
    </Pills>
  </Bar>
)

const Bar = styled.nav`
  flex: none;
  margin: ${space(2, 3, 0)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  overflow: hidden;
`

const Pills = styled.ol`
  display: flex;
  flex-wrap: wrap;
  gap: ${space(2)};
  margin: 0;
  padding: ${space(2)};
  list-style: none;
`

interface PillLook {
  color: 'primary' | 'success' | 'muted'
  isCurrent: boolean
}

const pillColors = ({ color, isCurrent, theme }: PillLook & Themed) =>
  isCurrent
    ? `
      color: ${contrastColor(color)({ theme })};
      background: linear-gradient(-15deg, ${solidColor(color, '300')({ theme })}, ${solidColor(color, '700')({ theme })});
    `
    : `
      color: ${readableColor(color, 0.1)({ theme })};
      background: ${colorAlpha(color, 0.1)({ theme })};
    `

const Pill = styled('button', ownProps('color'))<PillLook>`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  padding: ${space(2, 3)};
  border: none;
  border-radius: ${radius('full')};
  font-family: ${fontFamily('body')};
  font-size: ${fontSize(1)};
  cursor: pointer;
  ${pillColors}

  &:disabled {
    pointer-events: none;
  }

  ${hoverMedia} {
    &:hover {
      text-decoration: underline;
    }
  }

  ${touchMedia} {
    min-height: 44px;
  }
`

const Title = styled('span', ownProps())<{ isCurrent: boolean }>`
  white-space: nowrap;

  ${mobileMedia} {
    ${({ isCurrent }) => !isCurrent && 'display: none;'}
  }
`
