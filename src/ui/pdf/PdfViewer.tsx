import styled from '@emotion/styled'
import { Suspense } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { createPieceOnDemand } from '../errors/pieceOnDemand'
import { buildFileUrl, type StoredFile } from '../files/storedFile'
import { desktopMedia } from '../layout/breakpoints'
import { useIsPrinting } from '../layout/printing'
import { SmallNote } from '../primitives/text/SmallNote'
import { borderLine, ownProps, radius, surfaceBackground } from '../theme/styles'
import type { PdfPagesProps } from './PdfPages'

const LoadedPdfViewer = createPieceOnDemand(async () => {
  const [viewer, { fetchReader }] = await Promise.all([import('./LoadedPdfViewer'), import('./engine')])
  await fetchReader()
  return viewer
})

interface PdfViewerProps extends PdfPagesProps {
  url?: string
  /** A stored file's id or record, in place of an address. */
  fileId?: StoredFile | null
  /** Has the proportions of a page of A4. */
  a4?: boolean
}

/** Shows a PDF; its engine loads with the first one. */
export function PdfViewer({ url, fileId, a4, ...props }: PdfViewerProps) {
  const { t } = useI18n('components.pdf-viewer')
  const isPrinting = useIsPrinting()
  const address = fileId ? buildFileUrl(fileId) : url
  if (!address) throw new Error('Provide either a url or a fileId')
  return (
    <>
      {isPrinting && <SmallNote padding={3}>{t('not-on-paper')}</SmallNote>}
      <Frame a4={a4} isPrinting={isPrinting}>
        <Suspense fallback={<LoadingIndicator padding={3} />}>
          <LoadedPdfViewer {...props} address={address} />
        </Suspense>
      </Frame>
    </>
  )
}

const Frame = styled('div', ownProps())<{ a4?: boolean; isPrinting: boolean }>`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  width: 100%;
  min-height: 0;
  /* only what scrolls itself knows which pages to draw */
  max-height: 100vh;
  border: ${borderLine};
  border-radius: ${radius()};
  overflow: hidden;
  background: ${surfaceBackground()};

  ${({ a4 }) =>
    a4 &&
    `flex: none;
    aspect-ratio: 1 / 1.414;

    ${desktopMedia()} {
      max-height: calc(100vh - 250px);
    }`}

  /* a page that is higher than the sheet stays off it, and only those in sight are drawn */
  ${({ isPrinting }) => isPrinting && '&& { flex: none; height: 0; aspect-ratio: auto; visibility: hidden; }'}
`
