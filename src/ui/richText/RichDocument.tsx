import { Suspense } from 'react'
import { createPieceOnDemand } from '../errors/pieceOnDemand'
import { DocumentColumn } from './DocumentColumn'
import type { RichTextDocument } from './document'
import type { RichDocumentProps } from './LoadedRichDocument'

const LoadedRichDocument = createPieceOnDemand(() => import('./LoadedRichDocument'))

/** Shows what a `RichTextInput` has stored. */
export const RichDocument = ({
  doc,
  ...props
}: Omit<RichDocumentProps, 'doc'> & { doc?: RichDocumentProps['doc'] | null }) =>
  doc ? (
    <Suspense fallback={<PlainDocument {...props} doc={doc} />}>
      <LoadedRichDocument {...props} doc={doc} />
    </Suspense>
  ) : null

/** The bare words, which keep the place of the text: what stands below would move away from under a finger. */
const PlainDocument = ({ doc, extensions: _, ...space }: RichDocumentProps) => (
  <DocumentColumn {...space}>
    {doc.content?.map((block, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: the blocks have nothing else, and keep their order
      <p key={index}>{readWords(block)}</p>
    ))}
  </DocumentColumn>
)

const linesOfText = ['paragraph', 'heading', 'codeBlock']

function readWords({ type, text, content }: RichTextDocument): string {
  if (type === 'hardBreak') return '\n'
  return text ?? content?.map(readWords).join(linesOfText.includes(type) ? '' : '\n') ?? ''
}
