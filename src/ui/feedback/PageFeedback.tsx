import { type ReactNode, useMemo } from 'react'
import { FeedbackContext, useFeedback } from '@/core/feedback/context'
import { InPageContext } from '../overlays/pageLeave'
import { useDialogs } from './useDialogs'

/** Gives a page its own dialogs, which hide and go with it; toasts outlive the page. */
export function PageFeedback({ children }: { children: ReactNode }) {
  const outer = useFeedback()
  const { dialogs, asking } = useDialogs()
  const feedback = useMemo(() => outer && { ...outer, ...asking }, [outer, asking])
  return (
    <InPageContext value>
      <FeedbackContext value={feedback}>
        {children}
        {dialogs}
      </FeedbackContext>
    </InPageContext>
  )
}
