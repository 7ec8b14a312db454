// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { useFormData } from '@/ui/forms/useFormData'
import { MessageChannelsField } from './MessageChannelsField'

const initialData = { channels: [], always_use_channels: [] }

/**
 * Holds the form data of the latest render, so that the test can read it outside React.
 */
let data: unknown

function FormUnderTest() {
  const form = useForm({ initialData, onSubmit: () => {} })
  // The form is passed explicitly, because this call is made outside the Form element that is
  // rendered below.
  data = useFormData(undefined, form)
  return (
    <Form form={form} hideDebugSection>
      <MessageChannelsField />
    </Form>
  )
}

const listIcons = () =>
  [...document.querySelectorAll('.badge [data-icon]')].map((icon) => icon.getAttribute('data-icon'))

test('channels have an order, in which the first is never one that is used besides', async () => {
  const settings = { channels: ['Email', 'SMS', 'PushNotification'] }
  renderForUser(<FormUnderTest />, {
    tenantSettings: [{ id: 1, type: 'Communication', settings }],
  })
  // The click order differs from the order in the tenant settings, which shows that the order of
  // selection counts.
  for (const name of ['Pushmelding', 'E-mail', 'Sms']) await userEvent.click(screen.getByText(name))
  expect(data).toEqual({ channels: ['PushNotification', 'Email', 'SMS'], always_use_channels: [] })

  await userEvent.click(screen.getByRole('combobox', { name: 'Sms' }))
  await userEvent.click(screen.getByRole('option', { name: '[always-use.true]' }))
  // Sms is third in the list but has no turn any more, so it shows a star, while the other two
  // keep 1 and 2.
  expect(listIcons()).toEqual(['circle-1', 'circle-2', 'star'])

  // A click on a selected channel removes it. Sms moves up to second place and may therefore stay
  // always used.
  await userEvent.click(screen.getByText('Pushmelding'))
  expect(data).toEqual({ channels: ['Email', 'SMS'], always_use_channels: ['SMS'] })

  const handles = screen.getAllByRole('button', { name: '[move]' })
  // The second handle belongs to Sms. One step up makes it the first channel, which has to take it
  // out of always_use_channels.
  handles[1]?.focus()
  await userEvent.keyboard('{ArrowUp}')
  expect(data).toEqual({ channels: ['SMS', 'Email'], always_use_channels: [] })
  // Focus has to travel with the moved channel, or the next key press would move another one.
  expect(document.activeElement?.getAttribute('data-handle')).toBe('SMS')
})
