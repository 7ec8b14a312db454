/** Whether a text is a full web address with one of the schemes. */
export function isValidUrl(text: string, schemes: readonly string[] = ['https:']): boolean {
  try {
    return schemes.includes(new URL(text).protocol)
  } catch {
    return false
  }
}
