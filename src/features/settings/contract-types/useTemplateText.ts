import { useQuery } from '@tanstack/react-query'
import type { RecordId } from '@/domain/records/values'
import { fetchFile } from '@/ui/files/storedFile'

async function readText(fileId: RecordId): Promise<string> {
  const [{ content }, { default: mammoth }] = await Promise.all([fetchFile(fileId), import('mammoth')])
  const { value } = await mammoth.extractRawText({ arrayBuffer: await content.arrayBuffer() })
  return value
}

/** The plain text of a stored word-processing document; without a file there is nothing to read. */
export const useTemplateText = (fileId: RecordId | null | undefined) =>
  useQuery({
    queryKey: ['template-text', fileId],
    queryFn: () => readText(Number(fileId)),
    enabled: Boolean(fileId),
    retry: false,
  })
