/** Reads the e-mail address in a mailed link: Base64 of its UTF-8 bytes. Nothing when it is damaged. */
export function decodeEmail(encoded: string | undefined): string | undefined {
  if (!encoded) return undefined
  try {
    const bytes = Uint8Array.from(atob(encoded), (character) => character.charCodeAt(0))
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
  } catch {
    return undefined
  }
}
