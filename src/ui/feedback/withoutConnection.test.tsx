// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { type Feedback, useFeedback } from '@/core/feedback/context'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { renderInTheme } from '../primitives/renderInTheme'
import { FeedbackProvider } from './FeedbackProvider'

/**
 * Vitest moves vi.mock above the imports, so the factory it uses has to be hoisted along with it.
 */
const { fail } = vi.hoisted(() => ({
  fail: () => {
    throw new Error('Failed to fetch dynamically imported module')
  },
}))
vi.mock('./ToastLayer', fail)
vi.mock('@/ui/primitives/text/RenderedMarkdown', fail)

let feedback: Feedback

function Page() {
  feedback = useFeedback()!
  return <Markdown source="Van **één** dienst" />
}

test('what is first shown without a connection leaves the page as it is, and comes later', async () => {
  renderInTheme(
    <FeedbackProvider>
      <Page />
    </FeedbackProvider>,
  )
  // The toast layer can't be loaded, so the message comes in a dialog instead of getting lost.
  act(() => feedback.toast.success('Saved'))
  const dialog = await screen.findByRole('dialog')
  expect(dialog.textContent).toContain('Saved')
  // The whole sentence is found as one text without asterisks: plain text stands in for the
  // markup.
  screen.getByText('Van één dienst')

  // Works for imports from here on; the strong element below shows that loading is tried again
  // after a failure.
  vi.doUnmock('@/ui/primitives/text/RenderedMarkdown')
  renderInTheme(<Markdown source="En **twee** andere" />)
  expect((await screen.findByText('twee')).tagName).toBe('STRONG')

  // what is said later needs no answer
  vi.doUnmock('./ToastLayer')
  act(() => feedback.toast.success('Saved again'))
  await screen.findByRole('region')
  // The region is there by now, so this message must arrive as a toast and not in a dialog.
  act(() => feedback.toast.success('Sent'))
  const toast = await screen.findByText('Sent')
  expect(toast.closest('[role=dialog]')).toBeNull()
})
