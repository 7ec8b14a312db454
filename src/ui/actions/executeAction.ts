/*
 * Takes an action from question to outcome. A container's own handler takes over completely;
 * otherwise the question is repeated until its text matches what the control shows, and only then
 * do the start callback, the run and the completion callback follow in that order. The run uses
 * the first of onAction, mutation and uri that is present, and may end in navigation. Errors from
 * the run reach onError first and are then rethrown or shown in a dialog.
 */
import { getErrorMessage, listFurtherMessages } from '@/core/api/errors'
import { escapeMarks, keepValuesPlain } from '@/core/i18n/plainValues'
import type { RouterHistory } from '@/core/router/history'
import { uniqueId } from '@/core/util/uniqueId'
import { isAbsoluteAddress, openInCurrentWindow, openInNewWindow } from '../keyboard/address'
import type { Action, ActionEvent, Display, ShowDialog } from './action'

export interface ExecuteActionOptions {
  action: Action
  /** As its control shows it by now. */
  readLatest?: () => Action | undefined
  context?: unknown
  showDialog: ShowDialog
  history: Pick<RouterHistory, 'push'>
  onStart?: (context: unknown, event?: ActionEvent) => void
  onComplete?: (result: unknown, context: unknown) => void
  onError?: (error: unknown) => void
  /** Hands errors to the caller in place of showing them. */
  throwErrors?: boolean
  /** What started the run. */
  mouseEvent?: ActionEvent
}

/** Asks, runs, goes where the result leads, and shows what went wrong. */
export async function executeAction(options: ExecuteActionOptions): Promise<unknown> {
  const { context, readLatest, showDialog, onError, throwErrors } = options
  // The handler is taken off the copy it receives, so passing that copy to executeAction does not
  // lead back to the same handler.
  const { actionHandler, ...ownAction } = options.action
  if (actionHandler) return actionHandler(ownAction, context)
  let { action } = options
  let question = resolve(action.confirmMessage, context)
  while (question) {
    const answer = await showDialog({
      message: question,
      buttons: ['Yes', 'No'],
      ...action.confirmDialogOptions,
    })
    // A refusal resolves to undefined and fires none of the callbacks, since nothing has started.
    if (!answer) return
    const latest = readLatest?.() ?? action
    const next = resolve(latest.confirmMessage, context)
    // The loop ends when the question is unchanged or no longer a text, and the action that was
    // asked about runs. A changed text makes the newer action current; if that text is empty, it
    // runs without another question.
    if (typeof next !== 'string' || next === question) break
    // a colleague has changed what the answer was about
    action = latest
    question = next
  }
  options.onStart?.(context, options.mouseEvent)
  try {
    const result = await run({ ...options, action })
    // Inside the try, so an error thrown by onComplete is also reported through onError.
    options.onComplete?.(result, context)
    return result
  } catch (error) {
    onError?.(error)
    if (throwErrors) throw error
    await showDialog({ message: explain(error), isError: true, card: { size: 'md' } })
  }
}

/** Also with what the platform says of single fields: an action has none to show it at. */
const explain = (error: unknown): string =>
  [keepValuesPlain(getErrorMessage(error)), ...listFurtherMessages(error).map(escapeMarks)].join('\n\n')

const resolve = <Value>(display: Display<Value, unknown>, context: unknown): Value =>
  display instanceof Function ? display(context) : display

async function run({ action, context, mouseEvent, history }: ExecuteActionOptions): Promise<unknown> {
  if (action.onAction) {
    const answer = await action.onAction(context, mouseEvent)
    // onAction may return a function to run as a second step; its awaited value then counts as the
    // result.
    const result = typeof answer === 'function' ? await answer() : answer
    // Falsy values other than false become undefined: 0 and null are dropped, false is kept.
    if (typeof result !== 'string') return result || result === false ? result : undefined
    // Only a leading slash or an http or https scheme counts as a target, so "/diensten" navigates
    // and "saved" does not. A text is never returned as the result.
    if (/^(\/|https?:\/\/)/i.test(result)) navigate(result, action, history)
  } else if (action.mutation) {
    await action.mutation.mutateAsync(context)
  } else if (action.uri !== undefined) {
    navigate(resolve(action.uri, context), action, history)
  } else {
    throw new Error(
      "Action is not configured properly. It needs either an 'onAction', or a 'mutation' property.",
    )
  }
}

/**
 * The order settles conflicts: a new window wins over a new tab, and both win over the check for
 * an absolute address.
 */
function navigate(target: string, action: Action, history: ExecuteActionOptions['history']): void {
  if (action.openLinkInNewWindow) openInNewWindow(target)
  else if (action.openLinkInNewTab) history.push(target, { tabId: uniqueId() })
  else if (isAbsoluteAddress(target)) openInCurrentWindow(target)
  else history.push(target)
}
