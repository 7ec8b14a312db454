// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import type { User } from '@/core/auth/user'
import { renderForUser } from '@/domain/display/testSurroundings'
import { AvatarEditor } from './AvatarEditor'

/** What the window of each photo calls when it is closed, and once more when its save has ended. */
const closings = new Map<string, () => void>()

// Keeps each onClose under the name of its file, so that the test can still call it when that
// window has gone.
vi.mock('./AvatarCropModal', () => ({
  AvatarCropModal({ file, onClose }: { file: File; onClose: () => void }) {
    closings.set(file.name, onClose)
    return <div role="dialog">{file.name}</div>
  },
}))

test('a photo that is saved late leaves the window of the next one open', async () => {
  renderForUser(<AvatarEditor user={{ id: 1, first_name: 'Anna', type: 'Worker' } as User} />)
  const choose = (name: string) =>
    userEvent.upload(document.querySelector('input')!, new File(['x'], name, { type: 'image/png' }))
  await choose('mislukt.png')
  // The first window is closed by hand, as if its save were still running.
  act(closings.get('mislukt.png')!)
  expect(screen.queryByRole('dialog')).toBeNull()
  await choose('beter.png')
  // The first save ends only now. Its onClose belongs to a photo that is no longer the chosen one,
  // so the window of beter.png has to stay.
  act(closings.get('mislukt.png')!)
  expect(screen.getByRole('dialog').textContent).toBe('beter.png')
})
