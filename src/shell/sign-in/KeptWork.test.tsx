// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useEffect, useState } from 'react'
import { expect, test } from 'vitest'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { AppContainer } from '../AppContainer'
import { DocumentTitle } from '../frame/DocumentTitle'
import { useSetDocumentTitle } from '../page/documentTitle'
import { KeptWork } from './KeptWork'

/**
 * The field and the lock share one state: F2 pressed in the field locks, another key pressed there
 * sets it to unlocked again, and a click on the button unlocks. The button's ref takes the focus
 * as soon as it mounts, as a lock screen would, so a later Enter lands on it.
 */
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
  // Locked, so the step back is blocked and the path stays at /edit.
  act(() => history.go(-1))
  expect(history.location.pathname).toBe('/edit')
  // Enter clicks the focused button. Unlocking unmounts the blocker, so the same step back now
  // goes through.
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
  // The very same element, not just an equal one: a remounted field would have lost its text and
  // its caret.
  expect(document.activeElement).toBe(title)
  await user.keyboard(' wanted')
  expect(title.value).toBe('Cook wanted')
})

function Page({ title }: { title?: string }) {
  const setTitle = useSetDocumentTitle()
  // What setTitle returns is handed to React, which runs it as the cleanup if it is a function.
  useEffect(() => setTitle(title), [setTitle, title])
  return <DocumentTitle />
}

test('the window doesn’t name the page while the app is locked, nor once its user signs out there', () => {
  // Without a userId nothing is kept, as after signing out. The key gives another user a KeptWork
  // of their own, and user 2 has no page title.
  const app = (userId?: number, isLocked = false) => (
    <TenantContext value={{ tenant: { name: 'Vlot' } } as SelectedTenant}>
      {userId && (
        <KeptWork key={userId} isLocked={isLocked}>
          <AppContainer>
            <Page title={userId === 1 ? 'Anna Bos' : undefined} />
          </AppContainer>
        </KeptWork>
      )}
    </TenantContext>
  )
  const { rerender } = renderInTheme(app(1))
  // In turn: lock, unlock, lock, sign out while locked, and a next user. The fourth is the hard
  // one: the lock's cleanup puts 'Anna Bos - Vlot' back, and the work, cleaned up after it, has to
  // take the name off again.
  const titles = [app(1, true), app(1), app(1, true), app(), app(2)].map((next) => {
    rerender(next)
    return document.title
  })
  expect(titles).toEqual(['Vlot', 'Anna Bos - Vlot', 'Vlot', 'Vlot', 'Vlot'])
})
