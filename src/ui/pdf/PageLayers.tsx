/*
 * Provides the three layers that are stacked on a page's sheet: its drawing, its selectable text
 * and its links. Each starts its work with the engine in an effect that depends on the page, and
 * cleans up when the page changes or the layer goes away. The layers fill or are measured against
 * their positioned parent, so that parent has to carry the page's size.
 */
import styled from '@emotion/styled'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { isSafeAddress } from '../keyboard/address'
import { drawPage, type PdfLink, type PdfPage, placeTexts, readLinks } from './engine'

interface LayerProps {
  page: PdfPage
}

/** The drawing stays until that of another scale is ready. */
export function CanvasLayer({ page, scale }: LayerProps & { scale: number }) {
  const box = useRef<HTMLDivElement>(null)
  // What drawPage returns serves as the effect's cleanup. The canvas is swapped in by the
  // callback, and until then the old one is stretched to the new size by its 100% width and
  // height.
  useEffect(() => drawPage(page, scale, (canvas) => box.current?.replaceChildren(canvas)), [page, scale])
  return <Drawing ref={box} aria-hidden />
}

interface TextLayerProps extends LayerProps {
  onRender: (element: HTMLElement) => void
}

export function TextLayer({ page, onRender }: TextLayerProps) {
  const box = useRef<HTMLDivElement>(null)
  // Lets the effect below call the latest callback without depending on it; otherwise a parent
  // that passes a new function on each render would have the texts placed again every time.
  const handleRender = useEffectEvent(onRender)
  useEffect(() => {
    const element = box.current
    // Scale is no dependency here, because the styles resize the texts through
    // --total-scale-factor.
    return element ? placeTexts(page, element, () => handleRender(element)) : undefined
  }, [page])
  return (
    <Texts>
      <div ref={box} />
    </Texts>
  )
}

export function AnnotationLayer({ page }: LayerProps) {
  const [links, setLinks] = useState<PdfLink[]>([])
  useEffect(() => {
    // Keeps links that are read too late from being set for a page that is no longer shown. A
    // failed reading is merely logged, and the page stays usable without them.
    let isShown = true
    readLinks(page).then(
      (found) => isShown && setLinks(found.filter(({ url }) => isSafeAddress(url))),
      (error) => console.warn('Could not read the links of the page', error),
    )
    return () => {
      isShown = false
    }
  }, [page])
  // The rest of a link is its box in fractions of the page, so 0.25 becomes 25%. Percentages
  // follow a zoom without reading the links again.
  return links.map(({ id, url, ...box }) => (
    <Link
      key={id}
      href={url}
      target="_blank"
      rel="noopener noreferrer"
      aria-label={url}
      style={Object.fromEntries(Object.entries(box).map(([side, part]) => [side, `${part * 100}%`]))}
    />
  ))
}

const Drawing = styled.div`
  position: absolute;
  inset: 0;

  > canvas {
    display: block;
    width: 100%;
    height: 100%;
  }
`

/* the engine gives each piece of text its place and size, in points that --total-scale-factor turns to pixels */
const Texts = styled.div`
  position: absolute;
  inset: 0;
  overflow: clip;
  line-height: 1;
  text-align: initial;
  text-size-adjust: none;
  forced-color-adjust: none;
  user-select: text;

  /* a selection that is dragged past the texts must not jump to the page's start */
  &:active::before {
    content: '';
    position: absolute;
    inset: 0;
    user-select: none;
  }

  > div {
    --scale-round-x: 1px;
    --scale-round-y: 1px;
    --min-font-size: 1;
    --text-scale-factor: calc(var(--total-scale-factor) * var(--min-font-size));
    --min-font-size-inv: calc(1 / var(--min-font-size));

    position: absolute;
    inset: 0;
    transform-origin: 0 0;
  }

  /* the engine places the texts as on the page before it was turned */
  > [data-main-rotation='90'] {
    transform: rotate(90deg) translateY(-100%);
  }

  > [data-main-rotation='180'] {
    transform: rotate(180deg) translate(-100%, -100%);
  }

  > [data-main-rotation='270'] {
    transform: rotate(270deg) translateX(-100%);
  }

  span,
  br {
    position: absolute;
    color: transparent;
    white-space: pre;
    cursor: text;
    transform-origin: 0 0;
  }

  .markedContent {
    display: contents;
  }

  span:not(.markedContent) {
    --font-height: 0;
    --scale-x: 1;
    --rotate: 0deg;

    font-size: calc(var(--text-scale-factor) * var(--font-height));
    transform: rotate(var(--rotate)) scaleX(var(--scale-x)) scale(var(--min-font-size-inv));
  }

  ::selection {
    background: rgb(0 90 220 / 30%);
  }

  br::selection {
    background: none;
  }
`

const Link = styled.a`
  position: absolute;
`
