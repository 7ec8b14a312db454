import type { MouseEvent } from 'react'

const allowedSchemes = ['http:', 'https:', 'mailto:', 'tel:', 'blob:']

/** Whether an address may be followed: one from a record could hold a script. */
export function isSafeAddress(address: string): boolean {
  try {
    return allowedSchemes.includes(new URL(address, window.location.href).protocol)
  } catch {
    return false
  }
}

/** Whether an address leads out of the app. */
export const isAbsoluteAddress = (address: string): boolean => /^(https?:)?\/\//i.test(address)

/** Opens an address in a new browser window, which gets no hold of this one. */
export function openInNewWindow(address: string): void {
  if (isSafeAddress(address)) window.open(address, '_blank', 'noopener')
}

export function openInCurrentWindow(address: string): void {
  if (isSafeAddress(address)) window.location.assign(address)
}

/** Any other click on a link asks the browser for a new tab, a window or a download: that is its own affair. */
export const isPlainClick = (event: MouseEvent): boolean =>
  event.button === 0 && !event.metaKey && !event.ctrlKey && !event.shiftKey && !event.altKey
