/*
 * Wraps whatever its caller draws for an event group in a toggle button. Two hooks keyed by the
 * group's id supply the hover and selection state, which goes both to the button's own styles and
 * to the `children` function, so frame and content react alike.
 */
import styled from '@emotion/styled'
import type { MouseEvent, ReactNode } from 'react'
import { useSelectionItem } from '../../selection/useSelectionItem'
import {
  borderLine,
  colorAlpha,
  contrastColor,
  ownProps,
  radius,
  shadow,
  type Themed,
  themeColor,
} from '../../theme/styles'
import { useCalendar } from '../context'
import { useHoverState } from '../useHoverState'
import type { CalendarEventGroup } from './calendarEvent'

interface CardState {
  isHovering: boolean
  isSelected: boolean
}

interface EventGroupCardProps {
  group: CalendarEventGroup
  children: (state: CardState) => ReactNode
}

/** The card of an event group: all its parts light up together, and a click selects the group. */
export function EventGroupCard({ group, children }: EventGroupCardProps) {
  const { onDoubleClick } = useCalendar()
  const { isSelected, pointerEventHandlers } = useSelectionItem(group.id)
  const { isHovering, onMouseEnter, onMouseLeave } = useHoverState({
    groupKey: 'calendar-event-hover',
    key: group.id,
  })

  // Passes on the records of the whole group, whichever of its parts was double-clicked.
  function handleDoubleClick(event: MouseEvent) {
    event.preventDefault()
    onDoubleClick?.(group.records)
  }

  // The selection's handlers are spread last, so they win over a handler of the same name above
  // them. Without an `onDoubleClick` in the calendar no listener is attached.
  return (
    <Card
      type="button"
      aria-pressed={isSelected}
      isHovering={isHovering}
      isSelected={isSelected}
      onMouseEnter={onMouseEnter}
      onMouseLeave={onMouseLeave}
      onDoubleClick={onDoubleClick && handleDoubleClick}
      {...pointerEventHandlers}
    >
      {children({ isHovering, isSelected })}
    </Card>
  )
}

/**
 * Selection goes before hovering, so a selected card looks the same under the mouse. The gradients
 * are a `background-image` over the card's `background-color`, which shows through the faint ones
 * at 0.2 and 0.05.
 */
function lookStyle({ isSelected, isHovering, theme }: CardState & Themed): string {
  const gradient = (from: string, to: string) => `background-image: linear-gradient(-15deg, ${from}, ${to});`
  if (isSelected) {
    return `color: ${contrastColor('primary')({ theme })};
      ${gradient(themeColor('primary', '300')({ theme }), themeColor('primary', '700')({ theme }))}`
  }
  const faint = (alpha: number) => colorAlpha('primary', alpha)({ theme })
  return isHovering ? gradient(faint(0.2), faint(0.05)) : ''
}

const Card = styled('button', ownProps())<CardState>`
  position: relative;
  display: flex;
  flex-direction: column;
  height: 100%;
  overflow: hidden;
  border: ${borderLine};
  border-radius: ${radius()};
  background-color: ${themeColor('windowBackground')};
  box-shadow: ${shadow()};
  font: inherit;
  text-align: left;
  white-space: nowrap;
  user-select: none;
  cursor: pointer;
  ${lookStyle}
`
