/*
 * Shows the title of a document type with the icon and colour of its category.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { DocumentCategory } from '@/domain/enums/documents'
import type { DocumentType } from '@/domain/records/documents'
import { toIconName } from '@/ui/icons/toIconName'
import { IconLabel } from '@/ui/primitives/IconLabel'

export function DocumentTypeLabel({ documentType }: { documentType: DocumentType }) {
  const { tt } = useI18n()
  // A type without a category takes the looks of 'Other'.
  const { icon, color } = DocumentCategory.enum[documentType.category ?? 'Other']
  return <IconLabel icon={toIconName(icon)} color={color} label={tt(documentType.title)} />
}
