/*
 * Picks a viewer for a file by testing its kind, and offers a download button where none of the
 * tests passes. The first test that passes wins, so their order decides for a file that two of
 * them would accept.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { ImagePreview } from '@/domain/display/ImagePreview'
import { isPdfFile, isWordFile } from '@/domain/documents/rules'
import type { Document } from '@/domain/records/documents'
import { hasPreview } from '@/ui/files/fileTypes'
import { useOpenFile } from '@/ui/files/useOpenFile'
import { PdfViewer } from '@/ui/pdf/PdfViewer'
import { Callout } from '@/ui/primitives/notices/Callout'
import { WordFilePreview } from './WordFilePreview'

/** A file as it looks, or else a way to get it. */
export function FilePreview({ file }: { file: Document['files'][number] }) {
  const t = useBundleTranslator('modules.files.preview')
  const word = useBundleTranslator('words')
  const openFile = useOpenFile()
  // PdfViewer gets the whole file record under fileId, where the two viewers below get the id
  // alone.
  if (isPdfFile(file)) return <PdfViewer a4 defaultLayout fileId={file} />
  if (isWordFile(file)) return <WordFilePreview fileId={file.id} />
  if (hasPreview(file)) return <ImagePreview fileId={file.id} alt={file.name} />
  return (
    <Callout
      icon="info-circle"
      message={t('not-previewable')}
      actions={[
        { key: 'download', icon: 'download', label: word('download'), onAction: () => openFile(file, true) },
      ]}
    />
  )
}
