// @vitest-environment jsdom
import { renderHook, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import type { Job } from '@/domain/records/shifts'
import { TestForm } from '@/domain/store/testForm'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { JobFormFields } from './form/JobFormFields'
import { useJobSchema } from './form/useJobSchema'
import { getAddShiftsPath } from './JobPageHeader'

const job: Job = { id: 5, title: { nl: 'Kok' }, can_have_shifts: true, settings: {} }

test.each([
  [{ client_id: 3, location_id: 7, role_id: 2 }, '?locatie=7&rol=2&vacature=5'],
  [{ client_id: 3, location_id: null }, '?klant=3&vacature=5'],
])('shifts of a job with %o are created with %s', (fields, query) => {
  expect(getAddShiftsPath({ ...job, ...fields })).toBe(`/diensten/aanmaken${query}`)
})

const { wrapper } = createTestStore(
  {
    attributeConfigurations: [],
    tenantSettings: [],
    roles: [],
    clients: [
      { id: 1, name: 'Bakkerij Bos' },
      { id: 2, name: 'Hotel Zee' },
    ],
    locations: [
      { id: 11, client_id: 1, name: 'Bos Noord' },
      { id: 21, client_id: 2, name: 'Zee Strand' },
    ],
  },
  { type: 'Staff' },
)

test('a job with another client loses its location, and can only get one of that client', async () => {
  const user = userEvent.setup()
  const onData = vi.fn()
  const Store = wrapper
  renderInTheme(
    <Store>
      <TestForm data={{ client_id: 1, location_id: 11 }} onData={onData}>
        <JobFormFields />
      </TestForm>
    </Store>,
  )
  const [, client, location] = screen.getAllByRole('combobox', { name: /role_id|client_id|location_id/ })
  await user.type(client!, 'Hotel{Enter}')
  expect(onData).toHaveBeenLastCalledWith(expect.objectContaining({ client_id: 2, location_id: null }))
  await user.click(location!)
  expect(screen.getByRole('option').textContent).toContain('Zee Strand')
})

test.each([
  [{ nl: 'Kok' }, false],
  [{ nl: '      ' }, false],
  [{ nl: 'Kokshulp', en: '' }, true],
])('the title %o is enough: %s', (title, isEnough) => {
  const { result } = renderHook(useJobSchema, { wrapper })
  const data = { title, can_have_shifts: true, client_id: null, custom_attributes: {} }
  expect(result.current.safeParse(data).success).toBe(isEnough)
})
