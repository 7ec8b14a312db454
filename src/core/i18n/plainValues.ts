// A text is often drawn as markdown by a piece that can't tell the names in it from the words around them. So
// the translator notes each text with a value that would read as marks, and who draws markdown asks for it here.

/** The value as it must be written in markdown to be read as it is. */
export const escapeMarks = (value: string): string =>
  value
    .replace(/[\\`*_[\]<&]/g, '\\$&')
    // at the start of a line more is a mark, and a number is one of a list
    .replace(/^(\s*(?:\d+(?=[.)](?:\s|$)))?)([#>+=~.)-])/gm, '$1\\$2')

const escapedTexts = new Map<string, string>()

/** Gives the text back, and remembers how it is written with its values escaped. */
export function notePlainValues(text: string, escaped: string): string {
  if (text !== escaped) escapedTexts.set(text, escaped)
  return text
}

/** A text to draw as markdown: the values that the translator filled in stay as they are. */
export const keepValuesPlain = (text: string): string => escapedTexts.get(text) ?? text
