/** Milliseconds. A file of a few kilobytes can swell to more than the browser holds. */
const longestReading = 15_000

/** More than a thousand pages have; the page would hang on drawing them. */
const mostElements = 100_000

/**
 * The content of a word-processing document as HTML, as it was written by whoever sent it. It is read in a thread of
 * its own, which a document that is made to do harm can't leave.
 */
export async function readWordFile(file: Blob): Promise<string> {
  const worker = new Worker(new URL('./wordWorker.ts', import.meta.url), { type: 'module', name: 'word' })
  const html = await new Promise<string | null>((resolve) => {
    worker.onmessage = ({ data }: MessageEvent<string | null>) => resolve(data)
    worker.onerror = () => resolve(null)
    setTimeout(() => resolve(null), longestReading)
    worker.postMessage(file)
  }).finally(() => worker.terminate())
  if (html === null || html.split('</', mostElements).length === mostElements) {
    throw new Error("The document can't be read")
  }
  return html
}
