// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react'
import { getDefaultStore } from 'jotai'
import { createElement, type ReactNode } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { useForm } from '@/ui/forms/engine/useForm'
import type { AuditEntry, AuditFormData } from './auditForm'
import { useUnsentCorrections } from './useUnsentCorrections'

/**
 * The wrapper reads this at each render, so changing it between visits signs in another user.
 */
let userId = 1
const wrapper = ({ children }: { children: ReactNode }) => {
  const authentication = { user: { id: userId }, state: 'Active' } as Authentication
  const user = createElement(AuthContext, { value: authentication }, children)
  return createElement(TenantContext, { value: { tenant: { id: 1 } } as SelectedTenant }, user)
}
// What is left unsent is kept in local storage, and would otherwise show up in the next test.
afterEach(() => localStorage.clear())
const onDropped = vi.fn()

const entry = {
  ...{ declaration_id: 4, declaration_updated_at: '2026-03-06 09:00:00', action: 'Approve' },
  correction: {
    hours_breaktime: 0.5,
    expenses: [
      { cost_component_id: 2, value: 7 },
      { cost_component_id: 3, value: 12 },
    ],
  },
} as AuditEntry

/**
 * Besides the steps to take, a visit accepts fields of the entry, which replace those the server
 * is supposed to have answered.
 */
interface Visit extends Partial<AuditEntry> {
  correct?: boolean
  skip?: boolean
  send?: boolean
}

/** What the form says of the first shift when it opens; then it is corrected, skipped after all, and left. */
function visit({ correct = true, skip, send = false, ...changes }: Visit = {}) {
  const initialData = { shifts: { 8: { ...entry, ...changes } } }
  const { result, unmount } = renderHook(
    () => {
      const form = useForm<AuditFormData>({ initialData, onSubmit() {} })
      useUnsentCorrections(form, initialData, { current: send }, onDropped)
      return form
    },
    { wrapper },
  )
  const form = result.current
  const { formDataSelector } = form.atoms
  // Read before anything is changed, so a visit returns what the form opened with: the declared
  // entry, or what an earlier visit left.
  const shown = getDefaultStore().get(formDataSelector).shifts[8]
  if (correct) {
    act(() => {
      const names = ['action', 'action_before_skipping', 'correction.hours_breaktime']
      // Names and values are matched by place. The last pair empties the second expense, that of
      // cost component 3.
      form.register(
        [...names, 'correction.expenses.1.value'].map((name) => `shifts.8.${name}`),
        // an expense that is emptied is taken back
        ['Ignore', 'Reject', 1, null],
      )
    })
  }
  if (skip) act(() => form.register(['shifts.8.action'], ['Ignore']))
  // Leaving is what counts here: the hook's cleanup stores the form's last state, or removes it
  // when `send` is set.
  unmount()
  return shown
}

test('corrections that were left unsent are there again, for the same user, as long as nobody changed the declaration', () => {
  expect(visit()).toMatchObject({ action: 'Approve' })
  const corrected = {
    ...{ action: 'Ignore', action_before_skipping: 'Reject' },
    correction: { hours_breaktime: 1, expenses: [{ value: 7 }, { value: null }] },
  }
  // This visit opens with what the first one left, then makes the same corrections again. The next
  // changes nothing, yet keeps them, as the restored form still differs from what was declared.
  expect(visit()).toMatchObject(corrected)
  expect(visit({ correct: false })).toMatchObject(corrected)
  userId = 2
  // The second user finds nothing, and by leaving doesn't remove what the first has kept, as the
  // visit after it shows.
  expect(visit({ correct: false })).toMatchObject({ action: 'Approve' })
  userId = 1
  expect(visit({ correct: false })).toMatchObject(corrected)
  expect(onDropped).not.toHaveBeenCalled()
  // A later update of the declaration makes the kept entry out of date. The callback gets the
  // shift's id, 8, and not the declaration's, 4.
  expect(visit({ correct: false, declaration_updated_at: '2026-03-07 09:00:00' })).toMatchObject({
    action: 'Approve',
  })
  expect(onDropped).toHaveBeenCalledExactlyOnceWith([8])
  // as signing out does, after a question
  visit()
  localStorage.clear()
  expect(visit({ correct: false })).toMatchObject({ action: 'Approve' })
})

// The first visit skips, so the second opens with "Ignore". As that one ends with the others sent,
// the skipped entry is removed too and the third opens with "Approve".
test('what is skipped stays so for who looks something up, until the others are sent', () => {
  const skip = { correct: false, skip: true, declaration_id: 5 }
  expect(visit(skip)).toMatchObject({ action: 'Approve' })
  expect(visit({ ...skip, send: true })).toMatchObject({ action: 'Ignore' })
  expect(visit(skip)).toMatchObject({ action: 'Approve' })
})

test('corrections that were left in one tab stay when another tab, which shows the same hours, changes others', () => {
  const other = { ...entry, declaration_id: 7 } as AuditEntry
  const initialData = { shifts: { 8: { ...entry, declaration_id: 6 }, 9: other } }
  // This tab opens before anything is kept for declaration 6, so it never takes that entry for its
  // own. The other visit then corrects it. When this tab skips shift 9, it stores its own change,
  // but must leave declaration 6 alone although that is uncorrected in its form.
  const { result: earlierTab } = renderHook(
    () => {
      const form = useForm<AuditFormData>({ initialData, onSubmit() {} })
      useUnsentCorrections(form, initialData, { current: false }, onDropped)
      return form
    },
    { wrapper },
  )
  visit({ declaration_id: 6 })
  act(() => earlierTab.current.register(['shifts.9.action'], ['Ignore']))
  expect(visit({ declaration_id: 6, correct: false })).toMatchObject({ correction: { hours_breaktime: 1 } })
})
