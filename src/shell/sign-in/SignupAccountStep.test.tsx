// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { SignupFlow } from '@/domain/records/settings'
import { SignupAccountStep } from './SignupAccountStep'

const flow = { id: 1, user_type: 'Worker', display_options: {} } as SignupFlow
const selected = { tenant: { name: 'Vlot' } } as SelectedTenant

test.each([
  { who: 'the people who sign up', preview: false, title: 'Vlot' },
  { who: 'staff', preview: true, title: '[Vul een titel in]' },
])('without a title the page tells $who: $title', ({ preview, title }) => {
  renderForUser(
    <TenantContext value={selected}>
      <SignupAccountStep flow={flow} preview={preview} />
    </TenantContext>,
  )
  expect(screen.getByText(title)).toBeTruthy()
})
