import type { FieldErrors, FieldHold } from './form'

/** The fields whose values can't be sent yet, by path. */
export function createFieldHolds() {
  const holds = new Map<string, FieldHold>()
  let proceed: ((isReady: boolean) => void) | undefined
  const isBusy = () => [...holds.values()].includes('busy')

  return {
    hold(path: string, hold: FieldHold | undefined): void {
      if (hold) holds.set(path, hold)
      else holds.delete(path)
      if (!isBusy()) proceed?.(true)
    },
    release(path: string): void {
      const hold = holds.get(path)
      holds.delete(path)
      if (hold === 'busy') proceed?.(false)
    },
    isBusy,
    /** Gives whether all fields have ended their work. */
    wait: () =>
      new Promise<boolean>((resolve) => {
        proceed = resolve
      }),
    listErrors: (): FieldErrors =>
      Object.fromEntries(
        Array.from(holds).flatMap(([path, hold]) => (hold === 'busy' ? [] : [[path, [hold]]])),
      ),
  }
}

export type FieldHolds = ReturnType<typeof createFieldHolds>
