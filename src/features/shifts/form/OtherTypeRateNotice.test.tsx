// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { buildResources, buildShift, buildWorkerAgreement, client, worker } from '@/domain/rates/fixtures'
import type { Role } from '@/domain/records/settings'
import { createTestStore } from '@/domain/store/testStore'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { OtherTypeRateNotice } from './OtherTypeRateNotice'

/**
 * Day and evening cost the same and night costs more, so a change of type can be tried both with
 * and without a change of price.
 */
const rates = { day: { rate: 15 }, evening: { rate: 15 }, night: { rate: 20 } }
const agreement = { type: 'ShiftTypeSet', shift_type_set_id: 1, shift_type_rates: rates } as const
/**
 * Ids follow the order of the keys in `rates`: day 1, evening 2, night 3. The constants below rely
 * on that order.
 */
const shiftTypes = Object.keys(rates).map((key, index) => ({
  ...{ id: index + 1, key, code: key, title: key, shift_type_set_id: 1 },
}))
const [day, evening, night] = [1, 2, 3]

const shift = buildShift({
  ...{ status: 'Booked', worker_id: worker.id, worker_rate: 15, client_rate: 15, shift_type_id: day },
})

interface RowProps {
  typeId: number | undefined
  workerRate: number
}

function Row({ typeId: shift_type_id, workerRate: worker_rate }: RowProps) {
  // The client rate equals the stored 15 in each case, which leaves the worker rate to decide
  // whether the row still has its old price.
  const form = useForm({ initialData: { shifts: [{ worker_rate, client_rate: 15 }] }, onSubmit: () => {} })
  const parties = { worker, location: { id: 3, client_id: client.id }, role: { id: 2 } as Role }
  // The chosen type comes after the stored fields and so replaces the shift's own.
  const { placement, ...stored } = shift
  return (
    <Form form={form}>
      <OtherTypeRateNotice
        name="shifts.0"
        shift={shift}
        shiftData={{ ...stored, ...parties, shift_type_id, exists: true }}
      />
    </Form>
  )
}

// Night at 15 warns: the types cost 20 and 15 while the row still holds the stored 15. Night at 20
// doesn't, as the row has left the stored price.
test.each([
  ['a type with another rate', night, 15, 1],
  ['one with the same', evening, 15, 0],
  ['its own', day, 15, 0],
  ['another, with that rate by now', night, 20, 0],
])('a booked shift that gets %s says so', (_, typeId, workerRate, times) => {
  const { wrapper: Store } = createTestStore({
    ...buildResources({ workerRateAgreements: [buildWorkerAgreement(agreement)] }),
    ...{ shiftTypes, shiftTypeSets: [{ id: 1, title: 'Types', sort_order: 1 }] },
    ...{ clients: [client], tenantSettings: [] },
  })
  renderInTheme(
    <Store>
      <Row typeId={typeId} workerRate={workerRate} />
    </Store>,
  )
  // `queryAllByText` gives an empty list where nothing is found, so one assertion covers both
  // outcomes.
  expect(screen.queryAllByText('[other-type]')).toHaveLength(times)
})
