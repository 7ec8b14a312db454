/*
 * Lays a board beside a column of panels and lets a handle between them resize or hide the column.
 * Width and collapsed state live in localStorage under the panels key, and the positions of all
 * three parts are derived from them at each render. A press on the handle becomes a drag or a tap
 * depending on how far it moves; the arrow keys, Enter and Space do the same by keyboard. The
 * collapsed state also goes to the content through a context.
 */
import styled from '@emotion/styled'
import { clamp } from 'es-toolkit'
import { type KeyboardEvent, type PointerEvent, type ReactNode, useMemo, useState } from 'react'
import { useLocalStorageValue } from '@/core/device/useLocalStorageValue'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconGlyph } from '../icons/IconGlyph'
import { ownProps, visibleColor } from '../theme/styles'
import { hoverMedia, useBreakpoint } from './breakpoints'
import { PanelsLayoutContext } from './panelsLayout'
import { useElementSize } from './useElementSize'

interface ResizablePanelsLayoutProps {
  panels: ReactNode
  /** Boards with the same key share their width. */
  panelsKey?: string
  /** In pixels, as the others. */
  defaultWidth?: number
  minWidth?: number
  maxWidth?: number
  children: ReactNode
}

const isNumber = (value: unknown): value is number => typeof value === 'number'
const isBoolean = (value: unknown): value is boolean => typeof value === 'boolean'

/** A board with a column of panels at its right, which its handle makes wider, narrower, or hides. */
export function ResizablePanelsLayout({
  panels,
  panelsKey = 'default',
  defaultWidth = 280,
  minWidth = 200,
  maxWidth = 400,
  children,
}: ResizablePanelsLayoutProps) {
  const t = useBundleTranslator('components.gui.panels')
  const [collapsed, setIsCollapsed] = useLocalStorageValue(`${panelsKey}-panels-collapsed`, isBoolean)
  const [storedWidth, setWidth] = useLocalStorageValue(`${panelsKey}-panels-width`, isNumber)
  const { ref, size } = useElementSize()
  // Until the frame has been measured, size is empty and only the window's breakpoint counts.
  const isNarrow = useBreakpoint('OrBelow', 'md') || (size && size.width < leastWidth)
  const [isResizing, setIsResizing] = useState(false)
  // where they would leave no room for the board, they come when asked for
  const isCollapsed = collapsed ?? Boolean(isNarrow)
  // The limits bind only when resizing; a stored or default width is merely kept from being
  // negative.
  const width = Math.max(storedWidth ?? defaultWidth, 0)
  const shownWidth = isCollapsed ? 0 : width
  const resizeTo = (next: number) => setWidth(clamp(next, minWidth, maxWidth))

  function handlePointerDown({
    button,
    clientX: startX,
    pointerId,
    pointerType,
    currentTarget: handle,
  }: PointerEvent<HTMLElement>) {
    if (button !== 0) return
    // A press on hidden panels just brings them back, and no drag starts from it.
    if (isCollapsed) return setIsCollapsed(false)
    // One abort removes all three listeners of this press.
    const listening = new AbortController()
    const { signal } = listening
    // With the pointer captured, moves still reach the handle when the pointer runs ahead of it.
    handle.setPointerCapture?.(pointerId)
    setIsResizing(true)
    const slip = pointerType === 'mouse' ? 0 : fingerSlip
    let isDragged = false
    // Both the width and the start are those of the press, so each move is measured from there and
    // nothing adds up: 30 pixels to the left make 280 - (-30) = 310. Once past the slip it stays a
    // drag, even when the pointer returns to its start.
    const follow = ({ clientX }: MouseEvent) => {
      isDragged ||= Math.abs(clientX - startX) > slip
      if (isDragged) resizeTo(width - (clientX - startX))
    }
    // A cancelled pointer ends here and leaves the panels open; only a release can count as a tap.
    const stop = () => {
      listening.abort()
      setIsResizing(false)
    }
    handle.addEventListener('pointermove', follow, { signal })
    handle.addEventListener('pointercancel', stop, { signal })
    const finish = () => {
      stop()
      if (!isDragged) setIsCollapsed(true)
    }
    handle.addEventListener('pointerup', finish, { signal })
  }

  function handleKeyDown(event: KeyboardEvent) {
    // Left widens, as in a drag: 280 becomes 300. Other keys give undefined and keep the browser's
    // action.
    const step = { ArrowLeft: 20, ArrowRight: -20 }[event.key]
    if (event.key === 'Enter' || event.key === ' ') setIsCollapsed(!isCollapsed)
    else if (step && !isCollapsed) resizeTo(width + step)
    else return
    event.preventDefault()
  }

  // A drag renders at every move; the memo spares the context's readers as long as the collapsed
  // state and its setter stay the same.
  const layout = useMemo(() => ({ isCollapsed, setIsCollapsed }), [isCollapsed, setIsCollapsed])
  return (
    <PanelsLayoutContext value={layout}>
      <Frame ref={ref}>
        <Content isGliding={isCollapsed} style={{ right: shownWidth + panelsHandleWidth }}>
          {children}
        </Content>
        <Handle
          role="separator"
          aria-orientation="vertical"
          aria-label={t('resize')}
          aria-valuenow={shownWidth}
          aria-valuemin={0}
          aria-valuemax={maxWidth}
          tabIndex={0}
          isGliding={!isResizing}
          style={{ right: shownWidth }}
          onPointerDown={handlePointerDown}
          onKeyDown={handleKeyDown}
        >
          <IconGlyph icon="grip-vertical" size="sm" />
        </Handle>
        <Panels
          inert={isCollapsed}
          isGliding={!isResizing}
          style={{ width, transform: isCollapsed ? 'translateX(100%)' : undefined }}
        >
          {panels}
        </Panels>
      </Frame>
    </PanelsLayoutContext>
  )
}

/** In pixels. */
const panelsHandleWidth = 16

/** Pixels that a finger may move and still tap. */
const fingerSlip = 8

/** Of a board beside a menu, in pixels, with room for its panels too. */
const leastWidth = 800

/**
 * Hidden panels keep their width and are only shifted out to the right, where this overflow cuts
 * them off.
 */
const Frame = styled.div`
  position: relative;
  flex: 1 1 auto;
  min-width: 0;
  min-height: 0;
  overflow: hidden;
`

interface Gliding {
  isGliding: boolean
}

/**
 * While the handle is dragged there is no transition, or it would lag behind the pointer.
 */
const glide = ({ isGliding }: Gliding) => (isGliding ? '200ms' : '0s')

/**
 * Glides only on the way to collapsed; when the panels come back, the board takes its narrower
 * width at once.
 */
const Content = styled('div', ownProps())<Gliding>`
  position: absolute;
  inset: 0 auto 0 0;
  display: flex;
  flex-direction: column;
  overflow: hidden auto;
  overscroll-behavior: contain;
  transition: right ${glide};
`

/**
 * Without "touch-action: none" the browser could take a finger's drag for scrolling and cancel the
 * pointer.
 */
const Handle = styled('div', ownProps())<Gliding>`
  position: absolute;
  top: 0;
  bottom: 0;
  display: flex;
  align-items: center;
  justify-content: center;
  width: ${panelsHandleWidth}px;
  opacity: 0.5;
  cursor: ew-resize;
  touch-action: none;
  user-select: none;
  transition:
    right ${glide},
    opacity 200ms;

  &:focus-visible {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: -2px;
    opacity: 1;
  }

  ${hoverMedia} {
    &:hover {
      opacity: 1;
    }
  }
`

const Panels = styled('aside', ownProps())<Gliding>`
  position: absolute;
  inset: 0 0 0 auto;
  overflow: hidden auto;
  transition: transform ${glide};
`
