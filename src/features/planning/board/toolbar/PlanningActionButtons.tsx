import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { ActionButton } from '@/ui/actions/ActionButton'
import type { Action } from '@/ui/actions/action'
import { listTabStops } from '@/ui/overlays/focusable'
import { space } from '@/ui/theme/styles'

interface BoardAction extends Action {
  label: string
  /** Of what it applies to. */
  count?: number
}

interface PlanningActionButtonsProps {
  actions: readonly BoardAction[]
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
    {actions.map(({ count, ...action }) => (
      <Arriving key={action.key} ref={passesFocus}>
        <ActionButton action={action} title={action.label} badge={count} />
      </Arriving>
    ))}
    {children}
  </Line>
)

const Line = styled.div`
  display: flex;
  align-items: center;
  justify-content: flex-end;
  gap: ${space(2)};
  min-width: 0;
  min-height: 48px;
`

const enter = keyframes`
  from {
    opacity: 0;
    transform: scale(0.9);
  }
`

/** What has no room shows the start of its text, beside its icon. */
const Arriving = styled.span`
  flex: 0 1 auto;
  min-width: 0;

  button {
    max-width: 100%;

    @container (max-width: 500px) {
      padding-inline: ${space(2)};
    }
  }

  button > :is(.icon, .badge) {
    flex: none;
  }

  button > span:not(.badge) {
    overflow: hidden;
    text-overflow: ellipsis;
  }

  animation: ${enter} 150ms ease-out;
`
