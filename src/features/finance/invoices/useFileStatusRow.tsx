/*
 * Builds the details row that tells how far the file of an invoice is, with a spinner while it is
 * being generated and the error message as a code block if there is one.
 */
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { FileGenerationStatus } from '@/domain/enums/documents'
import type { Invoice, WorkerInvoice } from '@/domain/records/finance'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import type { KeyValueItem } from '@/ui/lists/KeyValueList'
import { Code } from '@/ui/primitives/text/Code'

/** How far the PDF of an invoice is, and why it failed. */
export function useFileStatusRow({
  file_status,
  error_message,
}: Pick<Invoice | WorkerInvoice, 'file_status' | 'error_message'>): KeyValueItem {
  const translate = useEnumLabel(FileGenerationStatus)
  // There is no fallback: a status that the enum lacks would throw here, so a new one has to be
  // added there first.
  const { icon, color } = FileGenerationStatus.enum[file_status]
  return {
    key: 'file_status',
    icon: toIconName(icon),
    color,
    title: (
      <>
        {translate(file_status)}{' '}
        {file_status === 'Generating' && <IconGlyph icon="circle-notch" color="muted" spin />}
      </>
    ),
    body: error_message && (
      <Code block fontSize={1}>
        {error_message}
      </Code>
    ),
  }
}
