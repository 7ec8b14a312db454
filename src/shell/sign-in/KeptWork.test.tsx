// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test } from 'vitest'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { TextInput } from '@/ui/inputs/text/TextInput'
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

test('the way back leaves a page that waits unseen where it is', async () => {
  const { history } = renderInTheme(<App />)
  act(() => history.push('/edit'))
  await userEvent.type(screen.getByRole('textbox', { name: 'Title' }), '{F2}')
  act(() => history.go(-1))
  expect(history.location.pathname).toBe('/edit')
  await userEvent.keyboard('{Enter}')
  act(() => history.go(-1))
  expect(history.location.pathname).toBe('/start')
})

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
