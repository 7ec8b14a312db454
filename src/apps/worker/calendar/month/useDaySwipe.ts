import { type PointerEvent, useRef } from 'react'

interface Press {
  startX: number
  /** The day that was pressed: chosen once it is sure that the finger doesn't go on. */
  date?: Date
}

/** Pixels from which a move sideways turns the page. */
const swipeLength = 50

interface DaySwipeOptions {
  /** 1 goes forward, -1 back. */
  onStep: (direction: 1 | -1) => void
  onSelectDate: (date: Date) => void
}

/** Tells a press on a day of a calendar from a swipe that begins there. */
export function useDaySwipe({ onStep, onSelectDate }: DaySwipeOptions) {
  const press = useRef<Press | null>(null)
  const forget = () => {
    press.current = null
  }
  return {
    /** For the calendar: the keyboard chooses a day at once. */
    selectDate([date]: readonly Date[]) {
      if (press.current) press.current.date = date
      else if (date) onSelectDate(date)
    },
    /** For the box around it. */
    swipeHandlers: {
      onPointerDownCapture({ clientX }: PointerEvent) {
        press.current = { startX: clientX }
      },
      onPointerUp({ clientX }: PointerEvent) {
        const { startX = clientX, date } = press.current ?? {}
        forget()
        const distance = clientX - startX
        if (Math.abs(distance) > swipeLength) onStep(distance > 0 ? -1 : 1)
        else if (date) onSelectDate(date)
      },
      onPointerCancel: forget,
      onPointerLeave: forget,
    },
  }
}
