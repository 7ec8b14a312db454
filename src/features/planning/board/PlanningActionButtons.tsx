import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { ActionButton } from '@/ui/actions/ActionButton'
import type { Action } from '@/ui/actions/action'
import { listTabStops } from '@/ui/overlays/focusable'
import { space } from '@/ui/theme/styles'

interface PlanningActionButtonsProps {
  actions: readonly Action[]
  children?: ReactNode
}

/** Who works by key goes on at the next button when the focused one goes away. */
const passesFocus = (place: HTMLElement) => () => {
  if (!place.querySelector(':focus-visible')) return
  listTabStops(place.parentElement ?? place)
    .find((stop) => !place.contains(stop))
    ?.focus()
}

/** Buttons that come when there is something to do. */
export const PlanningActionButtons = ({ actions, children }: PlanningActionButtonsProps) => (
  <Line>
    {actions.map((action) => (
      <Arriving key={action.key} ref={passesFocus}>
        <ActionButton action={action} />
      </Arriving>
    ))}
    {children}
  </Line>
)

const Line = styled.div`
  flex: none;
  display: flex;
  align-items: center;
  gap: ${space(2)};
`

const enter = keyframes`
  from {
    opacity: 0;
    transform: scale(0.9);
  }
`

const Arriving = styled.span`
  animation: ${enter} 150ms ease-out;
`
