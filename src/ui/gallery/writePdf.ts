/**
 * Builds a small PDF as one string, without a library. Objects are numbered by their place in one
 * array, so the references written into them have to match that order.
 */
const contractLines = [
  'Overeenkomst van opdracht',
  'Ondergetekenden komen het volgende overeen.',
  'De werknemer begint op 1 maart en werkt 32 uur per week.',
  'Het salaris wordt voor de 25e van de maand betaald.',
]

/** A document of some pages with the same text; each may be turned by a number of degrees. */
export function writePdf(
  numberOfPages: number,
  lines: readonly string[] = contractLines,
  rotations: readonly number[] = [],
): string {
  const numbers = Array.from({ length: numberOfPages }, (_, index) => index)
  // Catalog, page tree and font are objects 1, 2 and 3; page n, counted from 0, takes 4 + 2n and
  // its content 5 + 2n. Two pages give pages 4 and 6, contents 5 and 7, and a Size of 8.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${numberOfPages} /Kids [${numbers.map((n) => `${4 + 2 * n} 0 R`).join(' ')}] >>`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
    ...numbers.flatMap((number) => {
      // The lines go in as they are, so they must not hold a backslash or an unpaired parenthesis,
      // which have a meaning in a PDF string.
      const texts = [...lines, `Pagina ${number + 1}`].map((line) => `(${line}) Tj T*`).join(' ')
      const content = `BT /F1 14 Tf 24 TL 56 760 Td ${texts} ET`
      return [
        `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents ${5 + 2 * number} 0 R
            /Rotate ${rotations[number] ?? 0}
            /Resources << /Font << /F1 3 0 R >> >> >>`,
        `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
      ]
    }),
  ]
  const body = objects.map((object, index) => `${index + 1} 0 obj\n${object}\nendobj\n`).join('')
  return `%PDF-1.4\n${body}trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\n%%EOF\n`
}
