/*
 * Shows a loading indicator in place of the input until its code, fetched by a dynamic import, has
 * arrived; the props are passed on unchanged.
 */
import { Suspense } from 'react'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { createPieceOnDemand } from '../errors/pieceOnDemand'
import type { RichTextInputProps } from './LoadedRichTextInput'

const LoadedRichTextInput = createPieceOnDemand(() => import('./LoadedRichTextInput'))

/** Formatted text. */
export const RichTextInput = (props: RichTextInputProps) => (
  <Suspense fallback={<LoadingIndicator />}>
    <LoadedRichTextInput {...props} />
  </Suspense>
)
