import type { MaskitoOptions } from '@maskito/core'
import { formatNumber, type NumberSeparators } from '@/core/numbers/format'

export interface NumberBounds {
  min?: number
  max?: number
  step?: number
}

export const keepWithin = (value: number, { min = -Infinity, max = Infinity }: NumberBounds): number =>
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

/** The number that a text in an input stands for; null while it has no digits. */
export function readNumber(text: string, { decimal }: NumberSeparators): number | null {
  return /\d/.test(text) ? Number(text.replace(decimal, '.')) : null
}

/**
 * A number from elsewhere as it stands in an input: "€ 1.234,50" and "1,234.50" are the same. A lone
 * separator is that of thousands only when it is so in this language and parts threes.
 */
export function cleanNumber(text: string, { thousands, decimal }: NumberSeparators): string {
  const marks = text.match(/[.,]/g) ?? []
  const last = marks.at(-1)
  const isRepeated = marks.length > 1 && marks.every((mark) => mark === last)
  const isGrouped = last === thousands && /^\D*\d{1,3}[.,]\d{3}\D*$/.test(text)
  const decimalPosition = last === undefined || isRepeated || isGrouped ? text.length : text.lastIndexOf(last)
  const digits = (part: string) => part.replace(/\D/g, '')
  const fraction = digits(text.slice(decimalPosition))
  const sign = /^[^\d]*[-−]/.test(text) ? '-' : ''
  return sign + digits(text.slice(0, decimalPosition)) + (fraction && decimal + fraction)
}

interface NumberMask {
  separators: NumberSeparators
  precision?: number
  allowNegative: boolean
}

/** Lets only a number be typed, with a comma or a point, and makes a number of what is pasted. */
export function createNumberMask({ separators, precision, allowNegative }: NumberMask): MaskitoOptions {
  const decimals = precision === 0 ? '' : `(?:[${separators.decimal}]\\d{0,${precision ?? ''}})?`
  const mask = new RegExp(`^${allowNegative ? '-?' : ''}\\d*${decimals}$`)
  const fitNumber = (text: string) => {
    const cleaned = cleanNumber(text, separators)
    return mask.test(cleaned) ? cleaned : writeNumber(readNumber(cleaned, separators), precision)
  }
  return {
    mask,
    preprocessors: [
      ({ elementState, data }, action) => {
        // a browser's own suggestion comes as a whole new text
        if (action === 'validation' && !mask.test(elementState.value)) {
          return { elementState: { ...elementState, value: fitNumber(elementState.value) } }
        }
        return {
          elementState,
          data: data.length > 1 ? fitNumber(data) : data.replace(/[.,]/, separators.decimal),
        }
      },
    ],
  }
}
