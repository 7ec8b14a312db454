// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test } from 'vitest'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { TextInput } from '@/ui/inputs/TextInput'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { KeptWork } from './KeptWork'

function App() {
  const [isLocked, setIsLocked] = useState(false)
  const [title, setTitle] = useState<string | null>('')
  return (
    <TenantContext value={{ tenant: { name: 'Vlot' } } as SelectedTenant}>
      <KeptWork isLocked={isLocked}>
        <TextInput
          aria-label="Title"
          value={title}
          onChange={setTitle}
          onKeyDown={({ key }) => setIsLocked(key === 'F2')}
        />
      </KeptWork>
      {isLocked && (
        <button type="button" ref={(button) => button?.focus()} onClick={() => setIsLocked(false)} />
      )}
    </TenantContext>
  )
}

test('who was typing when the app locked goes on typing in the same place', async () => {
  const user = userEvent.setup()
  renderInTheme(<App />)
  const title = screen.getByRole<HTMLInputElement>('textbox', { name: 'Title' })
  await user.type(title, 'Cook{F2}')
  await user.keyboard('{Enter}')
  expect(document.activeElement).toBe(title)
  await user.keyboard(' wanted')
  expect(title.value).toBe('Cook wanted')
})
