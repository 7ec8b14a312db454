// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { browserShell } from '@/core/device/browserShell'
import { shell } from '@/core/device/shell'
import { FeedbackProvider } from '../feedback/FeedbackProvider'
import { renderInTheme } from '../primitives/renderInTheme'
import type { FileContent } from './storedFile'
import { useOpenContent } from './useOpenFile'

const shareFile = vi.fn()

// jsdom has no object addresses, so both functions are put in place here. The shell poses as the
// phone app until a test sets another platform.
beforeEach(() => {
  vi.stubGlobal('open', vi.fn())
  URL.createObjectURL = () => 'blob:1'
  URL.revokeObjectURL = vi.fn()
  Object.assign(shell, { platform: 'ios', shareFile })
})
// All tests share the one shell object, so the members for a browser are copied back over it.
afterEach(() => {
  Object.assign(shell, browserShell)
  vi.resetAllMocks()
})

function OpenButton({ file }: { file: FileContent }) {
  const openContent = useOpenContent()
  return (
    <button type="button" onClick={() => openContent(Promise.resolve(file))}>
      open
    </button>
  )
}

/**
 * Only the blob takes part in the choice of how to open a file, so its type decides and the name
 * doesn't.
 */
async function openFile(name: string, type: string) {
  renderInTheme(
    <FeedbackProvider>
      <OpenButton file={{ name, content: new Blob(['x'], { type }) }} />
    </FeedbackProvider>,
  )
  await userEvent.click(screen.getByRole('button', { name: 'open' }))
}

test('the phone app shows a photo itself, and says when it can’t be read', async () => {
  const name = 'pas.png'
  await openFile(name, 'image/png')
  screen.getByRole('dialog', { name })
  // jsdom loads no images by default, so the failure is fired by hand.
  fireEvent.error(screen.getByRole('img', { name }))
  screen.getByText('[unreadable-image]')
  await userEvent.click(screen.getByRole('button', { name: '[share]' }))
  expect(shareFile).toHaveBeenCalledExactlyOnceWith({ name, content: expect.any(Blob) })
  expect(window.open).not.toHaveBeenCalled()
})

test('it hands any other file to the phone, and tells when that refuses', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  shareFile.mockRejectedValue(new Error('No app'))
  await openFile('cv.docx', 'application/octet-stream')
  await screen.findByText(/cv\.docx te bewaren of te delen/)
})

test('a browser that can’t show a PDF saves it under its own name', async () => {
  Object.assign(shell, { platform: 'web' })
  // Inherits from the real navigator and differs in one property. It must be false itself:
  // handOver takes a browser that lacks the property for one that can show a PDF.
  vi.stubGlobal('navigator', Object.assign(Object.create(navigator), { pdfViewerEnabled: false }))
  // A file is saved by a click on a link. The contexts of the spy are the links that were clicked,
  // so their download name can be read.
  const save = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue()
  await openFile('F-202600279.pdf', 'application/pdf')
  expect(save.mock.contexts).toMatchObject([{ download: 'F-202600279.pdf' }])
  expect(window.open).not.toHaveBeenCalled()
})

test('a page that a link in the opened file leads to has no hold of the app', async () => {
  Object.assign(shell, { platform: 'web' })
  // Counts as closed from the start, so the timer that waits for that would end at its first tick.
  const opened = { opener: window, closed: true }
  vi.stubGlobal('open', () => opened)
  await openFile('pas.png', 'image/png')
  expect(opened.opener).toBeNull()
})
