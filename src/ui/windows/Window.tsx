/*
 * Draws a card with an optional header, a scrolling body, a progress bar and an error banner. The
 * loading state and the error come from the props or are set by the content through WindowContext;
 * useWindowState joins the two. Whether the card is in a modal and whether the user is signed in
 * decide its shadow, the room it keeps at the screen's edges and how it leaves.
 */
import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { type ComponentProps, type ReactNode, useMemo, useState } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isInMobileShell } from '@/core/device/shell'
import { useSafeArea } from '@/core/device/useSafeArea'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { BelowHeading } from '@/ui/primitives/text/headingLevel'
import type { Action } from '../actions/action'
import type { IconName } from '../icons/iconNames'
import { flatMedia, mobileMedia, useBreakpoint, veryLowMedia } from '../layout/breakpoints'
import { leavesTo } from '../layout/leaveAnimation'
import {
  fontFamily,
  fontSize,
  fontWeight,
  ownProps,
  radius,
  shadow,
  space,
  surfaceBackground,
  themeColor,
} from '../theme/styles'
import { useModalClose } from './modalClose'
import { ProgressBar } from './ProgressBar'
import { WindowBanner } from './WindowBanner'
import { WindowSection, type WindowSectionProps } from './WindowSection'
import { WindowContext } from './windowContext'

/** In rem. */
const windowSizes = { xs: 15, sm: 20, md: 32, lg: 48, xl: 60, xxl: 75 } as const

export type WindowSize = keyof typeof windowSizes

/**
 * A div's own title and color are plain texts, so they make way for the title here, which may be
 * any node; the remaining div props go to the card.
 */
export interface WindowProps extends Omit<ComponentProps<'div'>, 'title' | 'color'> {
  title?: ReactNode
  titleColor?: ThemeColorName
  icon?: IconName
  iconColor?: ThemeColorName
  actions?: readonly Action[]
  /** Help about the whole window. */
  info?: WindowSectionProps['info']
  isLoading?: boolean
  /** As wide as its content when absent. */
  size?: WindowSize | 'full'
  error?: unknown
  /** The title hides the choice of another back-end. */
  withApiUrlEasterEgg?: boolean
  /** In pixels. */
  maxHeight?: number
}

/** A card with its own header, busy bar and error, on the page or in a modal. */
export function Window({
  title,
  titleColor,
  icon,
  iconColor,
  actions,
  info,
  isLoading = false,
  size,
  error,
  withApiUrlEasterEgg,
  maxHeight,
  style,
  children,
  ...box
}: WindowProps) {
  const context = useWindowState(isLoading, error)
  // In a modal the card gets no leave animation of its own, as the modal's overlay fades out with
  // all that is in it.
  const isInModal = Boolean(useModalClose())
  const isSignedIn = useAuthContext()?.state === 'Active'
  const safeAreaStyle = useSafeAreaStyle(isInModal, isSignedIn)

  // Later styles win: a maxHeight from the safe area goes over the prop, and the caller's style
  // over both. The banner stands outside the Body, so an error stays in view while the content
  // scrolls.
  return (
    <WindowContext value={context}>
      <Card
        ref={isInModal ? undefined : leavesUpwards}
        size={size}
        isInModal={isInModal}
        isRaised={isSignedIn && !isInModal}
        style={{ maxHeight, ...safeAreaStyle, ...style }}
        {...box}
      >
        {context.isLoading && <ProgressBar />}
        {(title || actions?.length || info) && (
          <WindowSection
            header
            {...{ title, titleColor, icon, iconColor, actions, info, withApiUrlEasterEgg }}
          />
        )}
        <Body hasOwnWidth={Boolean(size)} isInModal={isInModal}>
          <BelowHeading hasHeading={Boolean(title)}>{children}</BelowHeading>
        </Body>
        <BelowHeading>{Boolean(context.error) && <WindowBanner error={context.error} />}</BelowHeading>
      </Card>
    </WindowContext>
  )
}

/** What the content has set counts, else the window's own props. */
function useWindowState(givenIsLoading: boolean, givenError: unknown) {
  const [ownError, setError] = useState<unknown>()
  const [ownIsLoading, setIsLoading] = useState<boolean>()
  // An own error that is cleared lets the given one show again, while an own isLoading of false
  // does count: it hides the bar even when the prop is true.
  const error = ownError || givenError
  const isLoading = ownIsLoading ?? givenIsLoading
  // setError wraps the value in a function, since React would call a value that is itself a
  // function as an updater.
  return useMemo(
    () => ({ error, isLoading, setError: (next: unknown) => setError(() => next), setIsLoading }),
    [error, isLoading],
  )
}

/** Keeps a window that fills a phone's screen clear of the notch, the home bar and the open keyboard. */
function useSafeAreaStyle(isInModal: boolean, isSignedIn: boolean) {
  const { top, left, right, bottom } = useSafeArea({ includeMobileKeyboard: true })
  const isMobileLayout = useBreakpoint('OrBelow', 'md')
  if (!isInMobileShell() || !isMobileLayout) return
  const sides = { paddingLeft: left, paddingRight: right }
  // The bottom comes off the height instead of being padding: with a bottom of 300 the card is at
  // most calc(100dvh - 300px) high, which leaves room for the keyboard.
  if (isInModal) return { ...sides, paddingTop: top, maxHeight: `calc(100dvh - ${bottom}px)` }
  // the pages of the app keep clear themselves
  return isSignedIn ? undefined : sides
}

/**
 * Made once out here, so that React sees the same ref at each render and doesn't attach it again.
 */
const leavesUpwards = leavesTo({ opacity: 0, transform: 'translateY(-10px)' }, 200)

const enter = keyframes`
  from {
    opacity: 0;
    transform: translateY(-10px);
  }
`

interface CardProps {
  size?: WindowSize | 'full'
  isInModal: boolean
  isRaised: boolean
}

/**
 * A size of md gives 32rem, full the screen's width less some space, and none auto; in the mobile
 * layout each gives way to 100vw. The min-height of 0 lets the card become lower than its content,
 * so that Body scrolls instead.
 */
const Card = styled('div', ownProps('size'))<CardProps>`
  position: relative;
  display: flex;
  flex-direction: column;
  width: ${({ size, theme }) => {
    if (!size) return 'auto'
    return size === 'full' ? `calc(100vw - ${space(5)({ theme })})` : `${windowSizes[size]}rem`
  }};
  max-width: 100%;
  min-height: 0;
  border-radius: ${radius()};
  overflow: ${({ isRaised }) => (isRaised ? 'visible' : 'hidden')};
  box-shadow: ${({ isRaised, theme }) => (isRaised ? shadow('card')({ theme }) : 'none')};
  background: ${surfaceBackground('Window')};
  color: ${themeColor('body')};
  font-family: ${fontFamily('body')}, sans-serif;
  font-size: ${fontSize(2)};
  font-weight: ${fontWeight('body')};
  text-align: left;
  transition: width 300ms ease-in-out;
  animation: ${enter} 200ms ease-out;

  ${mobileMedia} {
    width: 100vw;
    max-width: none;
    ${({ isInModal }) => isInModal && 'flex: 1 1 auto;'}
    border-radius: 0;
  }

  /* a long title scrolls, and leaves room for what it is about */
  ${veryLowMedia} {
    > header {
      max-height: 50%;
      overflow: auto;
    }
  }
`

interface BodyProps {
  /**
   * An inline-size container takes no width from its content, so a window without a size would
   * collapse; only a set size turns it on.
   */
  hasOwnWidth: boolean
  isInModal: boolean
}

/** On a page it hands the wheel on: browsers keep it from the page even where the content itself can't scroll. */
const Body = styled('div', ownProps())<BodyProps>`
  ${({ hasOwnWidth }) => hasOwnWidth && 'container-type: inline-size;'}
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-height: 0;
  overflow: auto;
  overscroll-behavior: ${({ isInModal }) => (isInModal ? 'contain' : 'auto')};
  color: ${themeColor('body')};

  ${flatMedia} {
    overscroll-behavior: auto;
  }
`
