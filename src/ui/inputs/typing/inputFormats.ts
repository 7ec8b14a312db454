import type { MaskitoMaskExpression, MaskitoOptions } from '@maskito/core'
import { readHourOfHalf } from './typedTime'

/** How a text is laid out while it is typed. */
export interface InputFormat {
  mask: MaskitoOptions
  /** The text without what the format put in. */
  strip: (text: string) => string
}

/** Groups of characters with blanks between them. */
export function createGroupFormat(lengths: readonly number[], { capitals = false } = {}): InputFormat {
  const groups = lengths.map((length): (RegExp | string)[] => Array(length).fill(/\S/))
  const mask: MaskitoMaskExpression = groups.flatMap((group, index) => (index ? [' ', ...group] : group))
  const dropMarks = (text: string) => text.replace(/[^\p{L}\d\s]/gu, '')
  return {
    mask: {
      mask,
      // "NL0033.10.264.B01" would lose its end, also when it comes as a whole
      preprocessors: [
        ({ elementState, data }, action) => ({
          elementState:
            action === 'validation'
              ? { ...elementState, value: dropMarks(elementState.value) }
              : elementState,
          data: dropMarks(data),
        }),
      ],
      postprocessors: capitals ? [(state) => ({ ...state, value: state.value.toUpperCase() })] : [],
    },
    strip: (text) => text.replace(/\s/g, ''),
  }
}

/** "5 pm", "5.30pm"; of "9am - 5pm" the first. */
const halfDayForm = /^\s*(0?[1-9]|1[0-2])[.:]?([0-5]\d)?\s*([ap])\.?m(?!\w)/i

/** The "05:30" or "17:" that a time with "am" or "pm" stands for. */
function readHalfDay(text: string): string | undefined {
  // "230" is laid out as "23:0" before its "pm" comes
  const written = text.replace(/^([1-9])(\d):(\d)(?=[ap])/i, '$1:$2$3')
  const [, hour, minutes = '', half] = halfDayForm.exec(written) ?? []
  return hour && half && `${readHourOfHalf(hour, half)}`.padStart(2, '0').concat(':', minutes)
}

/** Blanks, and the day in a cell of a sheet: "31-12-2026 08:30". */
const beforeTime = /^\s*(?:\d+[-/.]\d+[-/.]\d+[T,\s]+)?(?=\d)/

/** The "p" that was typed last, of "5pm": the mask keeps it out before its "m" comes. */
let lastHalf = ''

/**
 * What may be typed as it is, until it is clear which time it says: "8.5" is half past eight to some, "half 9" an hour
 * later in English than in Dutch.
 */
function findTimeMask(text: string): (RegExp | string)[] {
  // one letter before the digits is a slip of the finger, which the mask takes out
  if (/^h(?!\d)/i.test(text)) return [/h/i, /a/i, /l/i, /[fb]/i, ' ', /\d/, /\d/]
  return [/\d/, /\d/, /^\d\d[.,]/.test(text) ? /[.,]/ : ':', /\d/, /\d/]
}

/** Hours and minutes; "9:30" and "930" become "09:30", "5.30pm" becomes "17:30". An impossible time can be typed, and be seen as such. */
export const timeFormat: InputFormat = {
  mask: {
    mask: ({ value }) => findTimeMask(value),
    preprocessors: [
      ({ elementState, data: typed }, action) => {
        if (action !== 'insert') return { elementState }
        // the letter beside the zero: "1O:00" isn't one o'clock
        const data = typed.replace(/^o$/i, '0').replace(beforeTime, '')
        const { value, selection } = elementState
        const rest = value.slice(0, selection[0]) + value.slice(selection[1])
        const time = readHalfDay(rest + lastHalf + data)
        lastHalf = /^[ap]$/i.test(data) ? data : data === '.' ? lastHalf : ''
        if (time) return { elementState: { value: '', selection: [0, 0] }, data: time }
        if (!/^\d?$/.test(rest) || selection[0] < rest.length) return { elementState, data }
        // with one digit so far, what follows shows whether that was the whole hour
        const [text, hour, mark, minutes] = /^([3-9]|\d(?=\D))([.,]?)\D*(.*)$/s.exec(rest + data) ?? []
        if (!text || text === hour) return { elementState, data }
        return { elementState: { value: '', selection: [0, 0] }, data: `0${hour}${mark || ':'}${minutes}` }
      },
    ],
    postprocessors: [(state) => ({ ...state, value: state.value.replace(/^(\d\d)[.,](\d\d)$/, '$1:$2') })],
  },
  strip: (text) => text.replace(':', ''),
}

/** A time at which something ends: "24:00" is midnight too. */
export const endTimeFormat: InputFormat = {
  ...timeFormat,
  mask: {
    ...timeFormat.mask,
    postprocessors: [
      ...(timeFormat.mask.postprocessors ?? []),
      (state) => (state.value === '24:00' ? { ...state, value: '00:00' } : state),
    ],
  },
}
