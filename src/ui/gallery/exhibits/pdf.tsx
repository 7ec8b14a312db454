/*
 * Feeds PdfViewer with documents generated in the browser, wrapped in object URLs, so no server
 * file is needed. One sample is deliberately not a pdf, to show the error state.
 */
import { useState } from 'react'
import { Grid } from '@/ui/primitives/layout/Grid'
import { PdfViewer } from '../../pdf/PdfViewer'
import type { Exhibit } from '../exhibit'
import { writePdf } from '../writePdf'

/**
 * The initialiser function makes useState keep the first URL, so the viewer gets the same one on
 * later renders; a changed text is ignored. As a hook it must run on every render in the same
 * order, also where it is called inside a prop.
 */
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
