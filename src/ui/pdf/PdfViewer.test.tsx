// @vitest-environment jsdom
// loaded beforehand, so that no test waits for it
import './LoadedPdfViewer'
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { createPortal } from 'react-dom'
import { expect, test, vi } from 'vitest'
import { renderInTheme } from '../primitives/renderInTheme'
import { PdfViewer } from './PdfViewer'
import type { PdfViewerPlugin } from './viewerPlugin'

const user = userEvent.setup()

// The fake reader goes by the number of bytes: a body with content gives two equal pages, an empty
// one rejects with the error name that pdf.js uses for a damaged file.
vi.mock('./engine', () => ({
  fetchReader: async () => {},
  openPdf: (data: Uint8Array) => ({
    pages: data.length
      ? Promise.resolve([
          { width: 600, height: 800 },
          { width: 600, height: 800 },
        ])
      : Promise.reject(Object.assign(new Error('Bad'), { name: 'InvalidPDFException' })),
    close: () => {},
  }),
  drawPage: () => () => {},
  // The callback waits for a microtask, so the caller already holds the stop function when the
  // texts are reported as placed.
  placeTexts: (_: unknown, element: HTMLElement, onPlaced: () => void) => {
    element.textContent = 'Salaris'
    queueMicrotask(onPlaced)
    return () => {}
  },
  // The second address has a scheme that must not become a link; the first test checks for that.
  readLinks: async () => [
    { id: 'a', url: 'https://voorbeeld.nl', left: 0, top: 0, width: 0.5, height: 0.1 },
    { id: 'b', url: 'javascript:alert(1)', left: 0, top: 0, width: 0.5, height: 0.1 },
  ],
}))

/**
 * A response body can be read only once, so each test that loads a document calls this for a fresh
 * one.
 */
const answerWith = (content: string) => vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(content))

test('shows its pages, zooms by key, and tells its plugins', async () => {
  answerWith('pdf')
  // Zooming to 2 during install makes the awaited "200%" proof that the controls reached the
  // plugin and work.
  const plugin = {
    install: vi.fn<NonNullable<PdfViewerPlugin['install']>>(({ zoom }) => zoom(2)),
    onViewerStateChange: vi.fn(),
    onTextLayerRender: vi.fn(),
  }
  renderInTheme(<PdfViewer url="https://elders.nl/a.pdf" plugins={[plugin]} defaultLayout />)
  const area = await screen.findByRole('region')
  await screen.findByText('200%')
  expect(plugin.onTextLayerRender.mock.lastCall?.[0].element.textContent).toBe('Salaris')
  // The search rejects when there are no links, so the check on every address can't pass on an
  // empty list.
  expect(
    (await screen.findAllByRole('link')).every((link) => link.getAttribute('href')?.startsWith('https')),
  ).toBe(true)
  area.focus()
  // The step below 2 is 1.5, hence 150%.
  await user.keyboard('-')
  expect(screen.getByText('150%')).toBeTruthy()
  expect(plugin.onViewerStateChange).toHaveBeenLastCalledWith({ scale: 1.5, pageIndex: expect.any(Number) })
  // The changes of scale since then must not install the plugin again.
  expect(plugin.install).toHaveBeenCalledTimes(1)
})

test('what is typed in a window of a page doesn’t zoom', async () => {
  answerWith('pdf')
  // The input lies outside the viewer in the DOM, but React passes events of a portal up to the
  // component that rendered it, so its keys can still reach the viewer.
  const drawWindow = () => createPortal(<input />, document.body)
  renderInTheme(<PdfViewer url="https://elders.nl/a.pdf" defaultLayout renderPage={drawWindow} />)
  const scale = (await screen.findByText(/^\d+%$/)).textContent
  // The hyphen matters here: it is the key that zooms out in the test above.
  await user.type(document.querySelector('body > input')!, '’s-Gravenhage')
  expect(screen.getByText(/^\d+%$/).textContent).toBe(scale)
})

test('says so when the file is damaged', async () => {
  answerWith('')
  renderInTheme(<PdfViewer url="https://elders.nl/a.pdf" />)
  expect(await screen.findByRole('alert')).toBeTruthy()
})

test('needs something to show', () => {
  // React also logs an error thrown while rendering; this keeps the expected one out of the
  // output.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  expect(() => renderInTheme(<PdfViewer />)).toThrow('Provide either a url or a fileId')
})
