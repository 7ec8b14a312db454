import { Suspense } from 'react'
import { createPieceOnDemand } from '../errors/pieceOnDemand'
import { LoadingIndicator } from '../primitives/LoadingIndicator'
import type { RichTextInputProps } from './LoadedRichTextInput'

const LoadedRichTextInput = createPieceOnDemand(() => import('./LoadedRichTextInput'))

/** Formatted text. */
export const RichTextInput = (props: RichTextInputProps) => (
  <Suspense fallback={<LoadingIndicator />}>
    <LoadedRichTextInput {...props} />
  </Suspense>
)
