import styled from '@emotion/styled'
import { Fragment, lazy, type ReactElement, type ReactNode, Suspense, useMemo, useState } from 'react'
import { type Feedback, FeedbackContext, type ShowToast, type ToastType } from '@/core/feedback/context'
import { uniqueId } from '@/core/util/uniqueId'
import type { DialogProps, ShowDialog } from '../actions/action'
import { Dialog } from '../dialogs/Dialog'
import { ProgressBar } from '../windows/ProgressBar'
import { ErrorDialog } from './ErrorDialog'
import type { ToastRequest } from './ToastLayer'

/** Tells the user what happens: a busy bar, dialogs that answer, errors and toasts. */
export function FeedbackProvider({ children }: { children: ReactNode }) {
  const [pendingCount, setPendingCount] = useState(0)
  const { dialogs, openDialog } = useOpenDialogs()
  const { toasts, toast, forgetToast } = useToasts()
  const isFetching = pendingCount > 0

  const feedback = useMemo((): Feedback => {
    const showDialog: ShowDialog = (props) =>
      openDialog((answer) => <Dialog {...toDialogProps(props)} onResult={answer} />)
    return {
      isFetching,
      addPromise(promise) {
        setPendingCount((count) => count + 1)
        const settle = () => setPendingCount((count) => count - 1)
        promise.then(settle, settle)
      },
      async showError(error) {
        await openDialog((answer) => <ErrorDialog error={error} onResult={answer} />)
      },
      showDialog,
      showConfirmDialog: (props) => showDialog({ buttons: ['Confirm', 'Cancel'], ...toDialogProps(props) }),
      toast,
    }
  }, [isFetching, openDialog, toast])

  return (
    <FeedbackContext value={feedback}>
      <Column>
        {isFetching && <ProgressBar color="secondary" positionAbsolute />}
        {children}
        {dialogs.map(({ id, dialog }) => (
          <Fragment key={id}>{dialog}</Fragment>
        ))}
        {toasts && (
          <Suspense>
            <ToastLayer requests={toasts} onShown={forgetToast} />
          </Suspense>
        )}
      </Column>
    </FeedbackContext>
  )
}

const toDialogProps = (props: DialogProps | string): DialogProps =>
  typeof props === 'string' ? { message: props } : props

interface OpenDialog {
  id: string
  dialog: ReactElement
}

/** Any number of dialogs at once; each stays until its first answer. */
function useOpenDialogs() {
  const [dialogs, setDialogs] = useState<readonly OpenDialog[]>([])
  const [openDialog] = useState(
    () => (draw: (answer: (value?: unknown) => void) => ReactElement) =>
      new Promise<unknown>((resolve) => {
        const id = uniqueId()
        const dialog = draw((value) => {
          setDialogs((open) => open.filter((other) => other.id !== id))
          resolve(value)
        })
        setDialogs((open) => [...open, { id, dialog }])
      }),
  )
  return { dialogs, openDialog }
}

/** Most visits see no toast at all: what shows them loads with the first one. */
const ToastLayer = lazy(() => import('./ToastLayer'))

function useToasts() {
  const [toasts, setToasts] = useState<readonly ToastRequest[]>()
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
