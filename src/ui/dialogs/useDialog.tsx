/*
 * Keeps at most one question open and turns its answer into the value of the promise that
 * showDialog returned. The ref tells at once which question is open, also between renders, while
 * the state makes React draw it; answering clears both.
 */
import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react'
import { uniqueId } from '@/core/util/uniqueId'
import type { DialogProps } from '../actions/action'
import { Dialog } from './Dialog'

interface Question {
  id: string
  props: DialogProps
  answer: (value: unknown) => void
}

/**
 * Dialogs of one component, which renders `dialogPortal`. They go with the component; those of the feedback
 * provider stay. A new question answers the open one with false.
 */
export function useDialog(defaults?: DialogProps): {
  showDialog: (props?: DialogProps) => Promise<unknown>
  dialogPortal: ReactNode
} {
  const [question, setQuestion] = useState<Question>()
  const open = useRef<Question>(undefined)
  const isGone = useRef(false)
  useEffect(() => {
    // Strict mode runs the cleanup and then this effect again on mount; without the reset each
    // later question would be answered false at once.
    isGone.current = false
    return () => {
      isGone.current = true
      open.current?.answer(false)
    }
  }, [])

  const showDialog = useCallback(
    (props?: DialogProps) =>
      new Promise<unknown>((resolve) => {
        open.current?.answer(false)
        if (isGone.current) return resolve(false)
        const asked: Question = {
          id: uniqueId(),
          props: { message: 'Are you sure?', ...defaults, ...props },
          answer(value) {
            if (open.current === asked) open.current = undefined
            // Compares first, so that a late answer from an earlier dialog can't close the
            // question that took its place.
            setQuestion((current) => (current === asked ? undefined : current))
            resolve(value)
          },
        }
        open.current = asked
        setQuestion(asked)
      }),
    [defaults],
  )

  return {
    showDialog,
    dialogPortal: question && <Dialog key={question.id} {...question.props} onResult={question.answer} />,
  }
}
