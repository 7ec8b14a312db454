/*
 * Lets a component scroll a viewer from outside, through the controls that the viewer hands over
 * on install. The state initializer makes the plugin once, so later renders get the same object.
 */
import { useState } from 'react'
import type { PdfDestination, PdfViewerControls, PdfViewerPlugin } from './viewerPlugin'

interface ScrollToPlugin extends PdfViewerPlugin {
  scrollTo: (destination: PdfDestination) => void
}

function createScrollToPlugin(): ScrollToPlugin {
  // Until install sets this, scrollTo only warns; the request isn't kept.
  let jump: PdfViewerControls['jumpToDestination'] | undefined
  return {
    install({ jumpToDestination }) {
      jump = jumpToDestination
    },
    scrollTo(destination) {
      if (jump) jump(destination)
      else console.warn('jumpToDestination callback not (yet) available')
    },
  }
}

/** A viewer plugin that scrolls to a place in the document. */
export const usePdfScrollToPlugin = (): ScrollToPlugin => useState(createScrollToPlugin)[0]
