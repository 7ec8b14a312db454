// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import type { User } from '@/core/auth/user'
import { renderForUser } from '@/domain/display/testSurroundings'
import { AvatarCropModal } from './AvatarCropModal'

// Replaces the real editor with a button, so that the test decides when the photo has loaded.
vi.mock('react-avatar-editor', () => ({
  default: ({ onLoadSuccess }: { onLoadSuccess: () => void }) => (
    <button type="button" onClick={onLoadSuccess}>
      laad
    </button>
  ),
}))

test('a photo can be saved once it shows', async () => {
  renderForUser(
    <AvatarCropModal user={{ id: 1 } as User} file={new File(['x'], 'ik.png')} onClose={() => {}} />,
  )
  const save = screen.getByRole<HTMLButtonElement>('button', { name: '[submit]' })
  // The editor is imported on demand and takes a moment to appear, while the save button stands
  // outside the Suspense boundary and is there at once.
  const load = await screen.findByText('laad')
  expect(save.disabled).toBe(true)
  fireEvent.click(load)
  expect(save.disabled).toBe(false)
})
