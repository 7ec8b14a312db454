import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { lowMedia, touchMedia, useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { growsOnPaper, heightOnScreen } from '@/ui/layout/printing'
import { useElementSize } from '@/ui/layout/useElementSize'
import { ownProps } from '@/ui/theme/styles'
import { showWholeList } from './showWholeList'

interface ResponsiveSwitchProps {
  mobile: ReactNode
  desktop: ReactNode
  force?: 'mobile' | 'desktop'
  /** As high as its content. */
  inline?: boolean
  /** For a long list between other content. */
  height?: string
}

/** The width from which there is room for the wide form, in pixels. */
const desktopWidth = 600

/** Shows the form that fits the room it has, however wide the window is; none while it has no room at all. */
export function ResponsiveSwitch({ mobile, desktop, force, inline = false, height }: ResponsiveSwitchProps) {
  const { ref, size } = useElementSize()
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const isNarrow = size ? size.width < desktopWidth : isTouchOrSmall
  const form = force ?? (isNarrow ? 'mobile' : 'desktop')
  return (
    <Column
      ref={ref}
      className={inline ? `${form} inline` : form}
      isInline={inline}
      // cards take the height that there is, also on paper
      height={height && form === 'desktop' ? heightOnScreen(height) : height}
      onWheel={inline ? undefined : showWholeList}
    >
      {size?.width === 0 ? null : form === 'mobile' ? mobile : desktop}
    </Column>
  )
}

const Column = styled('div', ownProps('height'))<{ isInline: boolean; height?: string }>`
  flex: ${({ isInline, height }) => (isInline || height ? 'none' : '1 1 0')};
  height: ${({ height }) => height};
  align-self: stretch;
  display: flex;
  flex-direction: column;
  min-width: 0;
  min-height: 0;
  overflow: ${({ isInline }) => (isInline ? 'visible' : 'hidden')};
  ${({ isInline }) => isInline && growsOnPaper}

  /* what is around it scrolls away */
  ${lowMedia} {
    min-height: ${({ isInline }) => (isInline ? 0 : 'min(18rem, 100%)')};

    /* on a phone held sideways the head and foot of a table would leave a single row */
    ${touchMedia} {
      &.desktop:not(.inline) {
        min-height: 18rem;
      }
    }
  }
`
