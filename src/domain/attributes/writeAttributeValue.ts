/*
 * Turns a stored attribute value into plain text for use inside a sentence. Empty values leave
 * first, a few types then go to a formatter of their own, and the rest pass through nameChosen,
 * after which lists are joined and other objects serialized.
 */
import { formatDate } from '@/core/dates/format'
import type { Locale } from '@/core/i18n/translationValue'
import type { I18nApi } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { formatPhoneNumber } from '@/domain/display/values/phoneNumber'
import type { AttributeDefinition } from '@/domain/records/attributes'
import { writeNumber } from '@/ui/inputs/typing/numberText'
import { formatCurrency } from '@/ui/money'
import { nameChosen } from './definitions'

/** A number with what it counts, such as "12 km". */
export const writeWithUnit = (value: unknown, unit: string | null | undefined): string =>
  compact([writeNumber(Number(value)), unit]).join(' ')

/** The value of an attribute within a line of text; without an attribute as it is stored. Empty for none. */
export function writeAttributeValue(
  attribute: Pick<AttributeDefinition, 'type' | 'options' | 'unit'> | undefined,
  value: unknown,
  { word }: Pick<I18nApi, 'word'>,
  locale: Locale,
): string {
  // Must come before the formatters: Number(null) is 0, so an empty amount would read as zero. A
  // stored 0 or false does pass and is written out.
  if (value === null || value === undefined || value === '') return ''
  switch (attribute?.type) {
    case 'boolean':
      return word(value ? 'yes' : 'no')
    case 'number':
      return writeWithUnit(value, attribute.unit)
    case 'currency':
      return formatCurrency(Number(value))
    case 'date':
      return formatDate(String(value), locale)
    case 'phoneNumber':
      return formatPhoneNumber(String(value)) ?? ''
  }
  // Without an attribute no case matches and the value goes on as stored, so [1, 2] gives "1, 2".
  const named = attribute ? nameChosen(attribute, value, locale) : value
  // Arrays go first because typeof calls them objects too, and they would end up as JSON.
  if (Array.isArray(named)) return named.join(', ')
  return typeof named === 'object' ? JSON.stringify(named) : String(named)
}
