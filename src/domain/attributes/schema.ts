import { z } from 'zod/v3'
import type { AttributeDefinition, AttributeEntry } from '@/domain/records/attributes'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import { isValidPhone } from '@/ui/validators/phone'
import { isValidUrl } from '@/ui/validators/url'
import {
  type AttributeSelection,
  flattenAttributes,
  pointsToRecords,
  toChoiceList,
  toNumber,
} from './definitions'

type AttributeLimits = Pick<AttributeDefinition, 'type' | 'maxLength' | 'minValue' | 'maxValue'>

function numberSchema({ minValue, maxValue }: AttributeLimits) {
  const atLeast = minValue ? z.number().min(minValue) : z.number()
  return maxValue ? atLeast.max(maxValue) : atLeast
}

const textSchema = (isRequired: boolean, maxLength?: number | null) => {
  const text = z.string().min(isRequired ? 1 : 0)
  return maxLength ? text.max(maxLength) : text
}

/** Whether something must be filled in is for the rules before this one. */
const unlessEmpty = (hasForm: (text: string) => boolean) => (text: string) => !text || hasForm(text)

const listSchema = (item: z.ZodTypeAny, isRequired: boolean) => z.array(item).min(isRequired ? 1 : 0)

/** The rule for the value of one attribute. */
export function attributeValueSchema(attribute: AttributeLimits, required: boolean): z.ZodTypeAny {
  switch (attribute.type) {
    case 'text':
    case 'longText':
    case 'email':
      return textSchema(required, attribute.maxLength)
    case 'url':
      return textSchema(required, attribute.maxLength).refine(
        unlessEmpty((url) => isValidUrl(url)),
        '@invalid_string.url' satisfies ValidationMessageKey,
      )
    case 'phoneNumber':
      return textSchema(required).refine(
        unlessEmpty(isValidPhone),
        '@invalid_phone_number' satisfies ValidationMessageKey,
      )
    case 'date':
      return textSchema(required).refine(
        unlessEmpty((date) => /^\d{4}-\d\d-\d\d$/.test(date)),
        '@invalid_date' satisfies ValidationMessageKey,
      )
    case 'number':
    case 'currency':
      return numberSchema(attribute)
    case 'boolean':
      return z.union([z.boolean(), z.literal(1), z.literal(0)])
    case 'modelId':
      return z.number()
    case 'modelIdMultiple':
      return listSchema(z.number(), required)
    case 'enumMultiple':
      return listSchema(z.string(), required)
    default:
      return textSchema(required)
  }
}

/** The number of a badge or a size may have been stored as one. */
const toText = (stored: unknown): unknown => (typeof stored === 'number' ? String(stored) : stored)

/** These inputs show nothing else, so that nobody could mend it. */
const textOrNothing = (stored: unknown): unknown => (typeof stored === 'string' ? stored : undefined)

/** How the inputs read what is stored in another form. */
const readers: { [type in AttributeDefinition['type']]?: (stored: unknown) => unknown } = {
  text: toText,
  longText: toText,
  enum: toText,
  phoneNumber: textOrNothing,
  date: textOrNothing,
  time: textOrNothing,
  number: toNumber,
  currency: toNumber,
  enumMultiple: toChoiceList,
}

const asStored = (stored: unknown): unknown => stored

/** What was emptied while the attribute had another type, as a text or a list, is empty in this one too. */
const nullIfEmptied = (value: unknown) =>
  value === '' || (Array.isArray(value) && !value.length) ? null : value

/** Where there is nothing to choose from yet, nobody could save a form that asks for a choice. */
const canBeFilledIn = ({ type, options }: AttributeDefinition) =>
  (type !== 'enum' && type !== 'enumMultiple') || Boolean(options?.length)

export interface AttributesSchemaOptions {
  attributes: readonly AttributeEntry[] | null | undefined
  /** Only these are checked; without it all that the user may change. */
  selection?: AttributeSelection | null
}

/** The rules for the attributes of a form. */
export function buildAttributesSchema({ attributes, selection }: AttributesSchemaOptions) {
  const choices = selection && new Map(selection.map((choice) => [choice.name, choice]))
  const checked = flattenAttributes(attributes).filter((attribute) =>
    choices
      ? choices.has(attribute.name) && !pointsToRecords(attribute)
      : !attribute.isHidden && !attribute.isReadOnly,
  )
  return z.object(
    Object.fromEntries(
      checked.map((attribute) => {
        const isAskedFor = (choices?.get(attribute.name) ?? attribute).isRequired
        const isRequired = Boolean(isAskedFor) && canBeFilledIn(attribute)
        const valueSchema = attributeValueSchema(attribute, isRequired)
        const read = readers[attribute.type] ?? asStored
        const mustBeFilledIn = isRequired && attribute.type !== 'boolean'
        return [
          attribute.name,
          mustBeFilledIn
            ? z.preprocess(read, valueSchema)
            : z.preprocess((stored) => nullIfEmptied(read(stored)), valueSchema.nullish()),
        ]
      }),
    ),
  )
}
