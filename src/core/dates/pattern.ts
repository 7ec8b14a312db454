interface DateFields {
  year?: number
  month?: number
  day?: number
  hours?: number
  minutes?: number
  seconds?: number
}

const fieldOfLetter: Record<string, keyof DateFields> = {
  y: 'year',
  M: 'month',
  L: 'month',
  d: 'day',
  H: 'hours',
  m: 'minutes',
  s: 'seconds',
}

let monthNumbers: Map<string, number> | undefined

const plainName = (name: string) => name.toLowerCase().replace('.', '')

/** Full and short names in every language of the app: people type what they see or what they speak. */
function readMonthNames(): Map<string, number> {
  const numbers = new Map<string, number>()
  for (const locale of ['nl', 'en', 'de', 'fr']) {
    for (const length of ['long', 'short'] as const) {
      const format = new Intl.DateTimeFormat(locale, { month: length, timeZone: 'UTC' })
      for (let month = 1; month <= 12; month++) {
        numbers.set(plainName(format.format(Date.UTC(2000, month - 1))), month)
      }
    }
  }
  return numbers
}

function monthOfName(name: string): number {
  monthNumbers ??= readMonthNames()
  return monthNumbers.get(plainName(name)) ?? Number.NaN
}

/** A day or month may lack its leading zero. */
function expressionOf(letters: string): string {
  if (letters.startsWith('y')) return '(\\d{4})'
  return /^[ML]{3}/.test(letters) ? '(\\p{L}+\\.?)' : '(\\d{1,2})'
}

/**
 * The parts of a date in a text written in a pattern of "yyyy", "MM", "M", "LLL", "LLLL", "dd", "d", "HH",
 * "mm" and "ss"; nothing when the text doesn't fit.
 */
export function readPattern(text: string, pattern: string): DateFields | undefined {
  const fields: (keyof DateFields)[] = []
  const expression = pattern.replace(
    /([yMLdHms])\1*|[.*+?^${}()|[\]\\/]/g,
    (part, letter: string | undefined) => {
      if (!letter) return `\\${part}`
      fields.push(fieldOfLetter[letter]!)
      return expressionOf(part)
    },
  )
  const values = new RegExp(`^${expression}$`, 'u').exec(text.trim())?.slice(1)
  return (
    values &&
    Object.fromEntries(
      values.map((value, index) => [fields[index]!, /^\d/.test(value) ? Number(value) : monthOfName(value)]),
    )
  )
}
