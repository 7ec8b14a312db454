/*
 * Fetches a PDF by its address, opens it with the engine and hands the pages to the page view.
 * Until the pages arrive a loading message shows, and a failure at any step ends in an error
 * message. One effect owns the opened document and closes it when the address changes, a retry
 * starts or the viewer goes away.
 */
import { useEffect, useState } from 'react'
import { appConfig } from '@/core/api/config'
import { useI18n } from '@/core/i18n/useI18n'
import { CenteredContent } from '@/ui/primitives/layout/CenteredContent'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { ErrorMessage } from '../errors/ErrorMessage'
import { fetchContent } from '../files/storedFile'
import { openPdf, type PdfPage } from './engine'
import { PdfPages, type PdfPagesProps } from './PdfPages'

/** The user's authorisation goes to the platform alone. */
async function readContent(address: string): Promise<Blob> {
  // The slash keeps an address that merely begins with the same characters from matching.
  if (address.startsWith(`${appConfig.apiUrl}/`)) return (await fetchContent(address)).content
  const answer = await fetch(address)
  // A fetch resolves even for a 404, so the status has to be turned into an error here.
  if (!answer.ok) throw new Error(`HTTP ${answer.status}`)
  return answer.blob()
}

/** Reads and shows the document at an address. */
export default function LoadedPdfViewer({ address, ...props }: PdfPagesProps & { address: string }) {
  const { t } = useI18n('components.pdf-viewer')
  const { pages, error, reload } = usePdf(address)
  // An error whose name has a translation shows that text without a retry; any other shows itself
  // and can be tried again.
  const message = error instanceof Error && t(error.name, { defaultValue: '' })
  if (error) {
    return <ErrorMessage error={message || error} onRetry={message ? undefined : reload} padding={3} />
  }
  if (pages) return <PdfPages {...props} pages={pages} />
  return (
    <CenteredContent>
      <Loading />
    </CenteredContent>
  )
}

/** Milliseconds after which people wonder whether anything still happens. */
const patience = 4000

function Loading() {
  const { t } = useI18n('components.pdf-viewer')
  const [isSlow, setIsSlow] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setIsSlow(true), patience)
    return () => clearTimeout(timer)
  }, [])
  return <LoadingIndicator message={t(isSlow ? 'loading-slowly' : 'loading')} padding={3} />
}

function usePdf(address: string) {
  const [result, setResult] = useState<{ pages?: readonly PdfPage[]; error?: unknown }>({})
  const [attempt, setAttempt] = useState(0)
  // biome-ignore lint/correctness/useExhaustiveDependencies: another attempt reads the document again
  useEffect(() => {
    let close: (() => void) | undefined
    let isShown = true
    async function read() {
      const content = await readContent(address)
      const data = new Uint8Array(await content.arrayBuffer())
      // If the viewer has gone by now, nothing has been opened and there is nothing to close.
      if (!isShown) return
      const pdf = openPdf(data)
      close = pdf.close
      const pages = await pdf.pages
      if (isShown) setResult({ pages })
    }
    read().catch((error) => isShown && setResult({ error }))
    return () => {
      isShown = false
      close?.()
      // Drops pages of the closed document, and an old error, so that loading shows again.
      setResult({})
    }
  }, [address, attempt])
  return { ...result, reload: () => setAttempt(attempt + 1) }
}
