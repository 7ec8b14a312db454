import { minBy } from 'es-toolkit/array'
import { type FocusEvent, type KeyboardEvent, useRef, useState } from 'react'
import { arrowSteps } from '../../grid/arrowSteps'

const listShifts = (row: Element) => [...row.querySelectorAll<HTMLElement>('button')]

/** Of the shifts in the rows of an element, the Tab key reaches one, and the arrow keys go on from there. */
export function useShiftStops() {
  const last = useRef<HTMLElement>(null)
  const [isWithin, setIsWithin] = useState(false)

  function handleFocus({ currentTarget, target }: FocusEvent<HTMLElement>) {
    setIsWithin(true)
    if (target === currentTarget) {
      const stop = last.current?.isConnected ? last.current : listShifts(target)[0]
      // a press beside the shifts stays where it is
      if (!target.matches(':active')) stop?.focus()
      return
    }
    last.current = target
    // a pane without any stop would become one itself
    target.tabIndex = 0
  }

  function handleBlur({ currentTarget, target, relatedTarget }: FocusEvent<HTMLElement>) {
    if (target !== currentTarget) target.tabIndex = -1
    if (!currentTarget.contains(relatedTarget)) setIsWithin(false)
  }

  function handleKeyDown(event: KeyboardEvent<HTMLElement>) {
    const step = arrowSteps[event.key]
    const { target, currentTarget } = event
    if (!step || !(target instanceof HTMLElement)) return
    const rows = [...currentTarget.children].map(listShifts).filter((shifts) => shifts.length)
    const row = rows.findIndex((shifts) => shifts.includes(target))
    const shifts = rows[row + step.row]
    if (row < 0) return
    event.preventDefault()
    const { left } = target.getBoundingClientRect()
    const next = step.column
      ? shifts?.[shifts.indexOf(target) + step.column]
      : minBy(shifts ?? [], (shift) => Math.abs(shift.getBoundingClientRect().left - left))
    next?.focus()
  }

  return {
    // while the focus is within, going back leads out
    tabIndex: isWithin ? -1 : 0,
    onFocus: handleFocus,
    onBlur: handleBlur,
    onKeyDown: handleKeyDown,
  }
}
