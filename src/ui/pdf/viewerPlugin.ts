import type { ReactNode } from 'react'

/** A place on a page, in PDF points; the first page is 0. */
export interface PdfDestination {
  pageIndex: number
  leftOffset: number
  /** Counted from the page's lower edge. */
  bottomOffset: number
}

/** At 1 a PDF point is a pixel; "Auto" fits the width but keeps the text of an ordinary size. */
export type PdfZoomLevel = number | 'Auto' | 'PageWidth'

/** What can be asked of a viewer that shows its document. */
export interface PdfViewerControls {
  numberOfPages: number
  jumpToDestination: (destination: PdfDestination) => void
  zoom: (level: PdfZoomLevel) => void
}

interface PdfViewerState {
  scale: number
  pageIndex: number
}

export interface PdfTextLayer {
  element: HTMLElement
  pageIndex: number
}

/** Extends the viewer. */
export interface PdfViewerPlugin {
  /** Called once the document shows. */
  install?: (viewer: PdfViewerControls) => void
  onViewerStateChange?: (state: PdfViewerState) => void
  /** Called when the texts of a page stand in place. */
  onTextLayerRender?: (layer: PdfTextLayer) => void
}

/** What a page is drawn from. */
export interface PdfPageData {
  pageIndex: number
  numberOfPages: number
  scale: number
  /** In PDF points, as is the height. */
  width: number
  height: number
  canvasLayer: ReactNode
  /** The texts, invisible but there to be selected. */
  textLayer: ReactNode
  /** The links. */
  annotationLayer: ReactNode
}
