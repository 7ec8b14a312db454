import styled from '@emotion/styled'
import { type ReactNode, useId, useState } from 'react'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { hoverMedia, touchMedia } from '@/ui/layout/breakpoints'
import { SmallSelectsProvider } from '@/ui/select/SmallSelects'
import {
  borderLine,
  fontFamily,
  fontSize,
  fontWeight,
  ownProps,
  readableColor,
  space,
  surfaceBackground,
} from '@/ui/theme/styles'

interface PlanningPanelProps {
  title: ReactNode
  icon?: IconName
  /** Turns in place of the icon. */
  isLoading?: boolean
  /** The least height of the content, in pixels. */
  contentHeight?: number
  children?: ReactNode
}

/** A part of the column beside a board, which folds away under its title. */
export function PlanningPanel({
  title,
  icon,
  isLoading = false,
  contentHeight,
  children,
}: PlanningPanelProps) {
  const [isCollapsed, setIsCollapsed] = useState(false)
  const bodyId = useId()
  const shownIcon = isLoading ? 'circle-notch' : icon
  return (
    <SmallSelectsProvider>
      <section>
        <Head
          type="button"
          aria-expanded={!isCollapsed}
          aria-controls={bodyId}
          onClick={() => setIsCollapsed(!isCollapsed)}
        >
          {shownIcon && <IconGlyph icon={shownIcon} spin={isLoading} fixedWidth />}
          <Title>{title}</Title>
          <Chevron>
            <IconGlyph icon="chevron-down" />
          </Chevron>
        </Head>
        <Body id={bodyId} hidden={isCollapsed} minHeight={contentHeight}>
          {!isCollapsed && children}
        </Body>
      </section>
    </SmallSelectsProvider>
  )
}

const Head = styled.button`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  width: 100%;
  padding: ${space(2, 3)};
  border: none;
  border-top: ${borderLine};
  background: ${surfaceBackground()};
  color: ${readableColor('muted')};
  font-family: ${fontFamily('body')};
  font-size: ${fontSize(0)};
  font-weight: ${fontWeight('bold')};
  text-align: left;
  text-transform: uppercase;
  cursor: pointer;

  ${hoverMedia} {
    &:hover {
      color: ${readableColor('body')};
    }
  }

  ${touchMedia} {
    min-height: 44px;
  }
`

const Title = styled.span`
  flex: 1;
  min-width: 0;
`

const Chevron = styled.span`
  transition: transform 150ms;

  [aria-expanded='false'] > & {
    transform: rotate(-90deg);
  }
`

const Body = styled('div', ownProps())<{ minHeight?: number }>`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  min-height: ${({ minHeight }) => (minHeight === undefined ? 'auto' : `${minHeight}px`)};
  padding: ${space(3)};
  font-size: ${fontSize(1)};

  &[hidden] {
    display: none;
  }
`
