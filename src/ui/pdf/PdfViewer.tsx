import styled from '@emotion/styled'
import { Suspense } from 'react'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { createPieceOnDemand } from '../errors/pieceOnDemand'
import { buildFileUrl, type StoredFile } from '../files/storedFile'
import { desktopMedia } from '../layout/breakpoints'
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
  const address = fileId ? buildFileUrl(fileId) : url
  if (!address) throw new Error('Provide either a url or a fileId')
  return (
    <Frame a4={a4}>
      <Suspense fallback={<LoadingIndicator padding={3} />}>
        <LoadedPdfViewer {...props} address={address} />
      </Suspense>
    </Frame>
  )
}

const Frame = styled('div', ownProps())<{ a4?: boolean }>`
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
`
