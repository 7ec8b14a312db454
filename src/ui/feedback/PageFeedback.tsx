import { type ReactNode, useCallback, useLayoutEffect, useMemo, useRef } from 'react'
import { UnansweredWrite } from '@/core/actions/unansweredWrite'
import { UnsentWrite } from '@/core/actions/unsentWrite'
import { isApiError } from '@/core/api/errors'
import { type Feedback, FeedbackContext, useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useIsLeft } from '@/core/router/context'
import { useIsHidden } from '../overlays/Hideable'
import { InPageContext } from '../overlays/pageLeave'
import { useDialogs } from './useDialogs'

/** Gives a page its own dialogs, which hide and go with it; toasts outlive the page. */
export function PageFeedback({ children }: { children: ReactNode }) {
  const outer = useFeedback()
  const { dialogs, asking } = useDialogs()
  const tellElsewhere = useTellElsewhere(outer)
  const feedback = useMemo(
    (): Feedback | null =>
      outer && {
        ...outer,
        ...asking,
        showDialog(props) {
          if (typeof props !== 'string' && props.isError) tellElsewhere()
          return asking.showDialog(props)
        },
        showError(error) {
          if (isOfWrite(error)) tellElsewhere()
          return asking.showError(error)
        },
      },
    [outer, asking, tellElsewhere],
  )
  return (
    <InPageContext value>
      <FeedbackContext value={feedback}>
        {children}
        {dialogs}
      </FeedbackContext>
    </InPageContext>
  )
}

const isOfWrite = (error: unknown) =>
  error instanceof UnansweredWrite ||
  error instanceof UnsentWrite ||
  (isApiError(error) && error.requestFailure.request.method !== 'GET')

/** Whoever went to another tab while something was being saved would take it for saved until they are back. */
function useTellElsewhere(outer: Feedback | null): () => void {
  const { t } = useI18n('main.action')
  const isHidden = useIsHidden()
  const isLeft = useIsLeft()
  const tell = () => {
    if (isHidden && !isLeft) outer?.toast.error(t('failed-elsewhere'), { autoClose: false })
  }
  const latest = useRef(tell)
  useLayoutEffect(() => {
    latest.current = tell
    // of a page that is left, the provider around it tells all
    return () => {
      latest.current = () => {}
    }
  })
  return useCallback(() => latest.current(), [])
}
