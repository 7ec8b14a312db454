import styled from '@emotion/styled'
import { type ReactNode, useEffect, useId } from 'react'
import { type CloseButtonProps, ToastContainer, toast } from 'react-toastify'
import { useSafeArea } from '@/core/device/useSafeArea'
import type { ToastType } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import type { Insets } from '@/core/layout/layoutState'
import { tabBarHeight } from '@/core/routes/tabBar'
import { PlainIconButton } from '../buttons/PlainIconButton'
import { flatMedia, largeLettersOnPhoneMedia, useIsTouchOrSmallScreen } from '../layout/breakpoints'
import { handsOnFocus } from '../overlays/focusable'
import {
  fontFamily,
  fontSize,
  fontWeight,
  ownProps,
  radius,
  space,
  surfaceBackground,
  themeColor,
} from '../theme/styles'
import { ToastContent } from './ToastContent'

export interface ToastRequest {
  id: string
  type: ToastType
  content: ReactNode
  options?: { autoClose?: number | false }
}

export interface ToastLayerProps {
  requests: readonly ToastRequest[]
  onShown: (id: string) => void
}

/** Shows one provider's toasts, each as soon as the place for them is there. */
export default function ToastLayer({ requests, onShown }: ToastLayerProps) {
  const containerId = useId()
  const { t } = useI18n('components.toasts')
  const isMobile = useIsTouchOrSmallScreen()
  const insets = useSafeArea()

  useEffect(() => {
    for (const { id, type, content, options } of requests) {
      toast(<ToastContent type={type}>{content}</ToastContent>, {
        ...options,
        containerId,
        toastId: id,
        role: type === 'error' || type === 'warn' ? 'alert' : 'status',
      })
      onShown(id)
    }
  }, [requests, containerId, onShown])

  return (
    <Look insets={isMobile ? insets : undefined}>
      <ToastContainer
        containerId={containerId}
        aria-label={t('label')}
        position={isMobile ? 'bottom-center' : 'bottom-right'}
        icon={false}
        closeButton={CloseButton}
      />
    </Look>
  )
}

function CloseButton({ closeToast }: CloseButtonProps) {
  const { word } = useI18n()
  return (
    <PlainIconButton
      ref={handsOnFocus}
      icon="times"
      color="body"
      title={word('close')}
      onClick={() => closeToast(true)}
    />
  )
}

/** How high buttons stand at the foot of a page. */
const footButtonsHeight = '4.5rem'

/** In the corner, or above the buttons there. */
const deskPlace = `
  body:has([data-foot-buttons]) & {
    bottom: calc(var(--toastify-toast-bottom) + ${footButtonsHeight});
  }
`

/**
 * Above the bar at the bottom of the screen, and above the buttons of a page that ends there; a dialog fills the
 * screen, and there has its buttons higher.
 */
const mobilePlace = ({ top, bottom }: Insets) => `
  bottom: 0;
  padding: 5px 5px ${5 + bottom + tabBarHeight}px;
  pointer-events: none;

  body:has([data-foot-buttons]) & {
    padding-bottom: calc(${5 + bottom + tabBarHeight}px + ${footButtonsHeight});
  }

  body:has(#layers > [aria-modal]:not([inert])) & {
    padding-bottom: calc(${bottom}px + 12rem);
  }

  /* so far up it would be out of sight, or begin there */
  ${flatMedia} {
    top: 0;
    bottom: auto;
  }

  ${largeLettersOnPhoneMedia} {
    top: ${top}px;
    bottom: auto;
  }
`

const Look = styled('div', ownProps())<{ insets?: Insets }>`
  .Toastify__toast-container {
    --toastify-toast-width: min(20rem, 100vw - 2rem);
    z-index: 300;
    gap: ${space(1)};
    ${({ insets }) => (insets ? mobilePlace(insets) : deskPlace)}
  }

  .Toastify__toast {
    align-items: flex-start;
    justify-content: space-between;
    gap: ${space(2)};
    min-height: 0;
    margin: 0;
    padding: ${space(2)};
    overflow: hidden;
    pointer-events: auto;
    border-radius: ${radius()};
    background: ${surfaceBackground('Toast')};
    color: ${themeColor('body')};
    font-family: ${fontFamily('body')}, sans-serif;
    font-size: ${fontSize(2)};
    font-weight: ${fontWeight('body')};
  }

  [class*='Toastify__progress-bar-theme'] {
    background: ${themeColor('background', '900')};
  }
`
