/*
 * Shows its children in a dialog over the dimmed page, drawn in the layer root through a portal.
 * Modal decides whether there is anything to show; OpenModal is mounted only while the modal is
 * open, so its state starts anew at each opening. Escape, the dimmer, the corner button and the
 * close that the content gets from its context all use one function, wrapped by useCloseWhenSent.
 * The overlay's element is handed to the hooks for the focus and the way back.
 */
import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { type ReactNode, type SyntheticEvent, useCallback, useId, useMemo, useState } from 'react'
import { createPortal } from 'react-dom'
import { useI18n } from '@/core/i18n/useI18n'
import { HeadingLevelContext } from '@/ui/primitives/text/headingLevel'
import { PlainIconButton } from '../buttons/PlainIconButton'
import { KeyLayerContext, useKeyLayer } from '../keyboard/keyLayers'
import { useKeyboardShortcut } from '../keyboard/useKeyboardShortcut'
import { desktopMedia, flatMedia, mobileMedia } from '../layout/breakpoints'
import { leavesTo } from '../layout/leaveAnimation'
import { useIsHidden } from '../overlays/Hideable'
import { keptEvents } from '../overlays/keptEvents'
import { getLayerRoot, layerLevel } from '../overlays/layerRoot'
import { usePageLeave, useWayBack } from '../overlays/pageLeave'
import { hasJustClicked } from '../overlays/strayPresses'
import { colorAlpha, fontSize, space } from '../theme/styles'
import { ModalCloseProvider, ModalLabelContext } from './modalClose'
import { useCloseWhenSent } from './useCloseWhenSent'
import { useHeldFocus } from './useHeldFocus'

export interface ModalProps {
  closed?: boolean
  /** Decides what closing does; without it the modal hides itself for good. */
  onClose?: () => void
  showCloseButton?: boolean
  /** A click beside the content closes the modal. */
  enableClickOnBlockerToClose?: boolean
  /** By default it does where the modal itself offers to close; a window's own header sees to the rest. */
  closeOnEscape?: boolean
  /** The page's address tells that it is open: the way back closes it by itself. */
  isInAddress?: boolean
  children?: ReactNode
}

/** Dims the page and holds a window over it. */
export function Modal({ closed = false, onClose, isInAddress, ...props }: ModalProps) {
  // Nothing sets this back, so a modal without onClose stays away until it is mounted again.
  const [isHidden, setIsHidden] = useState(false)
  const hide = useCallback(() => setIsHidden(true), [])
  if (closed || isHidden) return null
  return (
    <OpenModal close={onClose ?? hide} hasWayBack={Boolean(onClose)} isInAddress={isInAddress} {...props} />
  )
}

function OpenModal({
  close: closeNow,
  hasWayBack,
  isInAddress = false,
  showCloseButton = false,
  enableClickOnBlockerToClose = false,
  closeOnEscape = showCloseButton || enableClickOnBlockerToClose,
  children,
}: Omit<ModalProps, 'closed' | 'onClose'> & {
  close: () => void
  hasWayBack: boolean
}) {
  const { word } = useI18n()
  const close = useCloseWhenSent(closeNow)
  const id = useId()
  // ModalMessage puts one of these ids on its element, which gives the dialog its name or its
  // description.
  const labels = useMemo(() => ({ titleId: `${id}title`, messageId: `${id}message` }), [id])
  const keyLayer = useKeyLayer(true)
  // State and not a ref: the first render has no element yet, and setting it renders again with
  // the element for the hooks below.
  const [layer, setLayer] = useState<HTMLElement | null>(null)
  const handleKeyDown = useHeldFocus(layer)
  const isHidden = useIsHidden()
  // Asked once, at opening: a later render could get another answer and lay FirstMoment over a
  // window in use.
  const [comesLate] = useState(() => !hasJustClicked())
  // another address has closed it already
  usePageLeave(() => !isInAddress && close())
  useWayBack(hasWayBack && !isInAddress ? close : undefined, layer)
  // Must stay the same function, or React would detach and attach the element at each render. What
  // fadesOut returns is passed on because React takes a function returned by a ref as its
  // clean-up.
  const attach = useCallback((element: HTMLElement | null) => {
    setLayer(element)
    return fadesOut(element)
  }, [])
  useKeyboardShortcut('escape', () => close(), {
    layer: keyLayer,
    disabled: !closeOnEscape,
  })

  // While hidden the modal stays mounted and keeps its state, but takes no focus or presses.
  // Content and Corner come after the Dimmer and so lie over it.
  return createPortal(
    <KeyLayerContext value={keyLayer}>
      <Overlay
        ref={attach}
        role="dialog"
        aria-modal
        aria-labelledby={labels.titleId}
        aria-describedby={labels.messageId}
        tabIndex={-1}
        inert={isHidden}
        style={{ visibility: isHidden ? 'hidden' : undefined }}
        onKeyDown={handleKeyDown}
        {...keptEvents}
      >
        <Dimmer
          data-testid="dimmer"
          onMouseDown={keepFocus}
          onClick={enableClickOnBlockerToClose ? () => close() : undefined}
        />
        <Content>
          <ModalLabelContext value={labels}>
            <ModalCloseProvider close={close} closesOnEscape={closeOnEscape}>
              {/* the page behind it keeps its title */}
              <HeadingLevelContext value={2}>{children}</HeadingLevelContext>
            </ModalCloseProvider>
          </ModalLabelContext>
        </Content>
        {showCloseButton && (
          <Corner>
            <PlainIconButton icon="times" title={word('close')} onClick={() => close()} />
          </Corner>
        )}
        {comesLate && <FirstMoment onMouseDown={keepFocus} />}
      </Overlay>
    </KeyLayerContext>,
    getLayerRoot(),
  )
}

/**
 * Without its default a mousedown doesn't move the focus; the click still follows, so the dimmer
 * can close the modal.
 */
const keepFocus = (event: SyntheticEvent) => event.preventDefault()

const fadesOut = leavesTo({ opacity: 0 }, 250, 'ease-out')

const appear = keyframes`
  from {
    opacity: 0;
  }
`

/**
 * With flatMedia the overlay scrolls, because Content then has a fixed height of 420px in the
 * mobile layout and may be taller than the screen.
 */
const Overlay = styled.div`
  position: fixed;
  inset: 0;
  z-index: ${layerLevel};
  display: flex;
  align-items: center;
  justify-content: center;
  height: 100dvh;
  overflow: hidden;
  overscroll-behavior: contain;
  outline: none;
  animation: ${appear} 250ms ease-out;

  ${mobileMedia} {
    align-items: flex-start;
  }

  ${flatMedia} {
    overflow-y: auto;
  }
`

/**
 * Both ends are visible while FirstMoment itself is hidden, so it covers the window for 400ms and
 * then falls back to hidden without a timer; a hidden element lets presses through.
 */
const cover = keyframes`
  from,
  to {
    visibility: visible;
  }
`

/**
 * Lies over a window that has come seconds after what asked for it, or by itself: a press that is on its way to the page
 * mustn't answer what nobody has read.
 */
const FirstMoment = styled.div`
  position: absolute;
  inset: 0;
  z-index: 10;
  visibility: hidden;
  animation: ${cover} 400ms;

  /* without motion too */
  && {
    animation-duration: 400ms !important;
  }
`

const Dimmer = styled.div`
  position: absolute;
  inset: 0;
  background: ${colorAlpha('dimmer', 0.8)};
`

/**
 * Outside the mobile layout it is only as large as the window in it, so a press beside that
 * reaches the dimmer.
 */
const Content = styled.div`
  position: relative;
  display: flex;
  flex-direction: column;
  max-width: 100%;
  max-height: calc(100dvh - ${space(5)});

  ${mobileMedia} {
    width: 100%;
    height: 100dvh;
    max-height: none;

    ${flatMedia} {
      flex: none;
      height: 420px;
    }
  }
`

const Corner = styled.div`
  position: absolute;
  top: 0;
  right: 0;
  padding: ${space(4)};

  button {
    font-size: ${fontSize(2)};
  }

  /* beside the window it lies on the dimmed page */
  ${desktopMedia('lg')} {
    button:not(:hover, :focus-visible) {
      color: ${colorAlpha('light', 0.7)};
    }
  }
`
