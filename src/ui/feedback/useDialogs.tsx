/*
 * Turns each request for a dialog into a promise and an element in a map, drawn until an answer
 * removes the one and resolves the other. The functions handed out stay the same across renders,
 * so they read what changes from refs: whether the page is left, and the feedback around it.
 * Layout effects keep those refs current.
 */
import {
  Fragment,
  type ReactElement,
  type ReactNode,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react'
import { getErrorMessage, isApiError, listFieldMessages } from '@/core/api/errors'
import { type Feedback, useFeedback } from '@/core/feedback/context'
import { useIsLeft } from '@/core/router/context'
import { uniqueId } from '@/core/util/uniqueId'
import type { DialogProps, ShowDialog } from '../actions/action'
import { Dialog } from '../dialogs/Dialog'
import { ErrorDialog } from './ErrorDialog'

type Asking = Pick<Feedback, 'showDialog' | 'showConfirmDialog' | 'showError'>

type Answer = (value?: unknown) => void

const toDialogProps = (props: DialogProps | string): DialogProps =>
  typeof props === 'string' ? { message: props } : props

/** The same for errors of which the dialogs say the same. */
const describeError = (error: unknown): string =>
  JSON.stringify([getErrorMessage(error), isApiError(error) && error.error, listFieldMessages(error)])

/**
 * No buttons given counts as none, so a bare message is something to tell, not to ask.
 */
const isQuestion = ({ buttons = [] }: DialogProps) => buttons.length > 1

/**
 * Any number of dialogs at once, to be drawn by the component; each stays until its first answer, or until the
 * component goes. Who has gone is asked nothing more; what there is to tell then, the provider around it shows.
 */
export function useDialogs(): { dialogs: ReactNode; asking: Asking } {
  const [open, setOpen] = useState<ReadonlyMap<string, ReactElement>>(new Map())
  const outer = useFeedback()
  const latestOuter = useRef(outer)
  const isLeft = useIsLeft()
  const isGone = useRef(false)
  // Kept in state without a setter: one set for the component's whole life, changed in place
  // without a render.
  const [answers] = useState(() => new Set<Answer>())
  const [openErrors] = useState(() => new Map<string, Promise<unknown>>())

  useLayoutEffect(() => {
    latestOuter.current = outer
  })
  useLayoutEffect(() => {
    // When isLeft merely changes, this overwrites the true that the cleanup has just set; after an
    // unmount that true stands.
    isGone.current = isLeft
    return () => {
      isGone.current = true
    }
  }, [isLeft])
  useLayoutEffect(
    () => () => {
      // An answer deletes itself from the set during this loop, which iterating a Set allows.
      for (const answer of answers) answer(false)
    },
    [answers],
  )

  const asking = useMemo((): Asking => {
    const openDialog = (draw: (answer: Answer) => ReactElement) =>
      new Promise<unknown>((resolve) => {
        const id = uniqueId()
        const answer: Answer = (value) => {
          answers.delete(answer)
          setOpen((current) => new Map([...current].filter(([other]) => other !== id)))
          resolve(value)
        }
        answers.add(answer)
        setOpen((current) => new Map(current).set(id, draw(answer)))
      })
    const showDialog: ShowDialog = async (given) => {
      const props = toDialogProps(given)
      if (!isGone.current) return openDialog((answer) => <Dialog {...props} onResult={answer} />)
      // A question gets false at once. Anything else goes to the provider around this one, if
      // there is one.
      return !isQuestion(props) && latestOuter.current?.showDialog(props)
    }
    return {
      showDialog,
      // Given buttons win over these two. A bare text keeps both, which makes it a question.
      showConfirmDialog: (props) => showDialog({ buttons: ['Confirm', 'Cancel'], ...toDialogProps(props) }),
      async showError(error) {
        if (isGone.current) return latestOuter.current?.showError(error)
        // several reads may fail of one cause
        const key = describeError(error)
        // While a dialog for the same key is open, later callers wait for that one. Closing it
        // frees the key, so the same error can be told again.
        const told =
          openErrors.get(key) ??
          openDialog((answer) => <ErrorDialog error={error} onResult={answer} />).finally(() =>
            openErrors.delete(key),
          )
        openErrors.set(key, told)
        await told
      },
    }
  }, [answers, openErrors])

  const dialogs = [...open].map(([id, dialog]) => <Fragment key={id}>{dialog}</Fragment>)
  return { dialogs, asking }
}
