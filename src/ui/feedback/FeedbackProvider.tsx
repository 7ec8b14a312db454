/*
 * Gathers what the feedback context offers: a count of pending promises, the dialogs and the
 * toasts. A toast call adds a request to a list, which mounts the toast layer; the layer reports
 * each request by its id through onShown, and that takes it off the list again.
 */
import styled from '@emotion/styled'
import { type ComponentType, lazy, type ReactNode, Suspense, useEffect, useMemo, useState } from 'react'
import {
  type Feedback,
  FeedbackContext,
  type ShowToast,
  type ToastType,
  useFeedback,
} from '@/core/feedback/context'
import { uniqueId } from '@/core/util/uniqueId'
import { ProgressBar } from '../windows/ProgressBar'
import type { ToastLayerProps, ToastRequest } from './ToastLayer'
import { useDialogs } from './useDialogs'

/** Tells the user what happens: a busy bar, dialogs that answer, errors and toasts. */
export function FeedbackProvider({ children }: { children: ReactNode }) {
  // A count rather than a flag, since promises overlap: with two pending and one settled, 1 is
  // left and the bar stays.
  const [pendingCount, setPendingCount] = useState(0)
  const { dialogs, asking } = useDialogs()
  const { toasts, toast, forgetToast } = useToasts()
  const isFetching = pendingCount > 0

  // Depends on isFetching, not on the count, so going from 1 to 2 pending doesn't render every
  // reader of the context again.
  const feedback: Feedback = useMemo(
    () => ({
      isFetching,
      addPromise(promise) {
        setPendingCount((count) => count + 1)
        const settle = () => setPendingCount((count) => count - 1)
        // Settles on failure too, which also keeps the promise made by this then from rejecting
        // unhandled.
        promise.then(settle, settle)
      },
      ...asking,
      toast,
    }),
    [isFetching, asking, toast],
  )

  return (
    <FeedbackContext value={feedback}>
      <Column>
        {isFetching && <ProgressBar color="secondary" positionAbsolute />}
        {children}
        {dialogs}
        {toasts && (
          <Suspense>
            <ToastLayer requests={toasts} onShown={forgetToast} />
          </Suspense>
        )}
      </Column>
    </FeedbackContext>
  )
}

/** Most visits see no toast at all: what shows them loads with the first one, if it can be fetched. */
const ToastLayer = lazy<ComponentType<ToastLayerProps>>(() =>
  import('./ToastLayer').catch(() => ({ default: ToastDialogs })),
)

/** Each asks for the toasts again, or all that is said from then on would have to be closed. */
function ToastDialogs(props: ToastLayerProps) {
  const { requests, onShown } = props
  const feedback = useFeedback()
  const [Toasts, setToasts] = useState<ComponentType<ToastLayerProps>>()
  useEffect(() => {
    // Taking requests off the list runs this effect again; the check on length stops it from
    // importing once more for nothing.
    if (Toasts || !requests.length) return
    for (const { id, content } of requests) {
      void feedback?.showDialog({ message: content })
      onShown(id)
    }
    // The component is wrapped in a function because React would call a bare one as a state
    // updater. After a failed import Toasts stays unset, so the next toast tries again.
    import('./ToastLayer').then((module) => setToasts(() => module.default)).catch(() => {})
  }, [requests, onShown, feedback, Toasts])
  return Toasts && <Toasts {...props} />
}

function useToasts() {
  // Undefined until the first toast, so that the layer isn't loaded before. Later an empty list
  // still counts as true and keeps the layer mounted.
  const [toasts, setToasts] = useState<readonly ToastRequest[]>()
  // Made once as state, so that toast and forgetToast stay the same functions and don't upset the
  // memo and effect that depend on them.
  const [functions] = useState(() => {
    const ask =
      (type: ToastType): ShowToast =>
      (content, options) =>
        setToasts((waiting = []) => [...waiting, { id: uniqueId(), type, content, options }])
    return {
      toast: { success: ask('success'), info: ask('info'), error: ask('error'), warn: ask('warn') },
      forgetToast: (id: string) => setToasts((waiting) => waiting?.filter((request) => request.id !== id)),
    }
  })
  return { toasts, ...functions }
}

const Column = styled.div`
  position: relative;
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  min-height: 0;
  overflow: hidden;
`
