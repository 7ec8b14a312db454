// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { SignupFlow } from '@/domain/records/settings'
import { SignupAccountStep } from './SignupAccountStep'

/**
 * No title in the display options, which is what the first test is about.
 */
const flow = { id: 1, user_type: 'Worker', display_options: {} } as SignupFlow
/**
 * Without a privacy statement the consent starts as given and has no toggle, and without social
 * sign-on its part stays away. The form below can therefore be sent with four fields.
 */
const selected = { tenant: { name: 'Vlot' } } as SelectedTenant

// Both are global and would otherwise leak into the next test.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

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

test('a refusal that no field can tell is told with its reasons', async () => {
  // The form has a field for first_name but none for signup_flow_id, so the two reasons must show
  // in different places.
  const errors = { signup_flow_id: ['Dit formulier is gesloten.'], first_name: ['Te lang.'] }
  vi.stubGlobal('fetch', async () => Response.json({ message: 'Ongeldig', errors }, { status: 422 }))
  setTenantUrlPrefix(1)
  renderForUser(
    <TenantContext value={selected}>
      <SignupAccountStep flow={flow} />
    </TenantContext>,
  )
  const filled = {
    Voornaam: 'Noor',
    Achternaam: 'Bakker',
    'E-mailadres': 'noor@nieuw.example',
    Wachtwoord: 'zonnebloem',
  }
  for (const [name, value] of Object.entries(filled))
    fireEvent.change(screen.getByLabelText(name), { target: { value } })
  fireEvent.click(screen.getByRole('button', { name: '[submit]' }))
  // findByRole fails at a second alert: the general 'Ongeldig' must not show as one, nor may the
  // reason that belongs to a field.
  expect((await screen.findByRole('alert')).textContent).toBe('Dit formulier is gesloten.')
  screen.getByText('Te lang.')
})
