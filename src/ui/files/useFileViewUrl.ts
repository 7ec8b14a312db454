import { useEffect, useState } from 'react'
import { buildFileUrl, fetchContent, type StoredFile } from './storedFile'

interface View {
  address: string
  url?: string
  error?: unknown
}

/** A stored file as a local address, for as long as the component shows it; or why there is none. */
export function useFileView(
  file: StoredFile | null | undefined,
): Omit<View, 'address'> & { reload: () => void } {
  const address = file ? buildFileUrl(file) : undefined
  const [view, setView] = useState<View>()
  const [attempt, setAttempt] = useState(0)
  // biome-ignore lint/correctness/useExhaustiveDependencies: another attempt reads the file again
  useEffect(() => {
    if (!address) return
    let isShown = true
    let url: string | undefined
    fetchContent(address).then(
      ({ content }) => {
        if (!isShown) return
        url = URL.createObjectURL(content)
        setView({ address, url })
      },
      (error) => isShown && setView({ address, error }),
    )
    return () => {
      isShown = false
      if (url) URL.revokeObjectURL(url)
      setView(undefined)
    }
  }, [address, attempt])
  const current = view?.address === address ? view : undefined
  return { url: current?.url, error: current?.error, reload: () => setAttempt(attempt + 1) }
}

/** The local address of a stored file; nothing without a file, or while there is no content. */
export const useFileViewUrl = (file: StoredFile | null | undefined): string | undefined =>
  useFileView(file).url
