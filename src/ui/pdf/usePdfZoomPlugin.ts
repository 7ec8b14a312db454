/*
 * Ties a viewer's scale to React state in both directions: the viewer reports its scale through
 * `onViewerStateChange`, which sets the state, and `zoomTo` hands a level to the function that
 * `install` caught from the viewer. Before `install` has run, `zoomTo` only logs a warning.
 */
import { useState } from 'react'
import type { PdfViewerControls, PdfViewerPlugin, PdfZoomLevel } from './viewerPlugin'

interface PdfZoom {
  customZoomPlugin: PdfViewerPlugin
  zoomTo: (level: PdfZoomLevel) => void
  /** The present scale. */
  zoom: number
}

/** A viewer plugin that reads and sets the scale; the viewer starts at `initialZoom`. */
export function usePdfZoomPlugin({ initialZoom }: { initialZoom?: PdfZoomLevel } = {}): PdfZoom {
  // "Auto" and "PageWidth" have no number until the viewer reports its scale, so the state starts
  // at 1 for them.
  const [zoom, setZoom] = useState(typeof initialZoom === 'number' ? initialZoom : 1)
  // The state initialiser runs once, so the plugin and the `zoom` it caught survive later renders;
  // a changed `initialZoom` is ignored.
  const [plugin] = useState(() => createZoomPlugin(initialZoom, setZoom))
  return { ...plugin, zoom }
}

function createZoomPlugin(
  initialZoom: PdfZoomLevel | undefined,
  onScaleChange: (scale: number) => void,
): Omit<PdfZoom, 'zoom'> {
  let zoom: PdfViewerControls['zoom'] | undefined
  return {
    customZoomPlugin: {
      install(viewer) {
        zoom = viewer.zoom
        if (initialZoom !== undefined) zoom(initialZoom)
      },
      onViewerStateChange: ({ scale }) => onScaleChange(scale),
    },
    zoomTo(level) {
      if (zoom) zoom(level)
      else console.warn('Zoom callback not (yet) available')
    },
  }
}
