import { useStore } from 'jotai'
import { useState } from 'react'
import { windowSizeAtom } from '@/core/layout/layoutState'
import { usePlainAtomValue } from '@/core/util/usePlainAtomValue'

export const breakpointNames = ['sm', 'md', 'lg', 'xl', 'xxl'] as const

export type Breakpoint = (typeof breakpointNames)[number]

/** The width at which each breakpoint ends, in pixels. */
const breakpointWidths: Record<Breakpoint, number> = {
  sm: 540,
  md: 1024,
  lg: 1400,
  xl: 1800,
  xxl: 3400,
}

export type BreakpointComparison = 'Below' | 'Above' | 'OrBelow' | 'OrAbove' | 'Exactly'

const positionOf = (name: Breakpoint) => breakpointNames.indexOf(name)

export const breakpointOfWidth = (width: number): Breakpoint =>
  breakpointNames.find((name) => width < breakpointWidths[name]) ?? 'xxl'

export function compareBreakpoints(
  current: Breakpoint,
  comparison: BreakpointComparison,
  given: Breakpoint,
): boolean {
  const difference = positionOf(current) - positionOf(given)
  switch (comparison) {
    case 'Below':
      return difference < 0
    case 'Above':
      return difference > 0
    case 'OrBelow':
      return difference <= 0
    case 'OrAbove':
      return difference >= 0
    default:
      return difference === 0
  }
}

export const useWindowSize = () => usePlainAtomValue(windowSizeAtom)

const useCurrentBreakpoint = (): Breakpoint => breakpointOfWidth(useWindowSize().width)

export const useBreakpoint = (comparison: BreakpointComparison, breakpoint: Breakpoint): boolean =>
  compareBreakpoints(useCurrentBreakpoint(), comparison, breakpoint)

/** A device without a mouse: it stays one, however large its screen. */
export const cannotHover = (): boolean => window.matchMedia(noHover).matches

/** The rule for the mobile layout. */
export function useIsTouchOrSmallScreen(): boolean {
  const [isTouch] = useState(cannotHover)
  const isSmall = useBreakpoint('OrBelow', 'md')
  return isTouch || isSmall
}

/** The same rule for event handlers: asked when something happens, it costs a long list nothing. */
export function useTouchOrSmallScreenCheck(): () => boolean {
  const store = useStore()
  return () =>
    cannotHover() || compareBreakpoints(breakpointOfWidth(store.get(windowSizeAtom).width), 'OrBelow', 'md')
}

export const isTouchDevice = (): boolean => 'ontouchstart' in document || navigator.maxTouchPoints > 0

/** Heads of CSS media rules. */
export const mediaFrom = (name: Breakpoint): string => {
  const before = breakpointNames[positionOf(name) - 1]
  // there is nothing below the smallest: its rule never applies
  return before ? `@media (min-width: ${breakpointWidths[before]}px)` : '@media not all'
}

export const mediaBelow = (name: Breakpoint): string => `@media (max-width: ${breakpointWidths[name]}px)`

export const mobileMedia = mediaBelow('md')

/**
 * A low window, as a laptop's is at twice the size, or one with large letters: what stands around a list there leaves
 * it no room. Beside the menu more stands around it.
 */
export const lowMedia = '@media (max-height: 30em), (min-width: 1024px) and (max-height: 34em)'

export const isLowWindow = (): boolean => window.matchMedia(lowMedia.replace('@media ', '')).matches

/** A window lower than the bars around a page, as a laptop's is at four times the size: there they scroll along. */
export const flatMedia = '@media (max-height: 300px) and (any-hover: hover)'

/** Beside another rule: with letters twice as large a laptop has no more room than a phone. */
export const orLargeLetters = ', (min-width: 1024px) and (max-width: 48em)'

/** So low, counted in lines of text, that neither a title nor buttons may hold on to their place. */
export const veryLowMedia = '@media (max-height: 20em)'

/** A phone with much larger letters: a long word hardly fits on a line. */
export const largeLettersOnPhoneMedia = '@media (max-width: 17em)'

export const desktopMedia = (name: Breakpoint = 'md') => mediaFrom(name)

/** Hover styles belong in here: a finger leaves them stuck. */
export const hoverMedia = '@media (hover: hover)'

const noHover = '(any-hover: none)'

/** Room for a finger belongs in here. */
export const touchMedia = `@media ${noHover}`
