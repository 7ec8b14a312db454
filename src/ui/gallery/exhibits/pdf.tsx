import { useState } from 'react'
import { PdfViewer } from '../../pdf/PdfViewer'
import { Grid } from '../../primitives/Grid'
import type { Exhibit } from '../exhibit'

const lines = [
  'Overeenkomst van opdracht',
  'Ondergetekenden komen het volgende overeen.',
  'De werknemer begint op 1 maart en werkt 32 uur per week.',
  'Het salaris wordt voor de 25e van de maand betaald.',
]

/** A document of some pages of text. */
function writePdf(numberOfPages: number): string {
  const numbers = Array.from({ length: numberOfPages }, (_, index) => index)
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${numberOfPages} /Kids [${numbers.map((n) => `${4 + 2 * n} 0 R`).join(' ')}] >>`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
    ...numbers.flatMap((number) => {
      const texts = [...lines, `Pagina ${number + 1}`].map((line) => `(${line}) Tj T*`).join(' ')
      const content = `BT /F1 14 Tf 24 TL 56 760 Td ${texts} ET`
      return [
        `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents ${5 + 2 * number} 0 R
            /Resources << /Font << /F1 3 0 R >> >> >>`,
        `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
      ]
    }),
  ]
  const body = objects.map((object, index) => `${index + 1} 0 obj\n${object}\nendobj\n`).join('')
  return `%PDF-1.4\n${body}trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\n%%EOF\n`
}

const usePdfUrl = (text: string) => useState(() => URL.createObjectURL(new Blob([text])))[0]

const Contract = () => <PdfViewer url={usePdfUrl(writePdf(12))} defaultLayout a4 />

const SmallOnes = () => (
  <Grid columns={2} gap={3}>
    <PdfViewer url={usePdfUrl(writePdf(1))} a4 />
    <PdfViewer url={usePdfUrl('Dit is geen pdf')} />
  </Grid>
)

export const exhibits: Exhibit[] = [
  { name: 'PdfViewer', Component: Contract },
  { name: 'PdfViewer zonder balk, en een kapot bestand', Component: SmallOnes },
]
