/*
 * Lays out the pages of a document in a scrolling area and connects them with the toolbar, the
 * page list, the keyboard and the plugins. The view hook supplies the scale, the range of pages
 * near the visible part and the controls; buttons, keys and list all act through those controls. A
 * new scale or range then flows back down into the sheets and the toolbar, and is told to the
 * plugins. Every page has a sheet of its full size, but only those in the near range get layers,
 * which keeps the scroll height right without drawing everything.
 */
import styled from '@emotion/styled'
import {
  type CSSProperties,
  type KeyboardEvent,
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { isTypingTarget } from '../keyboard/shortcuts'
import { shadow, visibleColor } from '../theme/styles'
import type { PdfPage } from './engine'
import { AnnotationLayer, CanvasLayer, TextLayer } from './PageLayers'
import { PageList } from './PageList'
import { PdfToolbar } from './PdfToolbar'
import { pageGap, stepScale } from './pageLayout'
import { usePdfView } from './usePdfView'
import type { PdfPageData, PdfTextLayer, PdfViewerControls, PdfViewerPlugin } from './viewerPlugin'

export interface PdfPagesProps {
  /** Reaches the viewer once its document shows. */
  ref?: Ref<PdfViewerControls>
  /** Shows a toolbar, and a list of the pages. */
  defaultLayout?: boolean
  plugins?: readonly PdfViewerPlugin[]
  /** Draws each page out of its layers and whatever else; by default the layers alone. */
  renderPage?: (page: PdfPageData) => ReactNode
}

const noPlugins: readonly PdfViewerPlugin[] = []

/** The pages of an opened document, below each other. */
export function PdfPages({
  ref,
  defaultLayout = false,
  plugins = noPlugins,
  renderPage = drawLayers,
  pages,
}: PdfPagesProps & { pages: readonly PdfPage[] }) {
  const { t } = useI18n('components.pdf-viewer')
  const area = useRef<HTMLDivElement>(null)
  const { scale, level, range, controls, handleScroll } = usePdfView(pages, area)
  const [showsList, setShowsList] = useState(false)
  useImperativeHandle(ref, () => controls, [controls])
  const handleTextLayer = usePlugins(plugins, controls, { scale, pageIndex: range.current })

  // Steps from the scale in use, so it also works from a scale that came from fitting the page.
  const zoom = (direction: 1 | -1) => controls.zoom(stepScale(scale, direction))
  const showPage = (pageIndex: number) => {
    // Offsets are in unscaled page units, counted from the bottom edge, so the page's height means
    // its top. The gap is in pixels and is divided by the scale: at scale 2 it adds half as many
    // units. The jump thus leaves the gap visible above the page.
    const height = pages[pageIndex]?.height ?? 0
    controls.jumpToDestination({ pageIndex, leftOffset: 0, bottomOffset: height + pageGap / scale })
  }

  // Combinations with Ctrl, Meta or Alt are left to the browser, such as its own zoom.
  function handleKeyDown(event: KeyboardEvent) {
    // also in a window that a page opens
    if (isTypingTarget(event.target) || event.ctrlKey || event.metaKey || event.altKey) return
    // On many keyboards plus is Shift and the equals key, so both count and Shift is not needed.
    if (event.key === '+' || event.key === '=') zoom(1)
    else if (event.key === '-') zoom(-1)
    else if (event.key === '0') controls.zoom('Auto')
  }

  return (
    <>
      {defaultLayout && (
        <PdfToolbar
          pageIndex={range.current}
          numberOfPages={pages.length}
          scale={scale}
          fitsWidth={level === 'PageWidth'}
          showsList={showsList}
          onShowPage={showPage}
          onZoom={zoom}
          onFitWidth={() => controls.zoom(level === 'PageWidth' ? 'Auto' : 'PageWidth')}
          onToggleList={() => setShowsList(!showsList)}
        />
      )}
      <Columns>
        {showsList && <PageList pages={pages} pageIndex={range.current} onShowPage={showPage} />}
        <AreaFrame>
          <Area
            ref={area}
            tabIndex={0}
            role="region"
            aria-label={t('document')}
            onScroll={handleScroll}
            onKeyDown={handleKeyDown}
          >
            {pages.map((page, pageIndex) => (
              <Sheet
                // biome-ignore lint/suspicious/noArrayIndexKey: pages never move
                key={pageIndex}
                style={sheetStyle(page, scale)}
              >
                {pageIndex >= range.firstNear &&
                  pageIndex <= range.lastNear &&
                  renderPage({
                    pageIndex,
                    numberOfPages: pages.length,
                    scale,
                    width: page.width,
                    height: page.height,
                    canvasLayer: <CanvasLayer page={page} scale={scale} />,
                    textLayer: (
                      <TextLayer
                        page={page}
                        onRender={(element) => handleTextLayer({ element, pageIndex })}
                      />
                    ),
                    annotationLayer: <AnnotationLayer page={page} />,
                  })}
              </Sheet>
            ))}
          </Area>
        </AreaFrame>
      </Columns>
    </>
  )
}

/**
 * The order matters: later layers lie above earlier ones, so text can be selected over the drawing
 * and links can be clicked over the text.
 */
const drawLayers = ({ canvasLayer, textLayer, annotationLayer }: PdfPageData) => (
  <>
    {canvasLayer}
    {textLayer}
    {annotationLayer}
  </>
)

/**
 * A page of 600 by 800 at scale 1.5 gets a sheet of 900 by 1200 pixels. The custom property passes
 * the scale to the text layer's styles; the cast is needed because the style type does not know
 * it.
 */
const sheetStyle = ({ width, height }: PdfPage, scale: number): CSSProperties =>
  ({ width: width * scale, height: height * scale, '--total-scale-factor': scale }) as CSSProperties

/** Tells the plugins what happens; gives the function that tells them of a page's texts. */
function usePlugins(
  plugins: readonly PdfViewerPlugin[],
  controls: PdfViewerControls,
  { scale, pageIndex }: { scale: number; pageIndex: number },
) {
  // Reads the current plugins without making them a dependency, so a new array on each render does
  // not install them again. A plugin added later is installed once the controls change.
  const install = useEffectEvent(() => {
    for (const plugin of plugins) plugin.install?.(controls)
  })
  const tellState = useEffectEvent((state: { scale: number; pageIndex: number }) => {
    for (const plugin of plugins) plugin.onViewerStateChange?.(state)
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: each document has controls of its own
  useEffect(() => install(), [controls])
  // Declared after the install effect, so that on mounting plugins have their controls before they
  // hear of the first state.
  useEffect(() => tellState({ scale, pageIndex }), [scale, pageIndex])
  // A new function on every render, which is harmless because the text layer reads it through an
  // effect event.
  return (layer: PdfTextLayer) => {
    for (const plugin of plugins) plugin.onTextLayerRender?.(layer)
  }
}

const Columns = styled.div`
  flex: 1 1 auto;
  display: flex;
  min-height: 0;
`

/* the pages would cover the area's own outline */
const AreaFrame = styled.div`
  position: relative;
  flex: 1 1 0;
  display: flex;
  min-width: 0;

  &:has(> :focus-visible)::after {
    content: '';
    position: absolute;
    inset: 0;
    border: 2px solid ${visibleColor('link')};
    pointer-events: none;
  }
`

/**
 * Reserving scrollbar space on both sides keeps the sheets centred, whether or not a scrollbar
 * shows.
 */
const Area = styled.div`
  flex: 1 1 0;
  min-width: 0;
  padding: ${pageGap}px;
  outline: none;
  overflow: auto;
  scrollbar-gutter: stable both-edges;
`

/**
 * Positioned, as the layers inside are absolute and take their size from it.
 */
const Sheet = styled.div`
  position: relative;
  margin: 0 auto ${pageGap}px;
  background: white;
  box-shadow: ${shadow()};
  color-scheme: light;
`
