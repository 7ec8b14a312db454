import { lazy, Suspense } from 'react'
import { LoadingIndicator } from '../primitives/LoadingIndicator'
import type { RichTextInputProps } from './LoadedRichTextInput'

const LoadedRichTextInput = lazy(() => import('./LoadedRichTextInput'))

/** Formatted text. */
export const RichTextInput = (props: RichTextInputProps) => (
  <Suspense fallback={<LoadingIndicator />}>
    <LoadedRichTextInput {...props} />
  </Suspense>
)
