// @vitest-environment jsdom
import { fireEvent, screen, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { listDays } from '@/core/dates/days'
import { worker } from '@/domain/rates/fixtures'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { watchAnswers } from '../testAnswers'
import { AvailabilityUpdateStartForm } from './AvailabilityUpdateStartForm'

watchAnswers()

test('whose calendar is filled in for more than a month can come back to the day after it', async () => {
  // Each date holds `false`, a stored day without availability; `as const` keeps that literal from
  // widening to `boolean`.
  const availability = Object.fromEntries(
    listDays('2027-03-20', '2027-05-10').map((date) => [date, false as const]),
  )
  const calendar = { id: 1, worker_id: worker.id, availability, update_log: [] }
  const { wrapper: Store } = createTestStore(
    { availabilityCalendars: [calendar], availabilityRequestRecipients: [] },
    { type: 'Worker' },
  )
  const onComplete = vi.fn()
  renderInTheme(
    <Store>
      <AvailabilityUpdateStartForm worker={worker} onComplete={onComplete} />
    </Store>,
  )
  const [firstDate] = screen.getAllByRole('combobox')
  // The first date typed, 10 April, lies inside the filled stretch; the second, 11 May, is the day
  // after its last date. Each goes through focus, change and blur, as when somebody types and
  // leaves the field. Days come first here: "11-5-2027" has to come out as 2027-05-11.
  for (const value of ['10-4-2027', '11-5-2027']) {
    fireEvent.focus(firstDate!)
    fireEvent.change(firstDate!, { target: { value } })
    fireEvent.blur(firstDate!)
  }
  fireEvent.click(screen.getByRole('button', { name: /submit/ }))
  await waitFor(() => expect(onComplete).toHaveBeenCalled())
  // Nobody typed an end date: the form itself has to come up with 25 May, 14 days after the start.
  // Other fields that it hands over are left out of the comparison.
  expect(onComplete).toHaveBeenCalledWith(
    expect.objectContaining({ from_date: '2027-05-11', through_date: '2027-05-25' }),
  )
})
