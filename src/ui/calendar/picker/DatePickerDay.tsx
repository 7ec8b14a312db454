import styled from '@emotion/styled'
import type { DOMAttributes, ReactNode, SyntheticEvent } from 'react'
import { AmsterdamDate } from '@/core/dates/amsterdamDate'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { hoverMedia } from '../../layout/breakpoints'
import { Tooltip } from '../../overlays/Tooltip'
import { RouterLink } from '../../primitives/RouterLink'
import {
  colorAlpha,
  contrastColor,
  fontSize,
  fontWeight,
  ownProps,
  radius,
  readableColor,
  solidColor,
  themeColor,
} from '../../theme/styles'
import type { DisabledDateMessage } from '../context'
import type { DayComponentProps } from '../month/dayComponent'
import { type DayState, dayClassName } from '../month/dayState'

type HandlerName = Extract<keyof DOMAttributes<HTMLElement>, `on${string}`>

type DayHandlers = {
  [Name in HandlerName]?: (date: Date, dayState: DayState, event: SyntheticEvent) => void
}

interface DatePickerDayProps extends Partial<Omit<DayComponentProps, 'date'>>, DayHandlers {
  date: Date
}

/** A day to pick. Each handler that it gets is told which day it is. */
export function DatePickerDay({
  date,
  dayState = {},
  availableWidth,
  availableHeight,
  events: _events,
  disabledDateMessage,
  disabledDateUri,
  ...handlers
}: DatePickerDayProps) {
  const { hasOptation, hasBooking, hasDeclaredShift } = dayState
  const day = (
    <Day
      className={dayClassName(date, dayState)}
      style={{ width: availableWidth, height: availableHeight }}
      {...bindHandlers(handlers, date, dayState)}
    >
      <span className="number">
        {new AmsterdamDate(date).getDate()}
        <span className="dots">
          {hasOptation && <Dot color="secondary" />}
          {(hasDeclaredShift || hasBooking) && <Dot color="success" />}
        </span>
      </span>
    </Day>
  )
  if (!dayState.isDisabled || !disabledDateMessage) return day
  return (
    <DisabledDay message={disabledDateMessage} uri={disabledDateUri}>
      {day}
    </DisabledDay>
  )
}

const bindHandlers = (handlers: DayHandlers, date: Date, dayState: DayState) =>
  Object.fromEntries(
    Object.entries(handlers).map(([name, handler]) => [
      name,
      (event: SyntheticEvent) => handler(date, dayState, event),
    ]),
  )

interface DisabledDayProps {
  message: DisabledDateMessage
  uri?: string
  children: ReactNode
}

/** Says why the day can't be picked. A click keeps the message, which leads on: what was picked isn't lost by it. */
function DisabledDay({ message, uri, children }: DisabledDayProps) {
  const tooltip = typeof message === 'string' ? { label: message } : message
  if (!uri) return <Tooltip {...tooltip} trigger={children} />
  const { label = tooltip.title, ...rest } = tooltip
  return (
    <Tooltip
      {...rest}
      triggerType="both"
      closeOnClick={false}
      label={<MessageLink to={uri}>{label}</MessageLink>}
      trigger={children}
    />
  )
}

const MessageLink = styled(RouterLink)`
  text-decoration: underline;
`

const Dot = styled('span', ownProps('color'))<{ color: ThemeColorName }>`
  width: 5px;
  height: 5px;
  border-radius: ${radius('full')};
  background: ${({ color, theme }) => themeColor(color)({ theme })};
  forced-color-adjust: none;
`

const Day = styled.div`
  display: flex;
  align-items: center;
  justify-content: center;
  print-color-adjust: exact;

  > .number {
    position: relative;
    display: flex;
    align-items: center;
    justify-content: center;
    width: 38px;
    height: 38px;
    border: 2px solid transparent;
    border-radius: ${radius('full')};
    font-size: ${fontSize(2)};
  }

  .dots {
    position: absolute;
    bottom: 2px;
    display: flex;
    gap: 2px;
  }

  ${hoverMedia} {
    &:hover > .number {
      background: ${colorAlpha('body', 0.08)};
    }
  }

  &.isOutsideView > .number {
    color: ${readableColor('muted')};
  }

  &.isToday > .number {
    color: ${readableColor('secondary')};
    font-weight: ${fontWeight('bold')};
  }

  &.isAvailable > .number {
    border: 2px dotted ${colorAlpha('success', 0.5)};
  }

  &.isUnavailable > .number {
    border: 2px dotted ${colorAlpha('danger', 0.5)};
  }

  &.isHovering > .number {
    background: ${colorAlpha('primary', 0.25)};
  }

  &.isSelected:not(.isOutsideView) > .number {
    background: ${solidColor('primary')};
    color: ${contrastColor('primary')};
    forced-color-adjust: none;

    .dots > * {
      box-shadow: 0 0 0 1px ${contrastColor('primary')};
    }
  }

  &.isSelected.isOutsideView > .number {
    border: 2px solid ${themeColor('primary')};
  }

  /* what a drag is about to remove */
  &.isSelected.isHovering > .number {
    opacity: 0.5;
  }

  &.isDisabled {
    opacity: 0.3;
    pointer-events: none;
  }
`
