import { type ReactNode, useMemo } from 'react'
import { FeedbackContext, useFeedback } from '@/core/feedback/context'
import { FeedbackProvider } from '@/ui/feedback/FeedbackProvider'
import { PageFeedback } from '@/ui/feedback/PageFeedback'
import { isToldByGuard } from './networkError'

/** Tells the user what happens, but for what the connection guard says over the whole app. */
export const GuardedFeedback = ({ children }: { children: ReactNode }) => (
  <FeedbackProvider>
    <WithoutRepeats>{children}</WithoutRepeats>
  </FeedbackProvider>
)

/** The same for a page, whose windows and questions close when it is left. */
export const GuardedPageFeedback = ({ children }: { children: ReactNode }) => (
  <PageFeedback>
    <WithoutRepeats>{children}</WithoutRepeats>
  </PageFeedback>
)

function WithoutRepeats({ children }: { children: ReactNode }) {
  const feedback = useFeedback()
  const guarded = useMemo(
    () =>
      feedback && {
        ...feedback,
        showError: async (error: unknown) => {
          if (!isToldByGuard(error)) await feedback.showError(error)
        },
      },
    [feedback],
  )
  return <FeedbackContext value={guarded}>{children}</FeedbackContext>
}
