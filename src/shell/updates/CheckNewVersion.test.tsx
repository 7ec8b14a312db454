// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test } from 'vitest'
import type { Broadcaster } from '@/core/realtime/broadcaster'
import { BroadcasterContext } from '@/core/realtime/context'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { CheckNewVersion } from './CheckNewVersion'

test('only another build is a new version, which takes no key from who is typing', async () => {
  let deploy: (payload: { commitHash: string }) => void = () => {}
  const broadcaster: Broadcaster = {
    listen: ({ onEvent }) => {
      deploy = onEvent as typeof deploy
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
  const title = screen.getByRole<HTMLInputElement>('textbox')
  await userEvent.type(title, 'Cook')
  await act(async () => deploy({ commitHash: import.meta.env.VITE_COMMIT_HASH }))
  expect(screen.queryByRole('dialog')).toBeNull()
  await act(async () => deploy({ commitHash: 'f'.repeat(40) }))
  expect(screen.getByRole('dialog', { name: '[title]' })).toBeTruthy()
  await userEvent.keyboard(' wanted')
  expect(title.value).toBe('Cook wanted')
})
