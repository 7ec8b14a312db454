// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useState } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { SchedulableAction, ScheduledAction } from '@/domain/records/messages'
import { firstCronExpression } from './cronExpressions'
import { ScheduledActionForm } from './ScheduledActionForm'

// The fake clock, the stubbed fetch and the tenant prefix are global to the tests here, so each is
// put back before the next one.
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * An action with one required number, whose name can differ so that two actions either share a
 * parameter or don't.
 */
const buildAction = (name: string, defaultValue: number, parameter = 'days'): SchedulableAction => ({
  name,
  parameter_schema: [
    { type: 'number', name: parameter, label: { nl: 'Dagen' }, isRequired: true, defaultValue },
  ],
})

/**
 * Replaces fetch and collects the parsed body of each request. The array that it returns fills up
 * later, so a test calls this before it submits and reads the array afterwards.
 */
function catchSent() {
  const sent: Partial<ScheduledAction>[] = []
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    return new Response('{}')
  })
  setTenantUrlPrefix(1)
  return sent
}

/**
 * Finds the select by its label or by the bare field name. The action's name is used as a pattern,
 * so an option matches even if its text says more than that.
 */
async function choose(name: string) {
  await userEvent.click(screen.getByRole('combobox', { name: /actie|action_class/i }))
  await userEvent.click(screen.getByRole('option', { name: new RegExp(name) }))
}

const submit = () => userEvent.click(screen.getByRole('button', { name: '[submit]' }))

test('a task starts with the usual settings of its action, and needs those that are required', async () => {
  const sent = catchSent()
  const actions = [
    buildAction('RemindWorkers', 2),
    buildAction('WarnForDocuments', 30),
    { name: 'ApproveHours', parameter_schema: [] },
  ]
  renderForUser(<ScheduledActionForm schedulableActions={actions} />)
  // A function rather than an element: the section is mounted afresh for another action, which
  // makes an input found earlier stale.
  const days = () => screen.getByRole<HTMLInputElement>('textbox', { name: 'Dagen' })

  await choose('RemindWorkers')
  expect(days().value).toBe('2')
  await choose('WarnForDocuments')
  expect(days().value).toBe('30')
  await userEvent.clear(days())
  await submit()
  // The cleared number is required, so validation stops the form before any request.
  expect(sent).toEqual([])
  await userEvent.type(days(), '14')
  await submit()
  expect(sent[0]).toMatchObject({ action_class: 'WarnForDocuments', action_parameters: { days: 14 } })

  // what was filled in for another action isn't sent along
  await choose('ApproveHours')
  // The form still holds 14 days at this point, but ApproveHours declares no parameters and the
  // record is new, so nothing is left to send.
  await submit()
  expect(sent[1]?.action_parameters).toEqual({})
})

test('who has looked at another action sends nothing of it, and all that was stored', async () => {
  const sent = catchSent()
  const stored = { action_class: 'RemindWorkers', action_parameters: { days: 3, channel: 'Sms' } }
  const scheduledAction = { id: 1, cron_expressions: [], ...stored } as Partial<ScheduledAction>
  const actions = [buildAction('RemindWorkers', 2), buildAction('ApproveHours', 30, 'hours')]
  renderForUser(
    <ScheduledActionForm scheduledAction={scheduledAction as ScheduledAction} schedulableActions={actions} />,
  )
  // This choice puts hours at 30 in the form. Going back sets days to the default of 2, not to the
  // stored 3.
  await choose('ApproveHours')
  await choose('RemindWorkers')
  await submit()
  // Hours is neither declared by RemindWorkers nor stored, so it is dropped. Channel isn't
  // declared either, but it was stored with this same action and stays.
  expect(sent[0]?.action_parameters).toEqual({ days: 2, channel: 'Sms' })
})

/**
 * Stands in for a store that receives another user's change: the button swaps the action and its
 * parameters together, while the form stays mounted.
 */
function FormWithColleague({ actions }: { actions: SchedulableAction[] }) {
  const [stored, setStored] = useState({ action_class: 'RemindWorkers', action_parameters: { days: 3 } })
  const change = () => setStored({ action_class: 'WarnForDocuments', action_parameters: { days: 45 } })
  return (
    <>
      <button type="button" onClick={change}>
        Colleague
      </button>
      <ScheduledActionForm
        scheduledAction={{ id: 1, cron_expressions: [], ...stored }}
        schedulableActions={actions}
      />
    </>
  )
}

test('a task that a colleague gives another action keeps the settings that came with it', async () => {
  const sent = catchSent()
  const actions = [buildAction('RemindWorkers', 2), buildAction('WarnForDocuments', 30)]
  renderForUser(<FormWithColleague actions={actions} />)
  await userEvent.click(screen.getByRole('button', { name: 'Colleague' }))
  await submit()
  // The value is 45 and not the default of 30, since defaults are filled in only when the user
  // picks an action in the select.
  expect(sent[0]).toMatchObject({ action_class: 'WarnForDocuments', action_parameters: { days: 45 } })
})

test('a task that stays open tells when it runs next, not when it ran', () => {
  // Timers are faked here along with the date, because the form has to notice by itself that time
  // passes.
  vi.useFakeTimers({ now: new Date('2027-04-01T08:30:00+02:00') })
  const scheduledAction = {
    ...{ id: 1, action_class: 'RemindWorkers', action_parameters: {} },
    cron_expressions: [firstCronExpression],
  }
  renderForUser(<ScheduledActionForm scheduledAction={scheduledAction} schedulableActions={[]} />)
  expect(screen.getByText(/09:00/)).toBeTruthy()
  // 31 minutes after 08:30 it is 09:01, just past the run that was shown. Within act, React
  // handles the update before the next check.
  act(() => vi.advanceTimersByTime(31 * 60_000))
  expect(screen.queryByText(/09:00/)).toBeNull()
})
