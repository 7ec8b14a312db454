import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { hoverMedia, mediaFrom, mobileMedia } from '../layout/breakpoints'
import { contrastColor, fontWeight, ownProps, radius, solidColor, space, type Themed } from '../theme/styles'
import { numberSteps } from './numberSteps'

interface IndicatedStep {
  key?: string
  /** Its place, unless told otherwise. */
  number?: number
  label: ReactNode
  icon?: IconName
  onClick?: () => void
}

export interface StepIndicatorProps {
  steps: readonly IndicatedStep[]
  /** By its place, from 1, or by its key. */
  currentStep?: number | string
}

/** How far someone is, on a coloured ground. */
export const StepIndicator = ({ steps, currentStep = 1 }: StepIndicatorProps) => (
  <Steps>
    {numberSteps(steps, currentStep).map(({ key, ...step }) => (
      <StepIndicatorItem key={key} {...step} />
    ))}
  </Steps>
)

interface StepIndicatorItemProps extends Omit<IndicatedStep, 'key' | 'number'> {
  number: number
  isActive: boolean
  isCompleted: boolean
}

function StepIndicatorItem(props: StepIndicatorItemProps) {
  const { number, isActive, isCompleted, label, icon, onClick } = props
  const shownIcon = isCompleted ? 'check' : icon
  return (
    <Item isActive={isActive} isCompleted={isCompleted} aria-current={isActive ? 'step' : undefined}>
      <Content as={onClick ? 'button' : undefined} type={onClick && 'button'} onClick={onClick}>
        <Mark isActive={isActive} isCompleted={isCompleted}>
          {shownIcon ? <IconGlyph icon={shownIcon} /> : number}
        </Mark>
        <Label isActive={isActive}>{label}</Label>
      </Content>
    </Item>
  )
}

interface Progress {
  isActive: boolean
  isCompleted: boolean
}

const Steps = styled.ol`
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(3)};
  margin: 0;
  padding: 0;
  list-style: none;

  ${mediaFrom('lg')} {
    gap: ${space(5)};
  }

  /* the steps share the width, above the one label that shows */
  ${mobileMedia} {
    position: relative;
    flex-wrap: nowrap;
    gap: ${space(2)};
    padding-bottom: 2em;
  }
`

const Item = styled('li', ownProps())<Progress>`
  position: relative;
  /* labels break before steps do */
  flex: 1 1 min-content;
  max-width: max-content;
  min-width: min(2rem, 10vw);
  opacity: ${({ isActive, isCompleted }) => (isActive || isCompleted ? 1 : 0.5)};

  ${mobileMedia} {
    position: static;
    flex: none;
    display: flex;
    align-items: center;
    gap: ${space(2)};

    &:not(:last-of-type) {
      flex: 1 1 0;
      max-width: none;

      &::after {
        content: '';
        flex: 1 1 0;
        height: 2px;
        border-radius: 1px;
        background: currentColor;
        opacity: ${({ isCompleted }) => (isCompleted ? 1 : 0.4)};
      }
    }
  }
`

const Content = styled.div<{ type?: 'button' }>`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  padding: 0;
  border: none;
  background: none;
  font: inherit;
  color: inherit;
  text-align: left;

  ${hoverMedia} {
    &:is(button):hover {
      text-decoration: underline;
    }
  }

  &:is(button) {
    cursor: pointer;
  }
`

const markColors = ({ isActive, isCompleted, theme }: Progress & Themed) => {
  if (isCompleted) {
    return `color: ${contrastColor('success')({ theme })}; background: ${solidColor('success')({ theme })};`
  }
  return isActive
    ? `color: ${solidColor('primary')({ theme })}; background: ${contrastColor('primary')({ theme })};`
    : 'border: 2px solid currentColor;'
}

/** On a phone all of them fit beside each other, also with large letters. */
const Mark = styled('span', ownProps())<Progress>`
  flex: none;
  display: flex;
  align-items: center;
  justify-content: center;
  width: min(2rem, 10vw);
  height: min(2rem, 10vw);
  border-radius: ${radius('full')};
  font-size: min(1em, 5vw);
  font-weight: ${fontWeight('bold')};
  ${markColors}
`

const Label = styled('span', ownProps())<{ isActive: boolean }>`
  min-width: 0;
  font-weight: ${({ isActive, theme }) => fontWeight(isActive ? 'bold' : 'body')({ theme })};

  /* there is room for one, the others are only read aloud */
  ${mobileMedia} {
    position: absolute;
    ${({ isActive }) =>
      isActive
        ? 'inset: auto 0 0; overflow: hidden; white-space: nowrap; text-overflow: ellipsis;'
        : 'width: 1px; height: 1px; overflow: hidden; clip-path: inset(50%);'}
  }
`
