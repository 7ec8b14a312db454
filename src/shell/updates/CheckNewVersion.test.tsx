// @vitest-environment jsdom
import { act, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import { browserShell } from '@/core/device/browserShell'
import { shell } from '@/core/device/shell'
import type { Broadcaster } from '@/core/realtime/broadcaster'
import { BroadcasterContext } from '@/core/realtime/context'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { CheckNewVersion } from './CheckNewVersion'

/** The connection of the latest page is back. */
let reconnect = () => {}

/** A page where someone may type, and what tells it of a new build. */
function openPage() {
  // Until the component subscribes this does nothing; listen then puts the real handler in its
  // place. The function that openPage returns reads the variable only when called, so it reaches
  // that handler.
  let deploy: (payload: { commitHash: string }) => void = () => {}
  const broadcaster: Broadcaster = {
    listen: ({ onEvent, onJoined = () => {} }) => {
      deploy = onEvent as typeof deploy
      reconnect = onJoined
      return () => {}
    },
    disconnect: () => {},
  }
  renderInTheme(
    <BroadcasterContext value={broadcaster}>
      <input aria-label="Title" />
      <CheckNewVersion />
    </BroadcasterContext>,
  )
  // The window appears only after the promises of removeServiceWorkers have settled, so the async
  // act gives them time before a test looks for the dialog.
  return (commitHash: string) => act(async () => deploy({ commitHash }))
}

test('only another build is a new version, which takes no key from who is typing', async () => {
  const deploy = openPage()
  const title = screen.getByRole<HTMLInputElement>('textbox')
  await userEvent.type(title, 'Cook')
  // The handler compares with this same variable, so the page's own hash must offer nothing.
  await deploy(import.meta.env.VITE_COMMIT_HASH)
  expect(screen.queryByRole('dialog')).toBeNull()
  await deploy('f'.repeat(40))
  expect(screen.getByRole('dialog', { name: '[title]' })).toBeTruthy()
  // Keys go to whatever has the focus: ' wanted' ends up behind 'Cook' only if the opened window
  // left the focus in the field.
  await userEvent.keyboard(' wanted')
  expect(title.value).toBe('Cook wanted')
})

test('a device that slept looks for the build that came out meanwhile', async () => {
  const update = vi.fn(async () => {})
  const getRegistration = async () => ({ update })
  Object.defineProperty(navigator, 'serviceWorker', { value: { getRegistration }, configurable: true })
  openPage()
  // at first the browser has just looked
  reconnect()
  reconnect()
  // Two joins give one update: the first only sets hasJoined, the second calls lookForNewerBuild.
  await waitFor(() => expect(update).toHaveBeenCalledOnce())
})

test('a browser that keeps its storage closed is offered the new version too', async () => {
  const getRegistrations = async () => {
    // findRegistrations turns this refusal into an empty list, so removeServiceWorkers still
    // resolves and the offer follows.
    throw new DOMException('The user denied permission to use Service Worker.', 'NotSupportedError')
  }
  Object.defineProperty(navigator, 'serviceWorker', { value: { getRegistrations }, configurable: true })
  await openPage()('f'.repeat(40))
  expect(screen.getByRole('dialog', { name: '[title]' })).toBeTruthy()
})

test('on a phone, which holds the files of the app itself, the new version comes from there', async () => {
  const reloadLiveUpdate = vi.fn(async () => {})
  const unregister = vi.fn(async () => true)
  const register = vi.fn()
  const serviceWorker = { register, getRegistrations: async () => [{ unregister }] }
  Object.defineProperty(navigator, 'serviceWorker', { value: serviceWorker, configurable: true })
  // With DEV on, watchServiceWorker returns before it comes to the branch for the phone.
  vi.stubEnv('DEV', false)
  // The shell is one shared object, changed in place here and filled again from browserShell at
  // the end.
  Object.assign(shell, { platform: 'android', reloadLiveUpdate })
  const deploy = openPage()
  // it would start the app as it was before an update from the store
  await waitFor(() => expect(unregister).toHaveBeenCalled())
  expect(register).not.toHaveBeenCalled()
  await deploy('f'.repeat(40))
  // Mounting and the offer have called it already; those calls would meet the check of the order
  // below even if the click removed nothing.
  unregister.mockClear()
  await userEvent.click(screen.getByRole('button', { name: '[refresh]' }))
  await waitFor(() => expect(reloadLiveUpdate).toHaveBeenCalledOnce())
  expect(unregister).toHaveBeenCalledBefore(reloadLiveUpdate)
  Object.assign(shell, browserShell)
})
