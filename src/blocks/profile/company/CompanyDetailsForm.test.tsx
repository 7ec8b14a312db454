// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import { worker } from '@/domain/rates/fixtures'
import { CompanyDetailsForm } from './CompanyDetailsForm'

const selfBilling = { id: 1, title: 'Facturen', adapter: 'SelfBilling', sort_order: 1 }

test.each([
  ['is asked for where the agency draws up the invoices', [selfBilling], '[chamber-of-commerce.needed]'],
  ['may be left out elsewhere', [], '[optional]'],
])("the number of a worker's company %s", (_, payoutMethods, text) => {
  const { container } = renderForUser(
    <CompanyDetailsForm worker={{ ...worker, is_self_employed: true }} redirectTo={null} />,
    { payoutMethods, tenantSettings: [] },
    { id: worker.user_id, type: 'Worker' },
  )
  expect(container.textContent).toContain(`KvK-nummer${text}`)
})

test('a worker reads the fees for invoices as they are charged', () => {
  const fee = { fee_category: 'SelfBilling', unit: 'Invoice', value_type: 'Percentage' }
  const { container } = renderForUser(
    <CompanyDetailsForm worker={{ ...worker, is_self_employed: true }} redirectTo={null} />,
    {
      payoutMethods: [
        {
          ...selfBilling,
          payout_fees: [
            { ...fee, value: 1.25 },
            { ...fee, unit: 'Hour', value: 3 },
          ],
        },
      ],
      tenantSettings: [],
    },
    { id: worker.user_id, type: 'Worker' },
  )
  expect(container.textContent).toContain('1,25% van elke factuur')
  expect(container.textContent).toContain('3% van je uurtarief')
})
