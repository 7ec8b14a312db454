import type { ReactNode, Ref } from 'react'
import { Row } from '@/ui/primitives/layout/Row'
import { WindowSection } from '../windows/WindowSection'
import { ActionButton, type ActionButtonProps } from './ActionButton'
import type { Action } from './action'

interface ActionFooterProps {
  /** The primary one, at the right end. */
  action?: Action
  secondaryActions?: readonly Action[]
  onActionExecuted?: ActionButtonProps['onExecuted']
  primaryRef?: Ref<HTMLButtonElement>
  /** Of the primary one; off where a key that is pressed too often would do harm. */
  autoFocus?: boolean
  children?: ReactNode
}

/** The foot of a window or dialog, with its buttons. */
export const ActionFooter = ({
  action,
  secondaryActions = [],
  onActionExecuted,
  primaryRef,
  autoFocus = true,
  children,
}: ActionFooterProps) => (
  <WindowSection footer>
    {(action || secondaryActions.length > 0) && (
      <Row reverse>
        {action && (
          <ActionButton
            ref={primaryRef}
            action={action}
            variant={action.variant ?? 'primary'}
            onExecuted={onActionExecuted}
            autoFocus={autoFocus}
          />
        )}
        {secondaryActions.map((secondary, index) => (
          <ActionButton
            key={secondary.key ?? index}
            action={secondary}
            variant={secondary.variant ?? 'secondary'}
            onExecuted={onActionExecuted}
            outline
          />
        ))}
      </Row>
    )}
    {children}
  </WindowSection>
)
