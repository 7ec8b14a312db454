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
