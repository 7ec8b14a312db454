// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useState } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { renderForUser } from '@/domain/display/testSurroundings'
import { SignaturePicker } from './SignaturePicker'

// the test browser has no canvas
vi.mock('@/blocks/signing/signature-editor/writeText', () => ({
  // Gives a predictable picture: the text WV becomes 'data:WV', the source that the test looks for
  // at the end.
  writeText: (text: string) => `data:${text}`,
}))
// The editor only needs a surface that it can close again.
vi.mock('@/blocks/signing/signature-editor/drawingSurface', () => ({
  openDrawingSurface: () => ({ close() {} }),
}))

afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

const reads = new QueryClient()

/**
 * Plays the part of the form: it holds the value, starting at the id 4 that can't be found. The
 * output element has the role status, through which the test reads the current id.
 */
function Picker() {
  const [id, setId] = useState<number | null>(4)
  return (
    <QueryClientProvider client={reads}>
      <SignaturePicker type="Initials" value={id} onChange={setId} />
      <output>{id}</output>
    </QueryClientProvider>
  )
}

// Goes from a failed read to a new signature: the alert for id 4 shows, initials are typed and
// saved, and id 9 takes over. The window and the alert must then both be gone.
test('a signature that is gone gives way to a new one', async () => {
  const fetching = vi.fn(async (_url: string, { method }: RequestInit) => {
    // Each read fails with a 404; any other request counts as the save and answers with id 9.
    if (method === 'GET') return Response.json({ message: 'Weg' }, { status: 404 })
    const attributes = { type: 'Initials', graphic_type: 'Text', text: 'WV', text_image_base64: 'data:WV' }
    return Response.json({ data: { type: 'signatures', id: '9', attributes } })
  })
  vi.stubGlobal('fetch', fetching)
  setTenantUrlPrefix(1)
  renderForUser(<Picker />)
  await screen.findByRole('alert')
  // Matches the translation key as well as the translated text.
  await userEvent.click(screen.getByRole('button', { name: /title.Initials|Paraaf zetten/ }))
  await userEvent.click(screen.getByRole('radio', { name: 'Typen' }))
  await userEvent.type(screen.getByRole('textbox'), 'WV')
  await userEvent.click(screen.getByRole('button', { name: '[submit]' }))
  await waitFor(() => expect(screen.getByRole('status').textContent).toBe('9'))
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(screen.queryByRole('alert')).toBeNull()
  // The picture comes from the answer to the save, since a read would have failed here.
  expect(screen.getByAltText('WV').getAttribute('src')).toBe('data:WV')
  // it isn't read back
  expect(fetching).toHaveBeenCalledTimes(2)
})
