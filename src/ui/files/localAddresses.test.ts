// @vitest-environment jsdom
import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { useFileDownloadUrl } from './useFileDownloadUrl'
import { useFileView } from './useFileViewUrl'

test('local addresses of files are released when nobody shows them any longer', async () => {
  setTenantUrlPrefix(1)
  // The addresses that have been made and not yet released.
  const held = new Set<string>()
  let count = 0
  // jsdom has no object URLs of its own, so counted ones stand in for them.
  URL.createObjectURL = () => {
    const url = `blob:${++count}`
    held.add(url)
    return url
  }
  URL.revokeObjectURL = (url) => void held.delete(url)
  // Makes a new response for each call, because a body can be read only once.
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (url) => new Response(String(url)))

  const view = renderHook(({ file }: { file: number | null }) => useFileView(file), {
    initialProps: { file: 1 } as { file: number | null },
  })
  await waitFor(() => expect(view.result.current.url).toBe('blob:1'))
  view.rerender({ file: 2 })
  // Checked without waiting: the address of file 1 may not be shown for file 2, not even while
  // that is loading.
  expect(view.result.current.url).toBeUndefined()
  await waitFor(() => expect(view.result.current.url).toBe('blob:2'))
  expect([...held]).toEqual(['blob:2'])
  view.rerender({ file: null })
  expect(view.result.current.url).toBeUndefined()

  const download = renderHook(() => useFileDownloadUrl())
  expect(await download.result.current({ id: 3 }, true)).toBe('blob:3')
  expect(fetch).toHaveBeenLastCalledWith(expect.stringMatching(/\/files\/3\?download$/), expect.anything())
  // The hook is gone before this content has come, so an address made for it has to be released as
  // well.
  const late = download.result.current(4)
  download.unmount()
  await late
  // Covers blob:2 of the view, blob:3 of the first download and whatever the late one made.
  expect(held.size).toBe(0)
})

test('a file that did not come is read again on request', async () => {
  setTenantUrlPrefix(1)
  URL.createObjectURL = () => 'blob:1'
  URL.revokeObjectURL = () => {}
  // The first read fails as a lost connection does; the second, after reload, succeeds.
  vi.spyOn(globalThis, 'fetch')
    .mockRejectedValueOnce(new TypeError('Failed to fetch'))
    .mockResolvedValueOnce(new Response('photo'))
  const { result } = renderHook(() => useFileView(1))
  await waitFor(() => expect(result.current.error).toBeTruthy())
  act(() => result.current.reload())
  await waitFor(() => expect(result.current.url).toBe('blob:1'))
  // The old error has to go once the content is there.
  expect(result.current.error).toBeUndefined()
})
