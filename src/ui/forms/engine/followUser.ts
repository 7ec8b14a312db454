import { isEqual } from 'es-toolkit'
import type { FieldHolds } from './fieldHolds'

/** Whatever someone does to change a value begins with one of these. */
const acts = ['pointerdown', 'pointerup', 'click', 'keydown', 'input', 'drop'] as const

/**
 * Tells whether the user changes a form's data from here on. What the app itself changes in it, as when the
 * saved record comes back, doesn't count.
 */
export function followUser(read: () => unknown, fieldHolds: FieldHolds) {
  let hasChanged = false
  let hasTyped = false
  let before: { data: unknown } | undefined

  function compare() {
    if (before && !hasChanged) hasChanged = !isEqual(read(), before.data)
    // what an input still works out, as an address, comes into the data later
    if (!fieldHolds.isHolding()) before = undefined
  }

  function handleAct(event: Event) {
    compare()
    hasTyped ||= event.type === 'input'
    before ??= { data: read() }
    // by then the act has had its effect
    setTimeout(compare)
  }

  for (const act of acts) globalThis.addEventListener?.(act, handleAct, true)
  return {
    hasChanges() {
      compare()
      before ??= { data: read() }
      fieldHolds.takeOver()
      compare()
      // a text that isn't a value yet
      return (
        hasChanged || (hasTyped && (fieldHolds.isBusy() || Object.keys(fieldHolds.listErrors()).length > 0))
      )
    },
    stop() {
      for (const act of acts) globalThis.removeEventListener?.(act, handleAct, true)
    },
  }
}
