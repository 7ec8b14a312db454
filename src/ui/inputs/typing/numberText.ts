import type { MaskitoOptions } from '@maskito/core'
import { formatNumber, type NumberSeparators } from '@/core/numbers/format'

export interface NumberBounds {
  min?: number
  max?: number
  step?: number
}

export interface NumberLimits extends Pick<NumberBounds, 'min' | 'max'> {
  /** The number of decimals. */
  precision?: number
}

const keepWithin = (value: number, { min = -Infinity, max = Infinity }: NumberBounds): number =>
  Math.max(min, Math.min(max, value))

const countDecimals = (value: number) => {
  const [digits = '', exponent = '0'] = `${value}`.split('e')
  return Math.max(0, (digits.split('.')[1]?.length ?? 0) - Number(exponent))
}

/** One step up or down from any number. */
export function addStep(value: number, direction: 1 | -1, bounds: NumberBounds): number {
  const { step = 1 } = bounds
  // 0.1 + 0.2 isn't quite 0.3
  const decimals = Math.max(countDecimals(value), countDecimals(step))
  return keepWithin(Number((value + direction * step).toFixed(decimals)), bounds)
}

/** One step up or down, to a whole multiple of the step and within the bounds. */
export function stepNumber(value: number, direction: 1 | -1, bounds: NumberBounds): number {
  const { step = 1 } = bounds
  const multiple = Math.round(Number(((value + direction * step) / step).toFixed(9))) * step
  return keepWithin(Number(multiple.toFixed(countDecimals(step))), bounds)
}

/** The number as it stands in an input: without thousands separators. */
export function writeNumber(value: number | null | undefined, precision?: number): string {
  if (value === null || value === undefined || Number.isNaN(value)) return ''
  return formatNumber(value, precision === undefined ? `0.[${'0'.repeat(12)}]` : `0.${'0'.repeat(precision)}`)
}

/**
 * The number that a text stands for, in any way of writing: "1.234,50", "1,234.50" and "1 234,5" are the same. A
 * lone mark before three digits is that of thousands when it is so in this language. Null for no text, and
 * nothing for a text that isn't a number. With fewer than three decimals allowed, "1,250" may well be 1250: it is
 * to be corrected.
 */
export function readNumber(
  text: string,
  { thousands }: NumberSeparators,
  precision = Infinity,
): number | null | undefined {
  const [, sign, written = ''] = /^\s*([-−]?)\s*(.*?)\s*$/s.exec(text) ?? []
  if (!written && !sign) return null
  const [, mark = '', rest = ''] =
    /^[1-9]\d{0,2}([.,'’\s])\d{3}((?:\1\d{3})*(?:(?!\1)[.,]\d*)?)$/.exec(written) ?? []
  const isGrouped = mark && (rest || !/[.,]/.test(mark) || mark === thousands)
  if (mark && !isGrouped && precision < 3) return undefined
  const digits = isGrouped ? written.replaceAll(mark, '') : written
  if (!/^(?:\d+[.,]?\d*|[.,]\d+)$/.test(digits)) return undefined
  return Number(`${sign && '-'}${digits.replace(',', '.')}`)
}

/** The same for a number of minutes, which may also be written in hours: "1:30" is 90, "1:" is 60. */
export const readMinutes: typeof readNumber = (text, ...options) => {
  const [, hours, minutes = ''] = /^\s*(\d+)\s*:\s*([0-5]\d)?\s*\.?$/.exec(text) ?? []
  return hours ? Number(hours) * 60 + Number(minutes) : readNumber(text, ...options)
}

export type NumberProblem = 'format' | 'whole' | 'too-low' | 'too-high'

/** Why a typed number can't be taken as it is; nothing when it can. */
export function findNumberProblem(
  number: number | null | undefined,
  { min = -Infinity, max = Infinity, precision = Infinity }: NumberLimits,
): NumberProblem | undefined {
  if (number === null) return undefined
  if (number === undefined || countDecimals(number) > precision) return precision ? 'format' : 'whole'
  if (number < min) return 'too-low'
  return number > max ? 'too-high' : undefined
}

/**
 * The text without what is around its number, such as "€" or "per uur". What stands between its digits stays, to be
 * corrected: "26;50" isn't 2650, nor "2x 125" 2125. Only the letter O is taken for the zero beside it on the keyboard.
 */
function keepNumber(text: string, others: RegExp): string {
  const written = text.replace(
    /([\d.,])(o+)(?!\p{L})/giu,
    (_, before, letters) => before + '0'.repeat(letters.length),
  )
  return written.replace(others, (part, at: number) => {
    const [before, after] = [written.slice(0, at), written.slice(at + part.length)]
    // the hyphen of "woon-werk" is no minus
    const minus = /^[-−]|[-−](?!\p{L})/u.exec(part)?.[0] ?? ''
    if (!/\d/.test(before)) return /^[-−]/.test(before.trim()) ? '' : minus
    // after "1:" the word for an hour goes on
    return /^[.,]|\d/.test(after) && !/:\D*$/.test(before) ? part : ''
  })
}

/** The first letter of "h", "hour", "heure", "uur" or "Std." after a number. */
const hourUnit = /^(\s*\d{1,2}\s*)(?:[hu]|s(?=t|$))/i

/** What a point belongs to, as in "min." and "p.u."; a letter right after a digit is a slip. */
const abbreviation = /[\s\p{L}.]\p{L}$/u

/** Of two cells of a sheet the input would make one number: it drops line ends, and takes a tab for a blank. */
const betweenCells = /(\d)\D*[\t\r\n]\D*(?=\d)/g

/**
 * Bookkeeping programs write the minus of an amount after it, "250,00-", or as brackets, "€ (250,00)". In "7,-" it stands
 * for the cents, and after a blank it is one only behind cents.
 */
const putMinusFirst = (text: string) =>
  text
    .replace(/^[\s€$£]*\(([\s€$£]*\d[\d.,'’\s]*)\)\s*$/, '-$1')
    .replace(/([.,]\d\d)\s+([-−]\s*)$/, '$1$2')
    .replace(/(\d(?:[\d.,'’\s]*\d)?)[-−]\s*$/, '-$1')

/** Keeps all but numbers out of one input; "€ 12" is pasted as "12". Minutes may be written as hours: "1:30", "1h". */
export function createNumberMask(isMinutes = false): MaskitoOptions {
  // with the marks of "p.u." and "l’heure", which are none of a number; "1½" isn't 1
  const others = isMinutes ? /(?:[^\d¼-¾.,:'’\s](?:[.'’](?!\d))?)+/g : /(?:[^\d¼-¾.,'’\s](?:[.'’](?!\d))?)+/g
  const readHours = (text: string) => (isMinutes ? text.replace(hourUnit, '$1:') : text)
  /** What was typed after a text and is kept out of it, until more follows. */
  let slip: { after: string; typed: string } | undefined
  return {
    plugins: [
      (element) => {
        const forgetSlip = () => {
          slip = undefined
        }
        element.addEventListener('blur', forgetSlip)
        return () => element.removeEventListener('blur', forgetSlip)
      },
    ],
    // anything goes that is left of what is typed
    mask: /^/,
    preprocessors: [
      ({ elementState, data }, action) => {
        const { value, selection } = elementState
        // a browser's own suggestion comes as a whole new text
        if (action === 'validation') {
          return {
            elementState: { ...elementState, value: keepNumber(readHours(value), others).trimStart() },
          }
        }
        if (action !== 'insert') return { elementState }
        const before = value.slice(0, selection[0])
        const last = slip?.after === before ? slip.typed : ''
        // a comma was meant in its place; all else goes on from it: the "o" of "17euro" is no zero
        const isMeant = /^[.,]/.test(data) && !(data === '.' && abbreviation.test(before + last))
        const slipped = isMeant ? '' : last
        const typed = slipped + putMinusFirst(data.replace(betweenCells, '$1;'))
        const kept = keepNumber(readHours(before + typed), others).slice(before.length)
        // the blank in "2x 125" goes with what stands before it
        const added = slipped && !kept.trim() ? '' : kept
        slip = { after: before, typed: added ? '' : typed }
        // the blank in "half uur" isn't to empty a selected number
        return { elementState, data: before && data.length === 1 ? added : added.trim() }
      },
    ],
  }
}
