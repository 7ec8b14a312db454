import { css, keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { type ReactNode, useEffect, useState } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { ownProps } from '@/ui/theme/styles'
import { StepperHeader } from './StepperHeader'
import { springEasing } from './spring'
import type { Step } from './step'

interface StepperProps {
  steps: readonly Step[]
  /** By its place or its key; a key that no step has selects the first. */
  selectedStep?: number | string
  wrapHeader?: (header: ReactNode) => ReactNode
  variant?: ThemeColorName
  /** In pixels. */
  contentHeight?: number
}

/** Leads through steps, one at a time; the contents move the way that the user goes. */
export function Stepper({
  steps,
  selectedStep = 0,
  wrapHeader = (header) => header,
  variant = 'secondary',
  contentHeight = 460,
}: StepperProps) {
  const activeIndex =
    typeof selectedStep === 'number'
      ? selectedStep
      : Math.max(
          0,
          steps.findIndex(({ key }) => key === selectedStep),
        )
  const leavingIndex = useLeavingStep(activeIndex)

  function getMovement(index: number): Movement | undefined {
    if (leavingIndex === undefined) return
    const side = leavingIndex < activeIndex ? distance : -distance
    return index === activeIndex ? { from: side, to: 0 } : { from: 0, to: -side }
  }

  return (
    <>
      {wrapHeader(<StepperHeader steps={steps} activeIndex={activeIndex} variant={variant} />)}
      <Contents style={{ height: contentHeight }}>
        {steps.map(
          ({ key, render }, index) =>
            (index === activeIndex || index === leavingIndex) && (
              <Content key={key} movement={getMovement(index)} inert={index !== activeIndex}>
                {render()}
              </Content>
            ),
        )}
      </Contents>
    </>
  )
}

/** In pixels. */
const distance = 1000
const seconds = 0.6

/** The step that was shown before, for as long as it moves away. */
function useLeavingStep(activeIndex: number): number | undefined {
  const [shown, setShown] = useState<{ index: number; leavingIndex?: number }>({ index: activeIndex })
  if (shown.index !== activeIndex) setShown({ index: activeIndex, leavingIndex: shown.index })
  useEffect(() => {
    if (shown.leavingIndex === undefined) return
    const timer = setTimeout(() => setShown({ index: shown.index }), seconds * 1000)
    return () => clearTimeout(timer)
  }, [shown])
  return shown.leavingIndex
}

interface Movement {
  from: number
  to: number
}

const move = keyframes`
  from {
    transform: translateX(var(--from));
  }
  to {
    transform: translateX(var(--to));
  }
`

const fade = keyframes`
  from {
    opacity: var(--from-opacity);
  }
  to {
    opacity: var(--to-opacity);
  }
`

const Contents = styled.div`
  position: relative;
  flex: none;
  overflow: hidden;
`

const Content = styled('div', ownProps())<{ movement?: Movement }>`
  position: absolute;
  inset: 0;
  display: flex;
  flex-direction: column;
  overflow: auto;
  ${({ movement }) =>
    movement &&
    css`
      --from: ${movement.from}px;
      --to: ${movement.to}px;
      --from-opacity: ${movement.from ? 0 : 1};
      --to-opacity: ${movement.to ? 0 : 1};
      animation:
        ${move} ${seconds}s ${springEasing(300, 30, seconds)} both,
        ${fade} 0.2s linear both;
    `}
`
