import { useCallback } from 'react'
import { saveFile } from '@/core/api/saveFile'
import { isInMobileShell } from '@/core/device/shell'
import { useFeedback } from '@/core/feedback/context'
import { type FileContent, fetchFile, isViewable, type StoredFile } from './storedFile'
import { useFileViewer } from './useFileViewer'

/** The other window may still save its content: its address holds until that window closes. */
function releaseWhenClosed(opened: Window, url: string): void {
  const timer = setInterval(() => {
    if (!opened.closed) return
    clearInterval(timer)
    URL.revokeObjectURL(url)
  }, 10_000)
}

/** Phones and some settings save a PDF that opens, under the random name of its address. */
const isShownByBrowser = (content: Blob) =>
  isViewable(content) && (content.type !== 'application/pdf' || navigator.pdfViewerEnabled !== false)

async function handOver({ content, name }: FileContent, isDownload: boolean): Promise<void> {
  const url = !isDownload && isShownByBrowser(content) ? URL.createObjectURL(content) : undefined
  const opened = url && window.open(url, '_blank')
  if (opened) {
    // a link in the file leads that window elsewhere: the page there would have a hold of this one
    opened.opener = null
    releaseWhenClosed(opened, url)
    return
  }
  // also when the browser allows no new window
  if (url) URL.revokeObjectURL(url)
  await saveFile(content, name, content.type)
}

/**
 * Gives a function that opens what it reads in a new window; it saves a download, and all but PDFs and photos.
 * The phone app has no other windows: it shows those two itself.
 */
export function useOpenContent(): (reading: Promise<FileContent>, download?: boolean) => Promise<void> {
  const feedback = useFeedback()
  const showFile = useFileViewer()
  return useCallback(
    async (reading, download = false) => {
      feedback?.addPromise(reading)
      try {
        const file = await reading
        await (isInMobileShell() && isViewable(file.content) ? showFile(file) : handOver(file, download))
      } catch (error) {
        await feedback?.showError(error)
      }
    },
    [feedback, showFile],
  )
}

/** The same for a stored file. */
export function useOpenFile(): (file: StoredFile, download?: boolean) => Promise<void> {
  const openContent = useOpenContent()
  return useCallback((file, download) => openContent(fetchFile(file), download), [openContent])
}
