/** The text cut to a number of characters, dots included. */
function truncate(text: string, length: number): string {
  const characters = [...text]
  return characters.length > length ? `${characters.slice(0, length - 3).join('')}...` : text
}

/** A text or number that is cut when it is too long, and then shows in full as its title. */
export function TruncatedLabel({ text, length }: { text: unknown; length: number }) {
  if (typeof text !== 'string' && typeof text !== 'number') return null
  const full = String(text)
  const shown = truncate(full, length)
  return <span title={shown === full ? undefined : full}>{shown}</span>
}
