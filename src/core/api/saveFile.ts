/** Hands content to the browser as a download. */
export function saveFile(content: BlobPart, name: string, type?: string | null): void {
  const url = URL.createObjectURL(new Blob([content], { type: type ?? 'application/octet-stream' }))
  const link = document.createElement('a')
  link.href = url
  link.download = name
  link.click()
  // some browsers read the address only after the click has been handled
  setTimeout(() => URL.revokeObjectURL(url), 60_000)
}
