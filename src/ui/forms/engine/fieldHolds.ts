import { isEqual } from 'es-toolkit'
import type { FieldErrors, FieldHold } from './form'

interface HeldField {
  path: string
  hold: FieldHold
}

/** What keeps the form's data from being what the user sees, by the input that holds it. */
export function createFieldHolds() {
  const holds = new Map<string, HeldField>()
  let proceed: ((isReady: boolean) => void) | undefined
  const isBusy = () => [...holds.values()].some(({ hold }) => hold === 'busy')

  return {
    /** Gives what the input said until then. */
    hold(input: string, path: string, hold: FieldHold | undefined): FieldHold | undefined {
      const previous = holds.get(input)?.hold
      if (hold) holds.set(input, { path, hold })
      else holds.delete(input)
      if (!isBusy()) proceed?.(true)
      return previous
    },
    /** Gives what the input held until then. */
    release(input: string): HeldField | undefined {
      const held = holds.get(input)
      holds.delete(input)
      if (held?.hold === 'busy') proceed?.(false)
      return held
    },
    isBusy,
    /** Whether any field keeps the data from being what the user sees. */
    isHolding: () => holds.size > 0,
    /** Gives whether all fields have ended their work. */
    wait: () =>
      new Promise<boolean>((resolve) => {
        proceed = resolve
      }),
    /** Puts into the data what was typed but not confirmed. */
    takeOver(): void {
      for (const [input, { hold }] of [...holds]) {
        if (typeof hold !== 'function') continue
        holds.delete(input)
        hold()
      }
    },
    listErrors(): FieldErrors {
      const errors: FieldErrors = {}
      for (const { path, hold } of holds.values()) {
        if (typeof hold !== 'object') continue
        const others = errors[path] ?? []
        // a field and its input may say the same
        if (!others.some((other) => isEqual(other, hold))) errors[path] = [...others, hold]
      }
      return errors
    },
  }
}

export type FieldHolds = ReturnType<typeof createFieldHolds>
