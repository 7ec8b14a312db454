import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import {
  arrow,
  autoUpdate,
  flip,
  offset,
  shift,
  size,
  useFloating,
  type VirtualElement,
} from '@floating-ui/react'
import { type ReactNode, useLayoutEffect, useState } from 'react'
import { createPortal } from 'react-dom'
import { KeyLayerContext, useKeyLayer } from '../keyboard/keyLayers'
import { useKeyboardShortcut } from '../keyboard/useKeyboardShortcut'
import { leavesTo } from '../layout/leaveAnimation'
import { themeColor } from '../theme/styles'
import { useIsHidden } from './Hideable'
import { keptEvents } from './keptEvents'
import { LayerArrow } from './LayerArrow'
import { getLayerRoot, layerLevel } from './layerRoot'
import { useWayBack } from './pageLeave'
import { listFallbacks, type TooltipPlacement, toFloatingPlacement } from './placement'
import { useLayerFocus } from './useLayerFocus'
import { useOutsidePress } from './useOutsidePress'

/** What a layer lies beside: an element, or a place such as that of the pointer. */
type LayerAnchor = Element | VirtualElement | null

interface AnchoredLayerProps {
  isOpen: boolean
  /** Keep the element in a state (`useAnchor`, or `ref={setAnchor}`), so that the layer knows when it is there. */
  anchor: LayerAnchor
  /** Asked for by a press outside, Escape, the way back, and the Tab key at the layer's end. */
  onClose?: () => void
  placement?: TooltipPlacement
  /** Where it may go when there is no room; anywhere by default. */
  fallbackPlacements?: readonly TooltipPlacement[]
  /** Pixels between the anchor and the layer. */
  anchorOffset?: number
  showArrow?: boolean
  /** Holds the layer in place of the layer root. */
  container?: HTMLElement | null
  /** Lets the pointer through and leaves keys and focus alone: a hint. */
  isHint?: boolean
  /** Leaves the focus where it is, for a menu that a text field works. */
  keepFocus?: boolean
  id?: string
  role?: string
  children: ReactNode
}

/**
 * A layer beside an element, over the page. Its content may use the CSS variables `--anchor-width` and
 * `--available-height` (with `--available-width`), in pixels.
 */
export const AnchoredLayer = ({ isOpen, ...props }: AnchoredLayerProps) =>
  isOpen && props.anchor ? <OpenLayer {...props} /> : null

function OpenLayer({
  anchor,
  onClose,
  placement: wanted = 'bottom-center',
  fallbackPlacements = listFallbacks(wanted),
  anchorOffset = 8,
  showArrow = false,
  container,
  isHint = false,
  keepFocus = isHint,
  id,
  role,
  children,
}: Omit<AnchoredLayerProps, 'isOpen'>) {
  const [layer, setLayer] = useState<HTMLDivElement | null>(null)
  const [arrowElement, setArrowElement] = useState<HTMLElement | null>(null)
  const { refs, floatingStyles, placement, middlewareData } = useFloating({
    placement: toFloatingPlacement(wanted),
    strategy: 'fixed',
    transform: false,
    middleware: [
      offset(anchorOffset),
      flip({
        fallbackPlacements: fallbackPlacements.map(toFloatingPlacement),
        padding: screenMargin,
        // shifting along the anchor is the smaller move
        crossAxis: false,
      }),
      shift({ padding: screenMargin }),
      size({ padding: screenMargin, apply: describeRoom }),
      arrow({ element: arrowElement, padding: 10 }),
    ],
    whileElementsMounted: autoUpdate,
  })
  useLayoutEffect(() => refs.setPositionReference(anchor), [refs, anchor])
  useLayoutEffect(() => refs.setFloating(layer), [refs, layer])
  useLayoutEffect(() => leavesDownwards(layer), [layer])

  const isHidden = useIsHidden()
  const keyLayer = useKeyLayer(!isHint)
  useKeyboardShortcut('escape', () => onClose?.(), {
    allowInInputs: true,
    layer: keyLayer,
    disabled: isHint || !onClose,
  })
  useOutsidePress(layer, anchor, onClose, isHint)
  const closeOnBack = isHint ? undefined : onClose
  useWayBack(closeOnBack, layer)
  const handleKeyDown = useLayerFocus(layer, anchor, onClose, !keepFocus)

  return createPortal(
    <KeyLayerContext value={keyLayer}>
      <Layer
        ref={setLayer}
        id={id}
        role={role}
        tabIndex={keepFocus ? undefined : -1}
        inert={isHidden}
        data-way-back={closeOnBack && ''}
        style={{
          ...floatingStyles,
          pointerEvents: isHint ? 'none' : undefined,
          visibility: isHidden ? 'hidden' : undefined,
        }}
        onKeyDown={handleKeyDown}
        {...keptEvents}
      >
        {children}
        {showArrow && (
          <LayerArrow ref={setArrowElement} placement={placement} position={middlewareData.arrow} />
        )}
      </Layer>
    </KeyLayerContext>,
    container ?? getLayerRoot(),
  )
}

const screenMargin = 8

interface Room {
  availableWidth: number
  availableHeight: number
  rects: { reference: { width: number } }
  elements: { floating: HTMLElement }
}

function describeRoom({ availableWidth, availableHeight, rects, elements }: Room) {
  const { style } = elements.floating
  style.setProperty('--anchor-width', `${rects.reference.width}px`)
  style.setProperty('--available-width', `${Math.max(0, availableWidth)}px`)
  style.setProperty('--available-height', `${Math.max(0, availableHeight)}px`)
}

const leavesDownwards = leavesTo(
  { opacity: 0, transform: 'translateY(10px)' },
  100,
  'cubic-bezier(0.55, 0, 1, 0.45)',
)

const enter = keyframes`
  from {
    opacity: 0;
    transform: translateY(-10px);
  }
`

const Layer = styled.div`
  z-index: ${layerLevel};
  max-width: calc(100vw - ${2 * screenMargin}px);
  outline: none;
  color: ${themeColor('body')};
  animation: ${enter} 150ms ease-out;
`
