import { isPdfFile, isWordFile } from '@/domain/documents/rules'
import type { FileRecord } from '@/domain/records/documents'
import { hasPreview } from '@/ui/files/fileTypes'

/** Whether a file can be shown on the screen; others are downloaded. */
export const isPreviewableFile = (file: Pick<FileRecord, 'name' | 'mime_type'>): boolean =>
  isPdfFile(file) || isWordFile(file) || hasPreview(file)
