/**
 * For searching: a telephone number is one word, and within the country begins with a zero: "+31 6 1234 5678" is
 * "0612345678". Any other text stays as it is.
 */
export function joinPhoneNumber(text: string): string {
  // spreadsheets leave out the plus
  const isNumber = /^\s*(?:\+|00)\d[\d\s().-]*$|^\s*0(?:[\s().-]*\d){8,}\s*$|^\s*31\d{9}\s*$/.test(text)
  if (!isNumber) return text
  return text
    .replace(/[^\d+]/g, '')
    .replace(/^(?:(?:\+|00)310?|31(?=\d{9}$))/, '0')
    .replace(/^00(?=\d{8})/, '+')
}
