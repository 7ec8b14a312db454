import styled from '@emotion/styled'
import { type ReactNode, useContext, useId, useLayoutEffect, useRef, useState } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { BelowHeading } from '@/ui/primitives/text/headingLevel'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { ActionIconButton } from '../actions/ActionIconButton'
import type { Action } from '../actions/action'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { mediaFrom } from '../layout/breakpoints'
import {
  ownProps,
  radius,
  readableColor,
  type SpaceValue,
  space,
  spaceProp,
  surfaceBackground,
  type Themed,
} from '../theme/styles'
import { ProgressBar } from '../windows/ProgressBar'
import { DashboardGridContext } from './context'

/** Per cent of the grid's width on middle and on wide screens; on small ones every card takes it all. */
const cardWidths = {
  extraSmall: [50, 17],
  small: [50, 33],
  medium: [100, 50],
  large: [100, 67],
  fullWidth: [100, 100],
} as const

interface DashboardGridItemProps {
  title?: string
  /** After the title, in parentheses. */
  count?: number | null
  /** Of the header. */
  color?: ThemeColorName
  icon?: IconName
  size?: keyof typeof cardWidths
  collapsible?: boolean
  collapsedInitially?: boolean
  /** Shows a grip. */
  draggable?: boolean
  isLoading?: boolean
  /** The card's place in the order; by default it comes last. */
  index?: number
  actions?: readonly Action[]
  /** Without background. */
  basic?: boolean
  /** Without padding around the body. */
  unpadded?: boolean
  padding?: SpaceValue
  children?: ReactNode
}

/** A card of a dashboard. */
export function DashboardGridItem({
  size = 'medium',
  collapsible = false,
  collapsedInitially = false,
  isLoading,
  index,
  basic,
  unpadded,
  padding = unpadded ? 0 : 3,
  children,
  ...header
}: DashboardGridItemProps) {
  const [isCollapsed, setIsCollapsed] = useState(collapsible && collapsedInitially)
  const place = useGridPlace(index)
  const toggle = collapsible ? () => setIsCollapsed(!isCollapsed) : undefined
  return (
    <Place ref={place} size={size} data-sort-order={index} data-key={useId()}>
      <Card isBasic={basic} aria-label={header.title}>
        {isLoading && <ProgressBar positionAbsolute />}
        <CardHeader {...header} isCollapsed={isCollapsed} onToggle={toggle} />
        {!isCollapsed && (
          <Body padding={padding}>
            <BelowHeading hasHeading={Boolean(header.title)}>{children}</BelowHeading>
          </Body>
        )}
      </Card>
    </Place>
  )
}

/** Hands the card's element to the grid for as long as it is there. */
function useGridPlace(index: number | undefined) {
  const engine = useContext(DashboardGridContext)
  const place = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const element = place.current
    if (!element || !engine) return
    engine.add(element, index)
    return () => engine.remove(element)
  }, [engine, index])
  return place
}

interface CardHeaderProps
  extends Pick<DashboardGridItemProps, 'title' | 'count' | 'color' | 'icon' | 'draggable' | 'actions'> {
  isCollapsed: boolean
  /** Absent when the card can't collapse. */
  onToggle?: () => void
}

function CardHeader({
  title,
  count,
  color = 'primary',
  icon,
  draggable,
  actions = [],
  isCollapsed,
  onToggle,
}: CardHeaderProps) {
  if (!icon && !title && !draggable && !onToggle && !actions.length) return null
  return (
    <Header>
      <PlainHeading
        element="h4"
        icon={icon}
        color={color}
        count={count}
        onClick={onToggle}
        aria-expanded={onToggle && !isCollapsed}
      >
        {title}
      </PlainHeading>
      {onToggle && (
        // the title does the same for the keyboard
        <Chevron type="button" tabIndex={-1} aria-hidden isOpen={!isCollapsed} onClick={onToggle}>
          <IconGlyph icon="chevron-right" />
        </Chevron>
      )}
      {actions.map((action, position) => (
        <ActionIconButton key={action.key ?? position} action={action} size="small" />
      ))}
      {draggable && (
        <Grip className="drag-handle">
          <IconGlyph icon="grip-horizontal" />
        </Grip>
      )}
    </Header>
  )
}

const Place = styled('div', ownProps('size'))<{ size: keyof typeof cardWidths }>`
  position: absolute;
  top: 0;
  left: 0;
  width: 100%;
  /* large letters put fewer cards in a row */
  min-width: min(100%, 11rem);
  padding: ${({ theme }: Themed) => theme.space[2]! / 2}rem;
  transition: width 100ms ease-in-out;

  ${mediaFrom('md')} {
    width: ${({ size }) => cardWidths[size][0]}%;
  }

  ${mediaFrom('lg')} {
    width: ${({ size }) => cardWidths[size][1]}%;
  }
`

const Card = styled('section', ownProps())<{ isBasic?: boolean }>`
  position: relative;
  overflow: hidden;
  border-radius: ${radius()};
  ${({ isBasic, theme }) => !isBasic && `background: ${surfaceBackground()({ theme })};`}
`

const Header = styled.header`
  display: flex;
  align-items: center;
  gap: ${space(1)};
  min-height: 3.25rem;
  padding: ${space(0, 3)};

  > div:first-of-type {
    flex: 1 1 auto;
    min-width: 0;
  }
`

const Chevron = styled('button', ownProps())<{ isOpen: boolean }>`
  padding: ${space(2)};
  color: ${readableColor('muted')};
  cursor: pointer;

  svg {
    transform: rotate(${({ isOpen }) => (isOpen ? 90 : 0)}deg);
    transition: transform 150ms;
  }
`

const Grip = styled.span`
  color: ${readableColor('muted')};
  cursor: move;
`

const Body = styled('div', ownProps())<{ padding: SpaceValue }>`
  container-type: inline-size;
  min-height: 80px;
  padding: ${spaceProp('padding')};
`
