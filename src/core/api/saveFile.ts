import { isInMobileShell, shell } from '../device/shell'

/** Hands content to the browser as a download; a phone asks where it is to go. */
export async function saveFile(content: BlobPart, name: string, type?: string | null): Promise<void> {
  const blob = new Blob([content], { type: type ?? 'application/octet-stream' })
  if (isInMobileShell()) return shareFile(blob, name)
  const url = URL.createObjectURL(blob)
  const link = document.createElement('a')
  link.href = url
  link.download = name
  link.click()
  // some browsers read the address only after the click has been handled
  setTimeout(() => URL.revokeObjectURL(url), 60_000)
}

async function shareFile(content: Blob, name: string): Promise<void> {
  try {
    await shell.shareFile({ content, name })
  } catch (error) {
    console.warn('Failed sharing a file', error)
    throw new Error(`Het lukt je telefoon niet om ${name} te bewaren of te delen. Probeer het opnieuw.`)
  }
}
