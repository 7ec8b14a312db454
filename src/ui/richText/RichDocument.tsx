import { Suspense } from 'react'
import { createPieceOnDemand } from '../errors/pieceOnDemand'
import type { RichDocumentProps } from './LoadedRichDocument'

const LoadedRichDocument = createPieceOnDemand(() => import('./LoadedRichDocument'))

/** Shows what a `RichTextInput` has stored. */
export const RichDocument = ({
  doc,
  ...props
}: Omit<RichDocumentProps, 'doc'> & { doc?: RichDocumentProps['doc'] | null }) =>
  doc ? (
    <Suspense>
      <LoadedRichDocument {...props} doc={doc} />
    </Suspense>
  ) : null
