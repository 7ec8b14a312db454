/** "06 - 123 456 78" or "020 - 123 456 7"; a number from elsewhere stays as it is written. */
export function formatPhoneNumber(value: string | number | null | undefined): string | undefined {
  if (!value) return undefined
  const text = String(value)
  const compactText = text.replace(/[\s-]/g, '')
  const isNational = text.startsWith('0') && compactText.length === 10
  // Brings both notations to one form: "+31 6 12345678" is compacted to "+31612345678", loses
  // three characters and gets a zero, "0612345678". Other numbers become empty and so fail the
  // pattern below.
  const national = text.startsWith('+31') ? `0${compactText.slice(3)}` : isNational ? compactText : ''
  // The area is "06" or three digits. "0201234567" splits into "020" and "1234567", which is cut
  // in threes: "020 - 123 456 7".
  const [, area, rest] = /^(06|0[1-9]\d)(\d+)$/.exec(national.slice(0, 10)) ?? []
  return area && rest ? `${area} - ${rest.match(/\d{1,3}/g)?.join(' ')}` : text
}
