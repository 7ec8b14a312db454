// @vitest-environment jsdom
import { cleanup, createEvent, fireEvent, screen, waitFor, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { renderInTheme } from '../primitives/renderInTheme'
import { FileInput, type FileInputProps } from './FileInput'
import { SingleFileInput } from './SingleFileInput'

/**
 * By default user-event drops files that the accept attribute doesn't allow, and the field's own
 * check on types would never see them.
 */
const user = userEvent.setup({ applyAccept: false })

interface Call {
  url: string
  /** Of an upload. */
  fileName?: string
  answer: (status: number, body: unknown) => void
}

/**
 * Requests in the order they were made, emptied before each test, so calls[0] is the first one a
 * test causes.
 */
let calls: Call[]

beforeEach(() => {
  setTenantUrlPrefix(1)
  calls = []
  // The promise stays open until the test calls answer, which lets a test choose the order of the
  // answers, or act while an upload is still running.
  vi.spyOn(globalThis, 'fetch').mockImplementation(
    (url, request) =>
      new Promise((resolve) => {
        // An upload is told from a read by its form data; a read leaves fileName undefined.
        const file = request?.body instanceof FormData ? request.body.get('file') : null
        calls.push({
          url: decodeURIComponent(String(url)),
          fileName: file instanceof File ? file.name : undefined,
          answer: (status, body) => resolve(new Response(JSON.stringify(body), { status })),
        })
      }),
  )
})

const record = (id: number, name: string) => ({
  type: 'files',
  id,
  attributes: { name, size: 10, mime_type: 'application/pdf' },
})

/**
 * The last one, because a retry sends the same name again and the first request has already been
 * answered.
 */
const findUpload = (name: string) => calls.findLast((call) => call.fileName === name)!

/**
 * The input shows the value it is given, so something has to keep what it reports. The test's own
 * onChange is told first, then the new value is stored and comes back in.
 */
function ListHolder({ value: first, onChange, ...props }: FileInputProps) {
  const [value, setValue] = useState(first)
  function handleChange(ids: readonly number[]) {
    onChange?.(ids)
    setValue(ids)
  }
  return <FileInput {...props} value={value} onChange={handleChange} />
}

function showInput(props: FileInputProps) {
  const onChange = vi.fn()
  renderInTheme(<ListHolder {...props} onChange={onChange} />)
  return onChange
}

/**
 * Also the tests' measure of room: the zone is not drawn when no file can be added.
 */
const queryZone = () => screen.queryByRole('button', { name: '[drop-or-click]' })
/**
 * The input is hidden and has no role to be found by, hence the selector.
 */
const readPicker = () => document.querySelector<HTMLInputElement>('input[type=file]')!
const pdf = (name: string) => new File(['x'], name, { type: 'application/pdf' })

test('uploads run side by side, and all land in the value as they were chosen, whatever the order of the answers', async () => {
  const onChange = showInput({ value: undefined })
  await user.upload(readPicker(), [pdf('a.pdf'), pdf('b.pdf'), pdf('c.pdf')])
  expect(calls.map(({ fileName }) => fileName)).toEqual(['a.pdf', 'b.pdf', 'c.pdf'])
  expect(queryZone()).toBeNull()

  // Answered as c, a, b, with b failing. The value becomes [1, 3], in the order of choice and
  // without a gap for b; after the retry, id 2 goes in between.
  findUpload('c.pdf').answer(200, { data: record(3, 'c.pdf') })
  findUpload('a.pdf').answer(200, { data: record(1, 'a.pdf') })
  findUpload('b.pdf').answer(500, { message: 'Vol' })
  await waitFor(() => expect(onChange).toHaveBeenLastCalledWith([1, 3]))
  expect(await screen.findByRole('button', { name: 'Vol' })).toBeTruthy()

  await user.click(screen.getByRole('button', { name: '[retry]' }))
  findUpload('b.pdf').answer(200, { data: record(2, 'b.pdf') })
  await waitFor(() => expect(onChange).toHaveBeenLastCalledWith([1, 2, 3]))
  // Three uploads and one retry. The answers bring the records along, so no stored file is read
  // again.
  expect(calls).toHaveLength(4)
})

test('a file that is taken away while it uploads stays away', async () => {
  const onChange = showInput({ value: [] })
  await user.upload(readPicker(), pdf('a.pdf'))
  await user.click(screen.getByRole('button', { name: '[delete]' }))
  findUpload('a.pdf').answer(200, { data: record(1, 'a.pdf') })
  // There is nothing to wait for when something must not happen, so this gives a late answer the
  // time to do its harm.
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(onChange).not.toHaveBeenCalled()
  expect(queryZone()).toBeTruthy()
})

test('a file that uploads while its field goes away doesn’t arrive: another field may have its place', async () => {
  const onChange = showInput({ value: [] })
  await user.upload(readPicker(), pdf('a.pdf'))
  // Unmounts the field with the request still open; the answer then arrives for a field that is
  // gone.
  cleanup()
  findUpload('a.pdf').answer(200, { data: record(1, 'a.pdf') })
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(onChange).not.toHaveBeenCalled()
})

test('what the server would turn down is told at the field and not sent', async () => {
  showInput({ value: [], allowedFileTypes: ['PDF'], maxNumberOfFiles: 3 })
  // One file that is refused doesn't hold up the other: the alert names the wrong type and a.pdf
  // is sent all the same.
  await user.upload(readPicker(), [new File(['x'], 'virus.exe'), pdf('a.pdf')])
  expect(screen.getByRole('alert').textContent).toContain('[wrong-type]')
  expect(calls.map(({ fileName }) => fileName)).toEqual(['a.pdf'])
})

test('stored files are read together; deleting the only one makes room again', async () => {
  const onChange = showInput({ value: [7] })
  // The read starts on the first render, without any action of the user.
  expect(calls).toHaveLength(1)
  expect(calls[0]?.url).toMatch(/\/resources\/files\?filter=.*"operator":"IN","values":\[7\]/)
  calls[0]?.answer(200, { data: [record(7, 'Diploma.pdf')] })
  expect(await screen.findByText('Diploma.pdf')).toBeTruthy()
  expect(queryZone()).toBeNull()
  // The value goes from [7] to an empty list, not to undefined, and the zone is back.
  await user.click(screen.getByRole('button', { name: '[delete]' }))
  expect(onChange).toHaveBeenLastCalledWith([])
  expect(queryZone()).toBeTruthy()
})

test('files that can’t be read say so, each on its own tile', async () => {
  showInput({ value: [7, 8], maxNumberOfFiles: 2 })
  // Ids 7 and 8 share one request, so its single failure has to appear on both tiles.
  calls[0]?.answer(500, { message: 'Kapot' })
  const [first] = await screen.findAllByRole('button', { name: 'Kapot' })
  expect(screen.getAllByRole('button', { name: 'Kapot' })).toHaveLength(2)
  expect(first).toBeTruthy()
  await user.click(screen.getAllByRole('button', { name: '[retry]' })[0]!)
  // The retry succeeds but returns no record. That is told as a missing file, which is something
  // else than a failed read.
  calls[1]?.answer(200, { data: [] })
  expect(await screen.findByRole('button', { name: '[missing]' })).toBeTruthy()
})

test('only files that fall on the zone are taken, and none takes the place of the page', () => {
  showInput({ value: [] })
  // Builds the event itself to be able to look at it afterwards: defaultPrevented tells whether
  // the browser was kept from opening the file in place of the page.
  const drop = (target: Element, types: string[], files: File[]) => {
    const event = createEvent.drop(target, { dataTransfer: { types, files } })
    fireEvent(target, event)
    return event.defaultPrevented
  }
  // Files dropped beside the zone are stopped but not taken; dropped text is left to the browser.
  // Neither these two nor text on the zone may start an upload, hence no calls.
  expect(drop(document.body, ['Files'], [pdf('a.pdf')])).toBe(true)
  expect(drop(document.body, ['text/plain'], [])).toBe(false)
  drop(queryZone()!, ['text/plain'], [])
  expect(calls).toHaveLength(0)
  expect(drop(queryZone()!, ['Files'], [pdf('a.pdf')])).toBe(true)
  expect(calls).toHaveLength(1)
  // nor the one that is to replace it, for which there is no zone
  expect(queryZone()).toBeNull()
  // A drop on the tile is stopped as well, but the count stays at one: b.pdf is not uploaded.
  expect(drop(screen.getByText('a.pdf'), ['Files'], [pdf('b.pdf')])).toBe(true)
  expect(calls).toHaveLength(1)
})

/**
 * Keeps a single id, with null for no file, and passes on each change as ListHolder does for
 * lists.
 */
function SingleHolder({ onChange }: { onChange: (id: number | null) => void }) {
  const [value, setValue] = useState<number | null>(null)
  function handleChange(id: number | null) {
    onChange(id)
    setValue(id)
  }
  return <SingleFileInput value={value} onChange={handleChange} />
}

test('a single file is stored as its id, and as nothing once it is deleted', async () => {
  const onChange = vi.fn()
  renderInTheme(<SingleHolder onChange={onChange} />)
  await user.upload(readPicker(), pdf('a.pdf'))
  findUpload('a.pdf').answer(200, { data: record(1, 'a.pdf') })
  const group = screen.getByRole('group')
  // The open button comes once the upload has landed, so the check after it doesn't run too early.
  await within(group).findByRole('button', { name: '[open]' })
  expect(onChange).toHaveBeenLastCalledWith(1)
  await user.click(screen.getByRole('button', { name: '[delete]' }))
  expect(onChange).toHaveBeenLastCalledWith(null)
})

test('of several files for a single one, the first that will do is taken, and the others are named', async () => {
  const onChange = vi.fn()
  renderInTheme(<SingleHolder onChange={onChange} />)
  // The file without content is refused as empty, a.pdf takes the one place, and b.pdf is turned
  // down as one too many. The alert gives both reasons, in the order of the files.
  await user.upload(readPicker(), [new File([], 'leeg.pdf'), pdf('a.pdf'), pdf('b.pdf')])
  expect(calls.map(({ fileName }) => fileName)).toEqual(['a.pdf'])
  expect(screen.getByRole('alert').textContent).toBe('[empty][only-one]')
  findUpload('a.pdf').answer(200, { data: record(1, 'a.pdf') })
  await waitFor(() => expect(onChange).toHaveBeenLastCalledWith(1))
})
