/*
 * Fills in what executeAction needs from the React surroundings: the dialog, the history and a
 * default context.
 */
import { useFeedback } from '@/core/feedback/context'
import { useHistory } from '@/core/router/context'
import { useActionContext } from './context'
import { type ExecuteActionOptions, executeAction } from './executeAction'

/**
 * Rejects only when a dialog is needed, so actions that neither ask nor fail also work without a
 * provider.
 */
const refuseDialog = () => Promise.reject(new Error('Actions need a feedback provider to ask and to tell'))

/** Gives what runs an action here: by default on what the surroundings are about. */
export function useExecuteAction(): (
  options: Omit<ExecuteActionOptions, 'showDialog' | 'history'>,
) => Promise<unknown> {
  const surroundingContext = useActionContext()
  const feedback = useFeedback()
  const history = useHistory()
  return (options) =>
    executeAction({
      ...options,
      context: options.context ?? surroundingContext,
      showDialog: feedback?.showDialog ?? refuseDialog,
      history,
    })
}
