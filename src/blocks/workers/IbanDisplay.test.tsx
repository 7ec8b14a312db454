// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import { FeedbackProvider } from '@/ui/feedback/FeedbackProvider'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { IbanDisplay } from './IbanDisplay'

test('who may not copy in their browser is told so in their own language', async () => {
  const user = userEvent.setup()
  // Stands in for a browser that refuses, with an English message of its own. It comes after the
  // user-event setup, which puts its own clipboard in place.
  vi.spyOn(navigator.clipboard, 'writeText').mockRejectedValue(new DOMException('Write permission denied.'))
  renderInTheme(
    <FeedbackProvider>
      <IbanDisplay value="NL91ABNA0417164300" showCopyButton />
    </FeedbackProvider>,
  )
  await user.click(screen.getByRole('button', { name: '[copy-to-clipboard]' }))
  expect(await screen.findByText('[no-clipboard]')).toBeTruthy()
  // The browser's text must not reach the user, not even beside the translated one.
  expect(screen.queryByText(/permission/)).toBeNull()
})
