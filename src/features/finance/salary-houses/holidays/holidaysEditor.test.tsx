// @vitest-environment jsdom
import { fireEvent, screen, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import type { HolidaySurcharge } from '@/domain/records/rates'
import { TestForm } from '@/domain/store/testForm'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { HolidaySurchargesEditor } from './HolidaySurchargesEditor'

const user = userEvent.setup()
const selectedTenant = { tenant: { id: 1 } } as SelectedTenant
const { wrapper: Store } = createTestStore({ tenantSettings: [] })

/**
 * Matches the start of the name, as the tab also shows the number of days behind the year.
 */
const openYear = (year: number) => user.click(screen.getByRole('tab', { name: new RegExp(`^${year}`) }))
const openGenerator = () => user.click(screen.getByRole('button', { name: '[generate-holidays-for-year]' }))
/**
 * Looks the window up at each call, since windows open and close during the test.
 */
const dialog = () => within(screen.getByRole('dialog'))
const press = (name: string) => user.click(dialog().getByRole('button', { name }))

test('the holidays of a year are added at once, and the next year offers the same ones', async () => {
  const onData = vi.fn()
  renderInTheme(
    <TenantContext value={selectedTenant}>
      <Store>
        <TestForm data={{ holidays: [] }} onData={onData}>
          <HolidaySurchargesEditor name="holidays" />
        </TestForm>
      </Store>
    </TenantContext>,
  )
  // The form reports its data on each change, so the last call has the current list.
  const read = (): HolidaySurcharge[] => onData.mock.lastCall?.[0].holidays
  // Tabs run to four years ahead, so next year and the one after it are there even with an empty
  // list.
  const nextYear = new Date().getFullYear() + 1

  await openYear(nextYear)
  await openGenerator()
  // Both are ticked at the start as usual holidays, so these clicks untick them.
  for (const day of ['Koningsdag', 'Hemelvaartsdag'])
    await user.click(dialog().getByLabelText(new RegExp(day)))
  // Without a percentage the submit is refused and the window stays open with the error.
  await press('[submit.replace]')
  expect(dialog().getAllByText('[error.missing-percentage]').length).toBeGreaterThan(0)
  await user.type(dialog().getByLabelText('[fields.percentage]'), '200')
  await press('[submit.replace]')
  const keys = read().map(({ key }) => key)
  // Nine usual holidays minus the two that were unticked.
  expect(keys).toHaveLength(7)
  // The times were left alone: an end at midnight is stored as 24:00:00.
  expect(read()[0]).toMatchObject({
    key: `nieuwjaar-${nextYear}`,
    from_time: '00:00:00',
    until_time: '24:00:00',
    percentage: 200,
    is_cumulative: false,
  })

  // This year has no days yet, so the ticks come from the keys stored by the submit above, matched
  // with the dates of another year.
  await openYear(nextYear + 1)
  await openGenerator()
  expect(dialog().getByLabelText<HTMLInputElement>(/Koningsdag/).checked).toBe(false)
  expect(dialog().getByLabelText<HTMLInputElement>(/Nieuwjaarsdag/).checked).toBe(true)
  // Closes the generator without generating, so the list still has the seven days of the year
  // before.
  await user.keyboard('{Escape}')

  await user.click(screen.getByRole('button', { name: '[add-holiday]' }))
  // Typed without a year; the date input takes it from the open tab, as the expected date at the
  // end shows.
  await user.type(dialog().getByLabelText('[fields.date]'), '31-12')
  fireEvent.change(dialog().getByLabelText('[fields.title]'), { target: { value: 'Oudjaar' } })
  fireEvent.change(dialog().getByLabelText('[fields.percentage]'), { target: { value: '150' } })
  await press('[buttons.add]')
  // A new day is put at the end of the list, whatever its date.
  expect(read().at(-1)).toMatchObject({ title: 'Oudjaar', date: `${nextYear + 1}-12-31` })
})
