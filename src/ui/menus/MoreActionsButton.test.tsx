// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import { FeedbackProvider } from '../feedback/FeedbackProvider'
import { renderInTheme } from '../primitives/renderInTheme'
import { MoreActionsButton } from './MoreActionsButton'

test('the menu of further actions closes after a choice; without actions there is no button', async () => {
  const onAction = vi.fn()
  // The provider is needed because running a menu action throws when there is no feedback context.
  const { container } = renderInTheme(
    <FeedbackProvider>
      <MoreActionsButton />
      <MoreActionsButton tooltip="More" actions={[{ label: 'Copy', onAction }]} />
    </FeedbackProvider>,
  )
  // Two components are rendered, but the one without actions adds no button.
  expect(container.querySelectorAll('button')).toHaveLength(1)
  await userEvent.click(screen.getByRole('button', { name: 'More' }))
  await userEvent.click(screen.getByText('Copy'))
  expect(onAction).toHaveBeenCalledOnce()
  // `ContextMenuPanel` calls `onSelectItem` only after awaiting the action, so the menu can still
  // be there when the handler has already been called.
  await vi.waitFor(() => expect(screen.queryByText('Copy')).toBeNull())
})
