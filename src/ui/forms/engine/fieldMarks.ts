import { createContext } from 'react'

/** How a field's label and messages are tied to its input. */
export interface FieldMarks {
  inputId?: string
  labelId?: string
  /** Names the input where no label shows. */
  hiddenLabel?: string
  /** The ids of the field's messages. */
  describedBy?: string
  isInvalid: boolean
  /** Shows what is wrong with a text that is being typed, until it gets nothing. */
  showMistake?: (message: string | undefined) => void
}

/** Null where an input has no field around it; set to null around inputs that only help another one. */
export const FieldMarksContext = createContext<FieldMarks | null>(null)
