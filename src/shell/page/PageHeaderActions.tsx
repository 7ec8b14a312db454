/*
 * Draws the header actions of the current tab, each as a card if it has both `meta` and a title,
 * and otherwise as a button.
 */
import styled from '@emotion/styled'
import { ActionButton } from '@/ui/actions/ActionButton'
import { PageHeaderActionCard } from '@/ui/page/PageHeaderActionCard'
import { space } from '@/ui/theme/styles'
import { usePageHeaderActions } from './headerActions'

/** The actions of the current page; the first stands at the end. */
export function PageHeaderActions() {
  const actions = usePageHeaderActions()
  if (!actions.length) return null
  return (
    <Row>
      {actions.map((action) =>
        action.meta && action.title ? (
          <PageHeaderActionCard key={action.key} action={action} />
        ) : (
          <ActionButton key={action.key} action={action} />
        ),
      )}
    </Row>
  )
}

/**
 * The reversal is only visual: the DOM, and with it the tab order, follows the array.
 */
const Row = styled.div`
  display: flex;
  flex-direction: row-reverse;
  align-items: baseline;
  gap: ${space(2)};
`
