import {
  GlobalWorkerOptions,
  getDocument,
  InvalidPDFException,
  type PDFDocumentProxy,
  type PDFPageProxy,
  TextLayer,
} from 'pdfjs-dist/legacy/build/pdf.mjs'
import workerUrl from 'pdfjs-dist/legacy/build/pdf.worker.min.mjs?worker&url'
import dingbatsUrl from 'pdfjs-dist/standard_fonts/FoxitDingbats.pfb?url'
import symbolUrl from 'pdfjs-dist/standard_fonts/FoxitSymbol.pfb?url'
import jbig2Url from 'pdfjs-dist/wasm/jbig2.wasm?url'
import openjpegUrl from 'pdfjs-dist/wasm/openjpeg.wasm?url'
import { fetchFiles } from '@/core/util/fetchFiles'

GlobalWorkerOptions.workerSrc = workerUrl

/** Fetches the file of the reader's worker: were it missing later, the reader would fail until the page is reloaded. */
export const fetchReader = (): Promise<void> => fetchFiles([workerUrl])

/** What the worker asks for by name: the fonts that devices lack, and the readers of scanned pages. */
const extras: { [fileName: string]: string } = {
  'FoxitDingbats.pfb': dingbatsUrl,
  'FoxitSymbol.pfb': symbolUrl,
  'jbig2.wasm': jbig2Url,
  'openjpeg.wasm': openjpegUrl,
}

class ExtrasReader {
  async fetch({ filename }: { filename: string }): Promise<Uint8Array> {
    const url = extras[filename]
    if (!url) throw new Error(`"${filename}" is not part of the viewer`)
    return new Uint8Array(await (await fetch(url)).arrayBuffer())
  }
}

export interface PdfPage {
  proxy: PDFPageProxy
  /** In PDF points, as is the height. */
  width: number
  height: number
}

/** No real document has more; a small file can name the same page a billion times. */
const mostPages = 10_000

async function readPages(pdf: PDFDocumentProxy): Promise<PdfPage[]> {
  if (pdf.numPages > mostPages) throw new InvalidPDFException('Too many pages')
  const proxies = await Promise.all(
    Array.from({ length: pdf.numPages }, (_, index) => pdf.getPage(index + 1)),
  )
  return proxies.map((proxy) => {
    const { width, height } = proxy.getViewport({ scale: 1 })
    return { proxy, width, height }
  })
}

/** Reads a document; closing it stops all that is being read or drawn. */
export function openPdf(data: Uint8Array): { pages: Promise<PdfPage[]>; close: () => void } {
  const task = getDocument({ data, BinaryDataFactory: ExtrasReader, isEvalSupported: false })
  return { pages: task.promise.then(readPages), close: () => void task.destroy() }
}

// browsers on phones refuse larger canvases
const largestCanvas = 16_000_000

/** Draws a page at a scale, as sharp as the screen; gives the function that stops it. */
export function drawPage(
  { proxy, width, height }: PdfPage,
  scale: number,
  onDrawn: (canvas: HTMLCanvasElement) => void,
): () => void {
  const sharpness = Math.min(devicePixelRatio, Math.sqrt(largestCanvas / (width * height)) / scale)
  const viewport = proxy.getViewport({ scale: scale * sharpness })
  const canvas = document.createElement('canvas')
  canvas.width = Math.floor(viewport.width)
  canvas.height = Math.floor(viewport.height)
  const task = proxy.render({ canvas, viewport })
  task.promise.then(
    () => onDrawn(canvas),
    (error) => {
      if (error.name !== 'RenderingCancelledException') console.warn('Could not draw the page', error)
    },
  )
  return () => task.cancel()
}

/** Puts a page's texts in place, over its drawing; gives the function that stops it. */
export function placeTexts({ proxy }: PdfPage, element: HTMLElement, onPlaced: () => void): () => void {
  const layer = new TextLayer({
    textContentSource: proxy.streamTextContent(),
    container: element,
    viewport: proxy.getViewport({ scale: 1 }),
  })
  let isStopped = false
  layer.render().then(
    () => !isStopped && onPlaced(),
    (error) => !isStopped && console.warn('Could not read the texts of the page', error),
  )
  return () => {
    isStopped = true
    layer.cancel()
    element.replaceChildren()
  }
}

export interface PdfLink {
  id: string
  url: string
  /** In parts of the page's size. */
  left: number
  top: number
  width: number
  height: number
}

/** The links of a page to other addresses. */
export async function readLinks({ proxy, width, height }: PdfPage): Promise<PdfLink[]> {
  const viewport = proxy.getViewport({ scale: 1 })
  const annotations: { id: string; url?: string; rect: number[] }[] = await proxy.getAnnotations()
  return annotations.flatMap(({ id, url, rect }) => {
    if (!url) return []
    const [x1 = 0, y1 = 0, x2 = 0, y2 = 0]: number[] = viewport.convertToViewportRectangle(rect)
    const [left, top] = [Math.min(x1, x2) / width, Math.min(y1, y2) / height]
    return { id, url, left, top, width: Math.abs(x2 - x1) / width, height: Math.abs(y2 - y1) / height }
  })
}
