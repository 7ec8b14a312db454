// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import type { Broadcaster } from '@/core/realtime/broadcaster'
import { BroadcasterContext } from '@/core/realtime/context'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { CheckNewVersion } from './CheckNewVersion'

test('only the deployment of another build is a new version', async () => {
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
      <CheckNewVersion />
    </BroadcasterContext>,
  )
  await act(async () => deploy({ commitHash: import.meta.env.VITE_COMMIT_HASH }))
  expect(screen.queryByText('Nieuwe versie')).toBeNull()
  await act(async () => deploy({ commitHash: 'f'.repeat(40) }))
  expect(screen.getByRole('dialog', { name: '[title]' })).toBeTruthy()
})
