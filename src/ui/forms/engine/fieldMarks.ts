import { createContext, type ReactNode, useCallback, useState } from 'react'

/** How a field's label and messages are tied to its input. */
export interface FieldMarks {
  inputId?: string
  labelId?: string
  /** Names the input where no label shows. */
  hiddenLabel?: string
  /** The ids of the field's messages. */
  describedBy?: string
  isInvalid: boolean
  /** Shows what is wrong with a text that is being typed, until the function that it gives is called. */
  showMistake?: (message: string) => () => void
}

/** Null where an input has no field around it; set to null around inputs that only help another one. */
export const FieldMarksContext = createContext<FieldMarks | null>(null)

/** The first mistake in what is being typed in a field, which may have several inputs. */
export function useShownMistake() {
  const [mistakes, setMistakes] = useState<readonly { message: string }[]>([])
  const showMistake = useCallback((message: string) => {
    const added = { message }
    setMistakes((shown) => [...shown, added])
    return () => setMistakes((shown) => shown.filter((mistake) => mistake !== added))
  }, [])
  return [mistakes[0]?.message, showMistake] as const
}

/**
 * What a refused form finds a field with a problem by, also in a part that is folded away. Where a field has no path,
 * what is typed wrong in it never becomes its error.
 */
export const markInvalid = (path: string, error: ReactNode, mistake: string | undefined) =>
  error || (mistake && !path) ? path : undefined
