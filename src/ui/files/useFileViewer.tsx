/*
 * Wraps the content of a file in a local address, shows it in a dialog and gives the address up
 * when the dialog is done. Whatever isn't a PDF is drawn as an image, so callers must keep other
 * types away.
 */
import { useCallback } from 'react'
import { saveFile } from '@/core/api/saveFile'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { PdfViewer } from '../pdf/PdfViewer'
import { ImageSheet } from './ImageSheet'
import type { FileContent } from './storedFile'

/** Gives a function that shows a PDF or a photo over the page, until the user closes it. */
export function useFileViewer(): (file: FileContent) => Promise<void> {
  const { t } = useI18n('components.files')
  const feedback = useFeedback()
  return useCallback(
    async ({ content, name }) => {
      const url = URL.createObjectURL(content)
      const isPdf = content.type === 'application/pdf'
      await feedback?.showDialog({
        title: name,
        children: isPdf ? <PdfViewer defaultLayout url={url} /> : <ImageSheet url={url} alt={name} />,
        buttons: [
          'Close',
          {
            key: 'share',
            action: {
              key: 'share',
              icon: 'share-nodes',
              label: t('share'),
              onAction: () => saveFile(content, name, content.type),
            },
          },
        ],
        card: { size: 'xl' },
      })
      // Has to wait for the dialog, whose viewer reads from this address. Without feedback there
      // is no dialog, and it goes at once.
      URL.revokeObjectURL(url)
    },
    [feedback, t],
  )
}
