/*
 * Exercises executeAction through one helper that stands in for the dialog, the history and the
 * callbacks, and writes each of their calls to a shared log. Most tests compare that log as a
 * whole, so they pin down the order of asking, starting, navigating, completing and failing as
 * well as the outcome. The remaining checks look at the exact arguments given to the dialog, the
 * handler or the history.
 */
import { expect, test, vi } from 'vitest'
import type { Action } from './action'
import { type ExecuteActionOptions, executeAction } from './executeAction'

/**
 * The context is fixed to a name, so functions of the context can be checked by their text. The
 * options are spread last, which lets a test add readLatest or throwErrors to the run.
 */
async function runAction(
  action: Action,
  answer: unknown = true,
  options: Pick<ExecuteActionOptions, 'readLatest' | 'throwErrors'> = {},
) {
  const log: string[] = []
  // Gives the same answer to each dialog, whether it asks a question or reports an error.
  const showDialog = vi.fn(async (_: unknown) => {
    log.push('dialog')
    return answer
  })
  const push = vi.fn((target: unknown) => void log.push(`push ${target}`))
  const result = await executeAction({
    action,
    context: { name: 'Anna' },
    showDialog,
    history: { push },
    onStart: () => log.push('start'),
    onComplete: (completed) => log.push(`complete ${completed}`),
    onError: () => log.push('error'),
    ...options,
  })
  return { log, result, showDialog, push }
}

// A row holds the test name, the action, the steps expected after "start", and the result. For 0
// the run gives undefined, since false is the one falsy result that is passed on.
test.each<[string, Action, string[], unknown]>([
  ['a path is gone to', { onAction: () => '/diensten' }, ['push /diensten', 'complete undefined'], undefined],
  ['another text leads nowhere', { onAction: async () => 'saved' }, ['complete undefined'], undefined],
  ['false comes through', { onAction: () => false }, ['complete false'], false],
  ['0 does not', { onAction: () => 0 }, ['complete undefined'], undefined],
  ['a function is run', { onAction: () => async () => 7 }, ['complete 7'], 7],
  [
    'a mutation gives nothing',
    { mutation: { mutateAsync: async () => 7 } },
    ['complete undefined'],
    undefined,
  ],
  [
    'an address of the context',
    { uri: ({ name }) => `/${name}` },
    ['push /Anna', 'complete undefined'],
    undefined,
  ],
])('%s', async (_, action, steps, expected) => {
  const { log, result } = await runAction(action)
  expect(log).toEqual(['start', ...steps])
  expect(result).toBe(expected)
})

test('it asks first, with the question for its context; "no" runs nothing', async () => {
  const onAction = vi.fn(() => true)
  const action: Action = { onAction, confirmMessage: ({ name }) => name && `Delete ${name}?` }
  const refused = await runAction(action, false)
  // The refusal returns before onStart, so neither "start" nor "complete" is logged.
  expect(refused.log).toEqual(['dialog'])
  expect(refused.showDialog).toHaveBeenCalledWith({ message: 'Delete Anna?', buttons: ['Yes', 'No'] })
  expect(onAction).not.toHaveBeenCalled()
  expect((await runAction(action)).log).toEqual(['dialog', 'start', 'complete true'])
  // An empty question is falsy, so the asking loop is never entered and the action starts at once.
  expect((await runAction({ ...action, confirmMessage: () => '' })).log).toEqual(['start', 'complete true'])
})

test('what has changed before the answer is asked about anew, and runs as it is then', async () => {
  const build = (hours: number): Action => ({
    confirmMessage: `Delete ${hours} hours?`,
    onAction: () => hours,
  })
  // The control now shows 8 hours while the first question was about 0. The texts differ, so the
  // newer action is asked about; the second reading gives the same text, which ends the loop, and
  // the 8-hour action runs.
  const readLatest = () => build(8)
  const { log, result, showDialog } = await runAction(build(0), true, { readLatest })
  expect(showDialog.mock.calls).toMatchObject([
    [{ message: 'Delete 0 hours?' }],
    [{ message: 'Delete 8 hours?' }],
  ])
  expect([log, result]).toEqual([['dialog', 'dialog', 'start', 'complete 8'], 8])
})

test('what goes wrong is shown, or handed to the caller', async () => {
  const action: Action = {
    onAction: () => {
      throw new Error('Broken')
    },
  }
  const shown = await runAction(action)
  // The error callback comes before the dialog, and "complete" is absent because the throw skips
  // it.
  expect(shown.log).toEqual(['start', 'error', 'dialog'])
  expect(shown.showDialog).toHaveBeenCalledWith(expect.objectContaining({ message: 'Broken', isError: true }))
  await expect(runAction(action, true, { throwErrors: true })).rejects.toThrow('Broken')
  // An action with nothing to run fails only after the start, so it is reported like any other
  // failure.
  expect((await runAction({ label: 'nothing to run' })).log).toEqual(['start', 'error', 'dialog'])
})

test('a refusal is shown with what it says of single fields, names as they are', async () => {
  const response = { status: 422, data: { message: 'Not right.', errors: { 'days.3': ['*Ann* is ill.'] } } }
  const failure = { requestFailure: { response }, message: 'Not right.' }
  const { showDialog } = await runAction({ onAction: () => Promise.reject(failure) })
  // The general message comes first, then the field message after a blank line, with its asterisks
  // escaped so that they show as typed.
  const message = 'Not right.\n\n\\*Ann\\* is ill.'
  expect(showDialog).toHaveBeenCalledWith(expect.objectContaining({ message }))
})

test('a container that handles the run itself is asked nothing', async () => {
  const actionHandler = vi.fn(() => 'handled')
  const { log, result } = await runAction({ label: 'a', confirmMessage: 'Sure?', actionHandler })
  // The handler's result is returned directly; no dialog and no callback comes into play.
  expect([log, result]).toEqual([[], 'handled'])
  // The handler receives the action without its own actionHandler key.
  expect(actionHandler).toHaveBeenCalledWith({ label: 'a', confirmMessage: 'Sure?' }, { name: 'Anna' })
})

test('a new workspace tab gets an id of its own', async () => {
  const { push } = await runAction({ uri: '/a', openLinkInNewTab: true })
  expect(push).toHaveBeenCalledWith('/a', { tabId: expect.any(String) })
})
