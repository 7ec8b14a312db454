// @vitest-environment jsdom
import { act } from '@testing-library/react'
import { useStore } from 'jotai'
import { expect, test } from 'vitest'
import { keyRecords } from '@/core/store/resource'
import { createTestStore } from '@/domain/store/testStore'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { ShiftJobSection } from './ShiftJobSection'

const job = { id: 8, title: { nl: 'Kok' }, can_have_shifts: true, location_id: 3 }
const archived = { ...job, archived_at: '2026-03-02 09:00:00' }
const initialData = {
  shift_attributes: { location_id: 3, role_id: 2, link_to_job: 'Existing', job_id: 8 },
}

/**
 * Carries values and setters out of the rendered tree, so the test can read and change the form
 * without going through its inputs.
 */
interface Seen {
  store?: ReturnType<typeof useStore>
  jobId?: unknown
  move?: (locationId: number) => void
}

/**
 * Assigns on each render, so after an act() the object holds the job id of the latest one.
 */
function Fields({ seen }: { seen: Seen }) {
  const [jobId] = useFieldValue('shift_attributes.job_id')
  const [, move] = useFieldValue<number>('shift_attributes.location_id')
  Object.assign(seen, { store: useStore(), jobId, move })
  return <ShiftJobSection />
}

function Page({ seen }: { seen: Seen }) {
  return (
    <Form form={useForm({ initialData, onSubmit: () => {} })}>
      <Fields seen={seen} />
    </Form>
  )
}

test('a chosen job stays when a colleague puts it away, and goes when the shifts move', async () => {
  const { atoms, wrapper: Store } = createTestStore({
    ...{ jobs: [job], clients: [{ id: 7 }], roles: [{ id: 2 }], workers: [], tenantSettings: [] },
    locations: [3, 4].map((id) => ({ id, client_id: 7 })),
  })
  const seen: Seen = {}
  renderInTheme(
    <Store>
      <Page seen={seen} />
    </Store>,
  )
  // Place and role are unchanged, so the choice 8/3/2 still equals the one noted as fitting last,
  // and the job is kept.
  await act(async () => seen.store?.set(atoms.jobs!, keyRecords([archived])))
  expect(seen.jobId).toBe(8)
  // The choice becomes 8/4/2, which never fitted, so the job is cleared. Both steps need act(), as
  // the clearing happens in an effect after the render.
  await act(async () => seen.move?.(4))
  expect(seen.jobId).toBe(null)
})
