import { useCallback, useEffect, useRef } from 'react'
import { buildApiUrl } from '@/core/api/url'
import { fetchContent, getFileId, type StoredFile } from './storedFile'

/**
 * Gives a function that reads a stored file and resolves to its local address, which holds until the
 * component goes. Only PDFs and photos open at such an address; anything else is saved.
 */
export function useFileDownloadUrl(): (file: StoredFile, download?: boolean) => Promise<string> {
  const urls = useRef<Set<string> | null>(null)
  useEffect(() => {
    const held = new Set<string>()
    urls.current = held
    return () => {
      urls.current = null
      held.forEach(URL.revokeObjectURL)
    }
  }, [])
  return useCallback(async (file, download = false) => {
    const address = buildApiUrl(`/files/${getFileId(file)}${download ? '?download' : ''}`)
    const { content } = await fetchContent(address)
    const url = URL.createObjectURL(content)
    if (urls.current) urls.current.add(url)
    else URL.revokeObjectURL(url)
    return url
  }, [])
}
